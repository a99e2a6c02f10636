/*
 * Presents a character at full growth with its facts, skills, artifacts and a turning figure, and
 * lets the player try skins on. The figure lives in the shared UCharMgr: CoEnter either borrows
 * the one passed in or loads its own, and OnDisableProcess hands back or releases it accordingly.
 * m_char tells the two cases apart, so it must stay set while the figure is borrowed. UpdateView
 * has to come before CoEnter, because the loading reads the character and the shown skin. The
 * buttons lead on to the party and comment screens.
 */
#include "features/growth/characters/char_info_panel.h"

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "data/local_game_data.h"
#include "features/comments/door.h"
#include "features/common/area_grid.h"
#include "features/common/char_limits.h"
#include "features/common/char_summary.h"
#include "features/common/level_cap.h"
#include "features/common/si_skin_wdgt.h"
#include "features/growth/door.h"
#include "features/party/door.h"
#include "platform/controls/drag_spin.h"
#include "platform/routine/finished_job.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/texture_widget.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(CharInfoPanel);

namespace {

constexpr UiText AT_FULL_GROWTH{1998};
constexpr UiText TRYING_ON{2059};

const std::vector<GameData::CharSkin>& SkinsOf(const CharInfo& character) {
    return Tables().GetCharAllyData(character.m_n_db_id)->l_skin;
}

// Without a character to preview no panel opens, and the caller gets a job that is already
// finished with 0.
Job<int> ShowFullyGrown(int char_id, bool shows_buttons, Ref<MChar> figure) {
    const CharRef character = CharToPreview(char_id, ReadFrom::NEW_CHAR_MAX);
    if (!character) return FinishedJob(0);
    return ShowPanel<CharInfoPanel>(As::STILL_POP_UP, character, shows_buttons, figure);
}

}  // namespace

Job<int> Growth::ShowCharacter(int char_id) {
    return ShowFullyGrown(char_id, true, nullptr);
}

// The figure is already on the stage here, so it is passed on to be borrowed rather than loaded
// again.
Job<int> Growth::ShowSummoned(int char_id, Ref<MChar> figure) {
    return ShowFullyGrown(char_id, false, figure);
}

void CharInfoPanel::Init() {
    // The row compares its skin with m_shown_skin_id when drawn, which is why a tap needs just a
    // Redraw to move the mark.
    m_wrap_skin->Initialize<SiSkinWdgt>([this](SiSkinWdgt& row, int index) {
        const int id = SkinsOf(*m_char_info)[index].skin_id;
        row.UpdateView(m_char_info->m_n_db_id, id, id == m_shown_skin_id, [this, id] { UpdateCharSkinPreview(id); });
    });
}

void CharInfoPanel::UpdateView(CharRef character, bool shows_buttons, Ref<MChar> figure) {
    m_char_info = std::move(character);
    m_char = figure;
    m_shows_buttons = shows_buttons;
    // Starts from the skin in use, so trying one on lasts no longer than this showing.
    m_shown_skin_id = m_char_info->m_n_applied_skin_id;

    ShowHeading();
    m_facts->UpdateView(*m_char_info);
    m_skills->UpdateView(*m_char_info);
    SetText(m_area_name, GetCharSkillAreaType(AreaOf(*m_char_info)));
    m_weapon->UpdateView(*m_char_info, GameData::ArtifactType::Weapon);
    m_armor->UpdateView(*m_char_info, GameData::ArtifactType::Armor);
    for (const Ref<Node> buttons : {m_skill_sheet, m_artifact_sheet, m_menu}) SetShown(buttons, shows_buttons);
    // The view is set directly in the next step, so the toggle itself has no need to report the
    // change.
    m_skin_toggle->SetSilently(false);
    UpdateViewSkin(false);
    SetShown(m_figure_group, true);
}

// With the skins open, going back first returns to the gear; the next press closes the panel.
void CharInfoPanel::OnClickBack() {
    if (!m_skin_toggle->IsOn()) return Close();
    m_skin_toggle->Set(false);
}

void CharInfoPanel::ShowHeading() const {
    const CharInfo& character = *m_char_info;
    UpdateClassSprite(*m_class, character.m_class_type);
    SetText(m_rarity, NameOf(character.m_rarity));
    m_rarity->SetColor(GetRarityColorPreset(character.m_rarity));
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, character.m_n_db_id});
    UpdateStarSprite(*m_stars, character.m_rarity, character.m_n_star);
    UpdateFootholdSprite(*m_foothold, character.m_rarity);

    const bool is_highest = IsAtMaxLevel(character);
    SetText(m_level, Text::Fill("{0}{1}", is_highest ? MAX_LEVEL_PREFIX() : LEVEL_PREFIX(), character.m_n_level));
    m_level->SetColor(is_highest ? ColorPreset::yellow : ColorPreset::white);
}

