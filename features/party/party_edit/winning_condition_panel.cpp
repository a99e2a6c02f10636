/*
 * Fills the pop-up from the row of one stage and explains a limit while its button is held. Only
 * the stage's id is kept; Stage looks the row up again for the drawing and for each explanation
 * that needs it. The wording of terms and barred classes comes from the shared stage terms.
 */
#include "features/party/party_edit/winning_condition_panel.h"

#include "data/local_game_data.h"
#include "features/common/char_words.h"
#include "features/party/party_edit/stage_terms.h"
#include "state/party/party_info.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(WinningConditionPanel);

namespace {

using GameData::ClassType;

// By StageClearType.
constexpr std::array ADVICE{UiText{3489}, UiText{3491}, UiText{3500}, UiText{3490}};
constexpr UiText PARTY_IS_LIMITED{3492};
constexpr UiText CELLS_ARE_BLOCKED{3493};
constexpr UiText CLASSES_ARE_BARRED{3494};

// An index past the end gives an empty name, so a text with two places can be filled when only one
// class is barred.
std::string ClassName(const std::vector<ClassType>& classes, size_t index) {
    return index < classes.size() ? GetClassName(classes[index]) : "";
}

}  // namespace

void WinningConditionPanel::UpdateView(int stage_id) {
    // Set before Stage is called, since the lookup goes by this field.
    m_n_stage_id = stage_id;
    const GameData::JoChapterStageRow& stage = Stage();
    SetText(m_condition, ClearTermText(stage));
    // The advice is picked by the clear type's number, so the array must follow the enum's order.
    // A number beyond the array makes at() throw.
    SetText(m_advice, ADVICE.at(NumberOf(stage.m_clear_term_type)));

    // Zero stands for no limit on the party here, not for a party of nobody.
    const bool limits_party = stage.m_n_party_limit != 0;
    const bool blocks_cells = !stage.m_xy_limit.empty();
    const bool bars_classes = stage.m_class_limit != ClassType::NONE;
    SetShown(m_party_limit, limits_party);
    SetShown(m_cell_limit, blocks_cells);
    SetShown(m_class_limit, bars_classes);
    SetShown(m_limits, limits_party || blocks_cells || bars_classes);
    // The note that there are no limits is the exact opposite of the group, so one of the two is
    // switched on at a time.
    SetShown(m_no_limits, !m_limits->IsActiveSelf());

    // Computed even without a limit, when 0 would claim that every seat is lost; that text sits
    // under the limit's node, which is hidden then.
    SetText(m_lost_seats, FEWER(PartyInfo::SIZE - stage.m_n_party_limit));
    SetText(m_lost_cells, FEWER(stage.m_xy_limit.size()));
    ShowBarredClasses(m_classes, stage);
}

const GameData::JoChapterStageRow& WinningConditionPanel::Stage() const {
    const auto* stage = Tables().GetChapterStageData(m_n_stage_id);
    if (!stage) throw std::logic_error("The winning condition has no stage.");
    return *stage;
}

// The numbers are those of LimitType, 1 to 3, like the endings of the hdb_batch nodes. Anything
// but PARTY and BATCH is explained as the class limit, which names the first two barred classes.
std::string WinningConditionPanel::Explanation(int limit) const {
    if (limit == PARTY) return PARTY_IS_LIMITED(Stage().m_n_party_limit);
    if (limit == BATCH) return CELLS_ARE_BLOCKED;
    const std::vector<ClassType> classes = BarredClasses(Stage());
    return CLASSES_ARE_BARRED(ClassName(classes, 0), ClassName(classes, 1));
}

void WinningConditionPanel::OnHoldPress_hdb_batch_(int limit, Button& button) {
    ShowTooltipOnlyMsg(button.GetNode(), Explanation(limit));
}

void WinningConditionPanel::OnHoldRelease_hdb_batch_() {
    HideTooltip();
}
