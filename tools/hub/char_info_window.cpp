/*
 * Draws a strip of buttons, one for each character, and the windows of the chosen one. Between two
 * draws only the instance id is kept: a button stores it, and Draw looks the character up again
 * and hides when it is gone, so no pointer is left to a removed character. In a stage's battle the
 * skill windows take the top of the screen and the stats move down below them.
 */
#include "tools/hub/char_info_window.h"

#include "base/locale_ruler.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/on_show.h"
#include "platform/widgets/markup.h"
#include "state/game_states.h"
#include "state/party/stage_enemy.h"
#include "state/present.h"
#include "tools/common/refusal.h"
#include "tools/hub/layout.h"
#include "tools/hub/total_edit.h"
#include "ui/game_texts.h"

namespace {

constexpr float CHAR_INFO_WND_WIDTH = 200;
constexpr float SKILL_HEIGHT = 150;

// Keeps the code of each character and drops its marks, as the label gets one colour and one size
// for the whole text.
std::string WithoutMarks(std::string_view marked) {
    std::string text;
    for (const MarkedCharacter& character : Markup::Read(marked)) Text::AppendCharacter(text, character.code);
    return text;
}

// Only the awakening skill of an ally grows with its weapon.
SkillWording WordingOf(const BeChar& bchar, int skill_id, GameData::SkillIndex index, std::optional<int> stage_awaken) {
    // Enemies are looked up in the ally table too. The row is used unchecked, so the character's
    // table id must be in it.
    const GameData::JoCharAllyMasterRow& row = *Tables().GetCharAllyData(bchar.m_n_db_id);
    // An ally with m_stat_arti_match 3 and m_stat_awaken 5 has its AWAKEN skill worded with 3 and
    // its others with 5. For an enemy the stage's value replaces either.
    const int own_awaken = index == GameData::SkillIndex::AWAKEN ? bchar.m_stat_arti_match : bchar.m_stat_awaken;
    const int awaken = stage_awaken.value_or(own_awaken);
    return {.skill_id = skill_id,
            .reinforcement_count = row.skill_tree.GetTotalReinforcementCount(index, awaken),
            .upgrade_count = row.skill_tree.GetUpgradeCount(index, awaken, row.rarity),
            .mismatch_count = bchar.m_stat_arti_non_match};
}

}  // namespace

void CharInfoWindow::DrawCharacterButtons() {
    // Leaves before the window is made, so that no empty strip is drawn.
    if (Caster().m_l_token_chars().empty()) return;
    const Gui::Window strip("characters", HubLayout::Characters(), Gui::Window::BAR);
    const Gui::Row row;
    for (const BE_CHAR_SIDE side : BOTH_SIDES) {
        for (const BeChar* bchar : Caster().GetOwnSideCharList(side, false)) {
            const std::string name = LocaleText(LocaleSheet::CHAR_ALLY_NAME, bchar->m_n_db_id);
            const std::string caption = Text::Fill("#{0} {1}", bchar->instanceId, name);
            if (Gui::Button(caption, {.text = IsAlly(*bchar) ? Gui::WHITE : Gui::YELLOW})) Show(bchar->instanceId);
        }
        Gui::Gap(HubLayout::MARGIN);
    }
}

void CharInfoWindow::Draw(int skill_font_size) {
    // No choice and a character that has left both give null here, and both end in Hide.
    const BeChar* bchar = m_n_selected_char_inst_id ? Caster().GetBeCharInBattle(*m_n_selected_char_inst_id) : nullptr;
    if (!bchar) return Hide();
    const int stage_id = GameStates::Get().world.m_n_current_stage_id;
    // The stats start at 40 without a stage, and at 40 + 150 + 4 = 194 below the skill windows.
    DrawStats(*bchar, HubLayout::TOP + (stage_id == 0 ? 0 : SKILL_HEIGHT + HubLayout::GAP));
    // This can raise a Refusal, by which time the stats have been drawn.
    if (stage_id != 0) DrawSkills(*bchar, stage_id, skill_font_size);
}

void CharInfoWindow::DrawStats(const BeChar& bchar, float top) {
    const Gui::Window window(Text::Fill("inst : {0}, db : {1}", bchar.instanceId, bchar.m_n_db_id),
                             {Gui::Screen().x - CHAR_INFO_WND_WIDTH - HubLayout::MARGIN, top, CHAR_INFO_WND_WIDTH,
                              HubLayout::Characters().y - top - HubLayout::GAP},
                             Gui::Window::TITLED, "char info");
    // Hide only forgets the id. The rest of this draw still uses the character, and the window is
    // missing from the next one.
    if (Gui::Button("닫기", {.width = Gui::WIDE, .is_red = true})) Hide();
    const Gui::ScrollView view;
    // A click flips the flag, which folds the part below in or out. The flags belong to the
    // window, so they stay as they are when another character is chosen.
    m_b_show_char_stat ^= Gui::Button("[스텟]", {.width = Gui::WIDE});
    if (m_b_show_char_stat) Gui::Label(StatText(bchar, stats));
    m_b_show_char_alteredstatus ^= Gui::Button("[상태이상]", {.width = Gui::WIDE});
    if (m_b_show_char_alteredstatus) Gui::Label(StatusText(bchar));
}

void CharInfoWindow::DrawSkills(const BeChar& bchar, int stage_id, int font_size) {
    // Stays empty for an ally, whose own values then count in WordingOf.
    std::optional<int> stage_awaken;
    if (!IsAlly(bchar)) {
        const std::optional<StageEnemy> enemy = FindStageEnemy(stage_id, bchar.m_n_db_id);
        if (!enemy) {
            // Closes first, or each further draw would raise the same Refusal.
            Hide();
            throw Refusal("적군 정보를 찾지 못했습니다. UnloadAll을 누르고 다시 시도해 주세요");
        }
        stage_awaken = enemy->awaken;
    }
    const std::vector<int>& skill_ids = RecordOf(bchar).m_l_skill_id;
    for (int i = 0; i < std::ssize(skill_ids); ++i) {
        // The width is divided among all the slots, empty ones too: 1000 free units and 3 slots
        // give 333 each, rounded down.
        const Gui::Area area =
            HubLayout::BesideMain(TotalEdit::inst()->m_f_main_width, i, std::ssize(skill_ids), SKILL_HEIGHT);
        const Gui::Window window(Text::Fill("ID : {0}", skill_ids[i]), area, Gui::Window::TITLED,
                                 Text::Fill("skill {0}", i));
        // An empty slot keeps its window, so the others stay in place, but gets no text.
        if (skill_ids[i] == 0) continue;
        const SkillWording wording = WordingOf(bchar, skill_ids[i], GameData::SkillIndex{i}, stage_awaken);
        Gui::Label(WithoutMarks(GetSkillDescription(wording)), Gui::WHITE, font_size);
    }
}