Routine CharInfoPanel::CoEnter() {
    const InputHold hold;
    ResetBasicTween();
    UCharMgr& viewer = *UCharMgr::inst();
    // The viewer gets its picture and spin control before a figure comes, for a borrowed and a
    // loaded one alike.
    viewer.ShowOn(*m_picture, *m_spin);
    if (m_char) {
        viewer.Borrow(*m_char);
    } else {
        // Waited for, since the appearing motion below needs the figure to be there.
        co_await LoadFigure();
    }
    SetUi3DCharForBrokenAndroid(*m_picture, *m_figure_group, &m_spin->GetNode());
    viewer.CharAppearMotion();
    co_await PlayBasicTween({});
}

Routine CharInfoPanel::CoLeave() {
    // Hidden before the tween starts, so the figure doesn't stay visible while the rest moves out.
    SetShown(m_figure_group, false);
    co_await PlayBasicTween({.forward = false});
}

// Also when it is taken away without its closing.
void CharInfoPanel::OnDisableProcess() {
    m_picture->SetTexture({});
    UCharMgr* viewer = UCharMgr::inst();
    // The viewer may already be gone when the panel is taken down, and then there is nothing to
    // give back.
    if (!viewer) return;
    // Emptying m_char in the same step means that a borrowed figure is handed back once, even if
    // this runs again.
    if (const Ref<MChar> borrowed = std::exchange(m_char, nullptr)) {
        borrowed->AnimatePlay(ANIM_TYPE::idle);
        viewer->HandBack();
    } else {
        // A figure that the panel loaded itself has no other owner to return to, so it is
        // released.
        viewer->Release();
    }
}

// Takes the skin from m_shown_skin_id, so callers set that first.
Job<> CharInfoPanel::LoadFigure() const {
    return UCharMgr::inst()->UpdateMChar({.name = Tables().GetCharPrfName(m_char_info->m_n_db_id, m_shown_skin_id)});
}

void CharInfoPanel::UpdateViewSkin(bool open) {
    SetShown(m_skin_group, open);
    SetShown(m_gear, !open);
    // The previews need both: the skins closed, and a panel that shows buttons at all.
    SetShown(m_previews, !open && m_shows_buttons);
    SetText(m_remark, open ? TRYING_ON : AT_FULL_GROWTH);
    if (open) m_wrap_skin->Refresh(SkinsOf(*m_char_info).size(), true);
    // Replays the tweens of the side that has just come into view and leaves the hidden one alone.
    for (NodeTween* tween : NodeTween::InGroup(open ? *m_skin_group : *m_gear, BASIC_TWEEN_GROUP)) tween->Replay();
}

// A second tap takes it off again.
void CharInfoPanel::UpdateCharSkinPreview(int skin_id) {
    // With skin 1 in use, a tap on 5 shows 5, and another tap on 5 goes back to 1.
    m_shown_skin_id = skin_id == m_shown_skin_id ? m_char_info->m_n_applied_skin_id : skin_id;
    // The job isn't awaited, so the mark in the list moves without waiting for the figure.
    LoadFigure();
    m_wrap_skin->Redraw();
}

void CharInfoPanel::OnClick_btn_skill_add() {
    if (!RefusesMaterial(*m_char_info)) Party::ShowSkills(m_char_info);
}

// The weapon's button leads to the same preview, with the same check.
void CharInfoPanel::OnClick_btn_arti_wpn_add() {
    OnClick_btn_preview_arti();
}

void CharInfoPanel::OnClick_btn_preview_skill() {
    if (!RefusesMaterial(*m_char_info)) Party::PreviewAwakenings(m_char_info);
}

void CharInfoPanel::OnClick_btn_preview_arti() {
    if (!RefusesArtifact(*m_char_info, GameData::ArtifactType::Weapon)) Party::PreviewArtifacts(m_char_info);
}

void CharInfoPanel::OnClick_btn_open_illust() {
    // Opens with the skin in use, not the one being tried on.
    Party::ShowIllustration(m_char_info->m_n_db_id, m_char_info->m_n_applied_skin_id);
}

void CharInfoPanel::OnClick_btn_char_gp() {
    Comments::OpenForCharacter(m_char_info->m_n_db_id);
}

void CharInfoPanel::OnClick_btn_spin_char() {
    UCharMgr::inst()->OnClickMChar();
}
