/*
 * Lists a character at each awakening, so that a player can compare the skills and the area row by
 * row. UpdateView keeps the character and asks for the rows; the callback from Init then fills
 * each one, with the row's index serving as the awakening itself. A row looks up its own table
 * data and leaves its nodes as they were if there is none.
 */
#include "features/party/sheets/preview_skill_up_panel.h"

#include "features/common/area_grid.h"
#include "features/common/skill_block.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiPreviewSkillWdgt);
REGISTER_COMPONENT(PreviewSkillUpPanel);

namespace {

using GameData::SkillIndex;

constexpr UiText AWAKENING_PREFIX{1246};

}  // namespace

void SiPreviewSkillWdgt::UpdateData(int awaken, const CharInfo& character) {
    m_char_data = Tables().GetCharAllyData(character.m_n_db_id);
    m_n_char_awaken = awaken;
    if (!m_char_data) return;
    SetText(m_title, Text::Fill("{0}{1}", std::string(AWAKENING_PREFIX), awaken));
    ShowArea();
    for (int index = 0; index < std::ssize(m_slots); ++index) ShowSkill(index);
}

void SiPreviewSkillWdgt::ReplayUpTween() {
    for (const Ref<NodeTween> mark : m_marks) mark->Replay();
}

void SiPreviewSkillWdgt::ShowArea() {
    // Marks just the awakening that widens the area: with a period of 3, row 3 is marked and row 4
    // is not. The test for more than zero keeps a period of 0 from marking the unawakened row.
    const bool widens = m_n_char_awaken > 0 && m_n_char_awaken == m_char_data->skill_tree.aoe_awaken_period;
    m_area->UpdateView(AreaOf(*m_char_data, m_n_char_awaken));
    SetShown(m_area_edge, widens);
    SetShown(m_area_mark, widens);
}

void SiPreviewSkillWdgt::ShowSkill(int index) {
    const auto slot = static_cast<SkillIndex>(index);
    const SkillLevel skill = SkillAt(*m_char_data, slot, m_n_char_awaken);
    SetShown(m_slots[index], skill.skill_id != 0);
    m_skills[index]->UpdateView(skill);

    const GameData::SkillTree& tree = m_char_data->skill_tree;
    const bool rises = tree.IsReinforcementAwaken(slot, m_n_char_awaken);
    SetShown(m_edges[index], rises);
    SetShown(m_marks[index], rises);
    // The effect belongs to the one awakening that equals the slot's own period, apart from the
    // edge and mark, which follow the reinforcements.
    SetShown(m_effects[index], tree.GetAwakenPriod(slot) == m_n_char_awaken);
}

void PreviewSkillUpPanel::Init() {
    m_wrap_skill_preview->Initialize<SiPreviewSkillWdgt>([this](SiPreviewSkillWdgt& row, int awaken) {
        row.UpdateData(awaken, *m_char_info);
        // Rows are filled one at a time, so one filled later would run behind the others; each
        // filling therefore restarts the marks of all rows then shown.
        for (const auto shown : m_wrap_skill_preview->ShownRows<SiPreviewSkillWdgt>()) shown->ReplayUpTween();
    });
}

void PreviewSkillUpPanel::UpdateView(CharRef character) {
    m_char_info = character;
    SetText(m_area_name, GetCharSkillAreaType(AreaOf(*character)));
    // One more than the highest awakening, because row 0 stands for none: a maximum of 5 gives
    // rows 0 to 5.
    m_wrap_skill_preview->Refresh(Tables().ConstData().max_char_awaken + 1, true);
}
