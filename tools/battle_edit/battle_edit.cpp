// The battle editor's frame, its resets, and the row and the window by which any slot is edited.
#include "tools/battle_edit/battle_edit.h"

#include "base/locale_ruler.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "platform/input/input.h"
#include "state/game_states.h"
#include "tools/common/number_field.h"
#include "tools/hub/layout.h"
#include "tools/hub/total_edit.h"
#include "ui/panels.h"

REGISTER_COMPONENT(BattleEdit);

namespace {

// The first index is the side, in the order of m_manual, and the second is the slot. Allies stand
// at X 0 to 4 and enemies at 5 to 9, so the sides never share a point.
constexpr NPoint MANUAL_POINTS[2][PartyInfo::SIZE] = {{{2, 2}, {0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {1, 1}},
                                                      {{7, 2}, {5, 0}, {6, 0}, {7, 0}, {8, 0}, {9, 0}, {5, 1}}};
constexpr float FLOATING_WIDTH = 250;
// The lines of a slot begin behind its box.
constexpr float INDENT = 21;

constexpr NumberRule ID{.width = 42, .floor = 1};
constexpr NumberRule LEVEL{.width = 28, .floor = 0};
constexpr NumberRule DIGIT{.width = 21, .floor = 0};
constexpr NumberRule ARTIFACT_STAR{.width = 21, .floor = 1, .otherwise = 1, .least = 1};

void LogBanner(std::string_view words) {
    constexpr size_t ARROWS = 35;
    Log::Info("{0} {1} {2}", std::string(ARROWS, '<'), words, std::string(ARROWS, '>'));
}

}  // namespace

// Fills the party and both manual sides in one loop, as they are all of the same size. `at` throws
// if the scene lists fewer characters than a party has slots.
void BattleEdit::OnWake() {
    for (size_t i = 0; i < m_l_ally_info.size(); ++i) {
        m_l_ally_info[i] = NewSlot();
        m_l_ally_info[i].id = m_ally_ids.at(i);
        for (size_t side = 0; side < m_manual.size(); ++side) {
            CharSlot& slot = m_manual[side].slots[i] = NewSlot();
            // The side's number plus the slot's index: the ids of the two sides stay apart only
            // while those numbers are further apart than the last index.
            slot.inst_id = NumberOf(m_manual[side].side) + static_cast<int>(i);
            slot.position = MANUAL_POINTS[side][i];
        }
    }
    m_belog = NewSlot();
    m_belog.level = m_n_belog_level;
}

// Both artifacts share one level. Whatever isn't named here, such as the id and the skin, keeps
// the default of CharSlot.
CharSlot BattleEdit::NewSlot() const {
    return {.level = m_n_char_ally_lv,
            .star = m_n_char_ally_star,
            .weapon = {.level = m_n_arti_level},
            .armor = {.level = m_n_arti_level},
            .position = {}};
}

void BattleEdit::OnEnable() {
    Editor::OnEnable();
    m_b_skill_perform_is_done = true;
}

void BattleEdit::OnFrame() {
    // The key does nothing until the manual battle can take a turn.
    if (Input::KeyWentDown(Key::PageUp) && IsManualReady()) ProgressNextTurn();
}

std::vector<Editor::Tab> BattleEdit::Tabs() {
    const auto draw_stage = [this] {
        DrawAllyLoadWidget();
        DrawStageLoadWidget();
        DrawBattleLoadWidget();
    };
    return {GameDataTab(),
            {"Battle_Manual", [this] { DrawBattleManualWidget(); }},
            {"Battle_Stage", draw_stage},
            {"Battle_Log", [this] { DrawBattleLogWidget(); }},
            SettingTab()};
}

void BattleEdit::DrawWindows() {
    // A slot whose id has been cleared has no skills to show, even while it is still selected.
    if (m_n_selected_skill_char_info && m_n_selected_skill_char_info->id > 0) DrawSkillButtonsWidget();
    if (m_selected_id_char_info) DrawCharSelectWnd();
}

// The resets.

void BattleEdit::UnloadAll() {
    // Reset clears only the editor's own state, so the battle itself has to be given up here.
    BattleMgr::inst()->AbandonBattle();
    Reset();
    LogBanner("TEST FINISH");
}

void BattleEdit::AfterBattleClosed() {
    Reset();
    // Reset leaves this switch alone, so camera work is turned on again here.
    MSkillMgr::inst()->m_b_enable_camerawork = true;
    LogBanner("BATTLE EDIT CLOSE");
}

// Returns the editor to the state without a battle. What was typed into the slots stays, and only
// their loaded marks go.
void BattleEdit::Reset() {
    // Comes first, so that no routine of the editor goes on working with the state cleared below.
    StopRoutines(*this);
    // UpdateGameSpeed takes no argument and works from the editor's fields, so the index is set
    // before the call.
    m_idx_game_speed = 0;
    UpdateGameSpeed();
    for (ManualSide& manual : m_manual) {
        for (CharSlot& slot : manual.slots) slot.m_b_loaded = false;
    }
    HideAllPanels();
    m_opened = Opened::NONE;
    m_selected_id_char_info = m_n_selected_skill_char_info = nullptr;
    // A wait for a skill may have been stopped above and can't end by itself any more.
    m_b_skill_perform_is_done = true;
    GameStates::Get().world.m_n_current_stage_id = 0;
}

void BattleEdit::LogStart() {
    LogBanner("TEST START");
}

// The slots.

void BattleEdit::DrawCharSlot(CharSlot& slot, bool withPosition, const std::function<void()>& last) {
    {
        // The braces end this row before the next one begins.
        const Gui::Row row;
        Gui::Toggle("", slot.m_b_use);
        // A skin is its character's own.
        if (NumberField("Id", slot.id, ID)) slot.skin_id = 0;
        // All slots share one selection. While any slot is choosing, each button shows ▶ and a
        // press on any of them closes the window. Otherwise a press opens it for this slot and
        // closes the skill window.
        if (Gui::Button(m_selected_id_char_info ? "▶" : "▼")) {
            m_selected_id_char_info = m_selected_id_char_info ? nullptr : &slot;
            if (m_selected_id_char_info) m_n_selected_skill_char_info = nullptr;
        }
        NumberField("Lv", slot.level, LEVEL);
        NumberField("성급", slot.star, DIGIT);
        NumberField("각성", slot.awaken, DIGIT);
        NumberField("마도 신기 각성", slot.weapon.awaken, DIGIT);
        NumberField("신성 신기 각성", slot.armor.awaken, DIGIT);
    }
    // This row lasts to the end of the function, so the buttons of `last` are still drawn inside
    // it.
    const Gui::Row row;
    Gui::Gap(INDENT);
    if (withPosition) {
        NumberField("X :", slot.position.X, DIGIT);
        NumberField("Y :", slot.position.Y, DIGIT);
    }
    NumberField("마도 레벨", slot.weapon.level, LEVEL);
    NumberField("신성 레벨", slot.armor.level, LEVEL);
    NumberField("마도 성급", slot.weapon.star, ARTIFACT_STAR);
    NumberField("신성 성급", slot.armor.star, ARTIFACT_STAR);
    // Calling an empty std::function would throw.
    if (!last) return;
    Gui::NewLine();
    Gui::Gap(INDENT);
    last();
}

Gui::Area BattleEdit::FloatingArea(float height) {
    return {Gui::Screen().x / 2, HubLayout::TOP, FLOATING_WIDTH, height};
}

void BattleEdit::DrawCharSelectWnd() {
    // Needs a selected slot, which DrawWindows checks. The reference is to the slot itself, so it
    // stays good when the buttons below set the pointer to null.
    CharSlot& slot = *m_selected_id_char_info;
    const Gui::Window window("Char Select", FloatingArea(Gui::Screen().y * 0.6f));
    if (Gui::Button("Close", {.width = Gui::WIDE, .is_red = true})) m_selected_id_char_info = nullptr;
    const Gui::ScrollView view;
    for (const auto [id, skin_id] : m_l_selectable_char_list) {
        std::string caption = Text::Fill("ID :{0}{1}", id, LocaleText(LocaleSheet::CHAR_ALLY_NAME, id));
        // Skin 0 is the plain look and is not named. Skin 3 of character 29 would end in " SKIN
        // :3".
        if (skin_id > 0) caption += Text::Fill(" SKIN :{0}", skin_id);
        if (!Gui::Button(caption, {.width = Gui::WIDE})) continue;
        // Id and skin are set as a pair, since a skin left from the former character would not
        // fit. The loop goes on, so the remaining buttons are drawn in this frame too.
        slot.id = id;
        slot.skin_id = skin_id;
        m_selected_id_char_info = nullptr;
    }
}
