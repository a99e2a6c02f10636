/*
 * Shows a character's present and next awakening and lets the player pick one material for it.
 * Draw rebuilds the materials and looks for the earlier choice among them by value; each new
 * choice then passes through Choose, which colors the button and redraws the rows. A row reports a
 * tap as an index into the whole list, not into itself. After a successful request the pane draws
 * itself again and chooses anew.
 */
#include "features/party/awakening/awakening_pane.h"

#include "core/sound_mgr.h"
#include "features/common/area_grid.h"
#include "features/common/skill_block.h"
#include "features/party/door.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(AwakeningStep);
REGISTER_COMPONENT(SiSkillUpWdgt);
REGISTER_COMPONENT(AwakeningPane);

namespace {

constexpr std::string_view AWAKENING_SOUND = "snd_efx_content_awaken";

bool IsFullyAwakened(const CharInfo& character) {
    return character.m_n_awaken >= Tables().ConstData().max_char_awaken;
}

}  // namespace

void AwakeningStep::UpdateView(const CharInfo& character, int awaken) {
    const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(character.m_n_db_id);
    if (!row) return;
    const GameData::SkillTree& tree = row->skill_tree;
    // Marks belong only to a step that is still ahead; the present one is drawn without them.
    const bool is_to_come = awaken > character.m_n_awaken;
    SetText(m_awaken, awaken);

    for (int i = 0; i < std::ssize(m_icons); ++i) {
        // The position of a slot's node is its skill index, so the nodes must keep the order of
        // that enum.
        const auto slot = static_cast<GameData::SkillIndex>(i);
        const SkillLevel skill = SkillAt(*row, slot, awaken);
        m_icons[i]->UpdateView(skill);
        // Hides the icon's parent, and with it the whole slot, when there is no skill at this
        // awakening.
        SetShown(m_icons[i]->GetNode().Parent(), skill.skill_id != 0);
        SetShown(m_opens[i], is_to_come && awaken == tree.GetAwakenPriod(slot));
        SetShown(m_ups[i], is_to_come && tree.IsReinforcementAwaken(slot, awaken));
        // Remembered even when no mark is shown, because PlayEffects runs on the present step.
        if (tree.IsReinforcementAwaken(slot, awaken)) m_reinforced_slot = i;
    }

    m_widens_area = tree.aoe_awaken_period == awaken;
    const bool marks_area = is_to_come && m_widens_area;
    const AreaPicture area = AreaOf(*row, awaken);
    m_area->UpdateView(area);
    SetText(m_area_name, GetCharSkillAreaType(area));
    SetShown(m_area_up, marks_area);
    SetShown(m_area_edge, marks_area);
}

void AwakeningStep::OnDisableProcess() {
    // No spark has the index -1, so all of them are hidden.
    ShowOnly(m_sparks, -1);
    SetShown(m_area_sparks, false);
}

void AwakeningStep::PlayEffects() {
    ShowAnew(m_sparks.at(m_reinforced_slot));
    if (m_widens_area) ShowAnew(m_area_sparks);
}

void SiSkillUpWdgt::UpdateView(std::span<const AwakeningMaterial> materials, int row, int chosen) {
    m_first = row * THUMB_MAX_COUNT;
    // With 10 materials and 4 to a row, row 2 starts at 8 and shows the 2 that are left.
    const int count = std::min(THUMB_MAX_COUNT, static_cast<int>(materials.size()) - m_first);
    ShowFirst(m_cells, count);
    ShowFirst(m_buttons, count);
    // Choice 9 is cell 1 of the row that starts at 8. In other rows the result lies outside the
    // cells, and nothing is marked.
    ShowOnly(m_marks, chosen - m_first);
    for (int cell = 0; cell < count; ++cell) ShowCell(cell, materials[m_first + cell]);
}

