// The template editor's frame, its battle, and the tabs "Map", "Char" and "Sound".
#include "tools/prefab_edit/prefab_edit.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "platform/draw/camera.h"
#include "tools/common/offset_sliders.h"
#include "tools/common/running_battle.h"
#include "tools/hub/sound_shelf.h"
#include "tools/hub/total_edit.h"
#include "ui/panels.h"

REGISTER_COMPONENT(PrefabEdit);

namespace {

constexpr float USUAL_SIZE = 0.5f;
constexpr float LARGEST_ZOOM_OFFSET = 10;

}  // namespace

void PrefabEdit::OnEnable() {
    Editor::OnEnable();
    // Overrides the shared setting that the hub has just applied. The hub applies the settings
    // again at the next switch, so the next editor starts from the shared value.
    MSkillMgr::inst()->m_b_enable_skill_motion = false;
}

std::vector<Editor::Tab> PrefabEdit::Tabs() {
    const auto draw_char = [this] {
        if (!IsMapLoaded()) return;
        const Gui::EnabledIf enabled(m_b_skill_buttons_enable);
        DrawCharacterPlayerLoadWidget();
        // The buttons use the figure without a check of their own.
        if (m_player.m_view) DrawPlayerAnimationButtons();
    };
    const auto draw_motion = [this] {
        OffsetSliders("Zoom", m_zoom_offset, -LARGEST_ZOOM_OFFSET, LARGEST_ZOOM_OFFSET);
    };
    return {GameDataTab(),
            {"Map", [this] { DrawMapLoadWidget(); }},
            {"Char", draw_char},
            {"Skill", [this] { DrawSkillTab(); }},
            {"Effect", [this] { DrawEffectWidget(); }, false},
            {"Projectile", [this] { DrawProjectileWidget(); }},
            {"Motion", draw_motion, false},
            {"Sound", DrawSoundWidget, false},
            SettingTab()};
}

// The battle.

bool PrefabEdit::IsMapLoaded() const {
    // The open battle may belong to another editor, so the manager's word alone isn't enough.
    return m_b_opened && BattleMgr::inst()->m_b_is_opened && BattleMgr::inst()->IsLoadComplete();
}

bool PrefabEdit::AreBothPlaced() const {
    // A figure loaded in the Char tab sets the view but not the id, so it doesn't count as placed
    // here.
    return IsMapLoaded() && m_player_db_id != 0 && m_player.m_view && m_enemy.m_view;
}

void PrefabEdit::DrawMapLoadWidget() {
    Gui::Choice(m_arr_map_contents, m_n_selected_map_idx, 2);
    if (Gui::Button("LoadMap", {.width = Gui::WIDE})) TotalEdit::inst()->Attempt([this] { OpenBattle(); });
}

void PrefabEdit::OpenBattle() {
    BattleEngine::BattleOpenParam param = RunningBattle::NewParam();
    param.maxStep = 1;
    param.manaRegenDuration = 2;
    param.manaMaxCount = 10;
    RunningBattle::OpenHeld(param);
    // Set only once the battle has been opened. If OpenHeld throws, the flag stays as it was and
    // no map routine starts.
    m_b_opened = true;
    Start(*this, CoAfterLoadMapScene());
}

// The tools' battle opens on a map of its own, whose place the chosen one takes.
Routine PrefabEdit::CoAfterLoadMapScene() {
    // The name is copied before the waits, so another choice made meanwhile doesn't change the map
    // being loaded.
    const std::string chosen = m_arr_map_contents.at(m_n_selected_map_idx);
    co_await Wait::Until([] { return BattleMgr::inst()->IsLoadComplete(); });
    co_await MMapMgr::inst()->LoadMap(chosen);
    // Set after both waits, so that it goes to the camera that the map manager holds once the
    // chosen map is in.
    MMapMgr::inst()->m_map_camera->field_of_view = BattleMgr::inst()->m_f_start_battle_zoom_amount;
}

void PrefabEdit::UnloadAll() {
    DestroyEffect();
    HideAllPanels();
    BattleMgr::inst()->AbandonBattle();
    // Called directly, although the hook for a closed battle leads to the same method. It sets
    // only fixed values, so running it twice ends in the same state.
    AfterBattleClosed();
}

void PrefabEdit::AfterBattleClosed() {
    // Goes first: a waiting map load or projectile launch would otherwise resume on a battle that
    // has closed.
    StopRoutines(*this);
    // The figures are only let go here, not destroyed through DestroyView.
    m_player.m_view = m_enemy.m_view = nullptr;
    m_b_opened = false;
    // A skill cut off by the closing may never report its end, and the buttons would stay
    // disabled.
    m_b_skill_buttons_enable = true;
    TotalEdit::inst()->HideCharInfo();
}

// Any template, whoever the engine takes it for.

void PrefabEdit::DrawCharacterPlayerLoadWidget() {
    const Gui::Row row;
    Gui::TextField("prf", m_player.m_prf_name, 160, 100);
    m_player.DrawPoint();
    // Checked at each edit: typing "abc" puts the usual size back.
    if (Gui::TextField("SIZE:", m_str_player_size, 36, 3) && !Text::Parse<float>(m_str_player_size)) {
        m_str_player_size = Text::Format(USUAL_SIZE);
    }
    if (!Gui::Button("Load")) return;
    TotalEdit::inst()->Attempt([this] {
        m_player.m_size = Text::Parse<float>(m_str_player_size).value_or(USUAL_SIZE);
        // If the figure already shows this template, it is only moved and scaled. Otherwise
        // character and figure are made anew.
        if (m_player.Shows(m_player.m_prf_name)) {
            m_player.MoveView();
            return m_player.m_view->GetNode().SetLocalScale(Vec3::All(m_player.m_size));
        }
        // Must come before DestroyView. It throws on input that doesn't fit, and the old figure
        // then still stands.
        const BCharOpenParam record = m_player.GenerateBCharOpenParam({});
        m_player.DestroyView();
        m_player.LoadCharacter(record);
    });
}

void PrefabEdit::DrawPlayerAnimationButtons() const {
    MChar& view = *m_player.m_view;
    // A figure without this data gets no animation buttons, but can still be turned with those
    // below.
    if (view.prfData) {
        const Gui::Row row;
        for (const AnimationClipData& data : view.prfData->l_animation_clip_datas) {
            if (Gui::Button(std::string(NameOf(data.atype)))) view.AnimatePlayWithSwitch(data.atype, true);
        }
    }
    Gui::Gap(50);
    const Gui::Row row;
    for (const auto direction : ValuesOf<BattleEngine::CHAR_DIR>()) {
        if (Gui::Button(std::string(NameOf(direction)))) view.RotationMCharByDirection(direction, false);
    }
}

void PrefabEdit::DrawSoundWidget() {
    SoundShelf& sounds = TotalEdit::inst()->sounds();
    // Loading takes several frames, so the label below changes only some passes after the click.
    if (Gui::Button("Load Sound", {.width = Gui::WIDE})) sounds.LoadAudioClip();
    Gui::Label(sounds.m_b_is_audio_load_complete ? "Sound Load Complete!!" : "Plz Load Sound!!");
    Gui::Toggle("Use Imported Sound", sounds.m_b_use_imported_sound);
    Gui::Gap(25);
    for (const std::string& name : sounds.m_l_loaded_clip_name) Gui::Label(name);
}