void SiSkillUpWdgt::ShowCell(int cell, const AwakeningMaterial& material) {
    ThumbBasicWdgt& thumb = *m_thumbs[cell];
    SetShown(m_buttons[cell], !material.is_busy);
    // Hidden first, since a reused cell may have shown a busy copy and now hold a book.
    SetShown(m_busy_groups[cell], false);
    if (!material.book.empty()) {
        thumb.UpdateViewForItem({material.book, 1}, {.tooltip = false});
        thumb.SetQuantity(0);
    } else if (const CharRef copy = Player().roster.Find(material.copy_id)) {
        thumb.UpdateViewForChar(*copy);
        thumb.EnableLock(copy->m_b_lock);
        thumb.SetModal(material.is_busy);
        UpdateBusyLabel(*copy, *m_busy_groups[cell], *m_busy_labels[cell]);
    }
}

void AwakeningPane::Init() {
    m_list->Initialize<SiSkillUpWdgt>(
        [this](SiSkillUpWdgt& row, int index) { row.UpdateView(m_materials, index, m_chosen); },
        [this](SiSkillUpWdgt& row) {
            // A tap on the chosen material takes the choice back.
            row.on_tapped.Add(this, [this](int index) { Choose(index == m_chosen ? NONE : index); });
        });
}

void AwakeningPane::OnEnableProcess() {
    Stories::Teach(GameData::TutorialType::CHAR_AWAKEN, GameData::HardCodingGuideQuest::GQ_CHAR_AWAKEN);
}

void AwakeningPane::OnDisableProcess() {
    m_chosen = NONE;
    m_is_fresh = true;
}

void AwakeningPane::UpdateView(CharRef character, TeamEditTab) {
    m_character = std::move(character);
    Draw();
}

void AwakeningPane::OnSuccessRequest() {
    // Set before Draw, which uses it up: the material spent is gone, and the first one that is
    // free is to be chosen in its place.
    m_is_fresh = true;
    Draw();
    Kiln::SoundMgr::inst()->PlayEfx(AWAKENING_SOUND);
}

void AwakeningPane::Draw() {
    const int awaken = m_character->m_n_awaken;
    const bool is_at_max = IsFullyAwakened(*m_character);
    m_present->UpdateView(*m_character, awaken);
    SetShown(m_at_max, is_at_max);
    SetShown(m_next, !is_at_max);
    // At the maximum there is no next step to draw.
    if (!is_at_max) m_next->UpdateView(*m_character, awaken + 1);

    constexpr size_t PER_ROW = SiSkillUpWdgt::THUMB_MAX_COUNT;
    // Read before the list is replaced, because m_chosen is an index into the old one.
    const AwakeningMaterial chosen = Chosen();
    m_materials = AwakeningMaterialsOf(*m_character);
    // The comparison covers is_busy, so a copy that has become busy meanwhile loses the choice.
    // Among equal books the first is found, so the mark may move to it.
    const auto kept = std::ranges::find(m_materials, chosen);
    const bool is_kept = kept != m_materials.end();
    // The exchange stands first so that the flag is cleared even when the choice was kept. The
    // other way round it would survive, and a later drawing would choose by itself.
    const bool chooses = std::exchange(m_is_fresh, false) && !is_kept;
    m_list->Refresh(RowsFor(m_materials.size(), PER_ROW), chooses);
    if (is_kept) return Choose(static_cast<int>(kept - m_materials.begin()));
    // The first entry is busy only when there are no free copies and no books, and then nothing is
    // chosen.
    Choose(chooses && !m_materials.empty() && !m_materials.front().is_busy ? 0 : NONE);
}

AwakeningMaterial AwakeningPane::Chosen() const {
    return m_chosen == NONE ? AwakeningMaterial() : m_materials.at(m_chosen);
}

void AwakeningPane::Choose(int index) {
    m_chosen = index;
    // The button also takes the missing color at full awakening, even with a material chosen.
    m_confirm->SetDefaultColor(index == NONE || IsFullyAwakened(*m_character) ? m_missing_color : m_ready_color);
    m_list->Redraw();
}

bool AwakeningPane::LeaveState() {
    Screen().UpdateViewSetType(TeamEditTab::MAIN);
    return true;
}

void AwakeningPane::OnClick_btn_awaken_preview() {
    Party::PreviewAwakenings(m_character);
}

void AwakeningPane::OnClick_btn_awaken_confirm() {
    // A material fills either the copy's id or the book, so both are passed on. With nothing
    // chosen both keep their defaults.
    const AwakeningMaterial material = Chosen();
    Screen().Awaken(material.copy_id, material.book);
}
