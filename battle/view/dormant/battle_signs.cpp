/*
 * Fills the round widget and points arrows from a skill's owner to its likely targets.
 * SetActiveAoeEffects decides which side each of the two arrows looks at; AimArrow collects that
 * side's figures, has ChoosePreviewedTarget pick one and draws the line from tile to tile. Nothing
 * is remembered between calls, so each call sets both arrows anew. The fight panel must already
 * hold the widgets, as the lookups are not checked.
 */
#include "battle/view/dormant/battle_signs.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/fight/gauges.h"
#include "battle/view/fight/ingame_round_wdgt.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/map/char_target_wdgt.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/target_preview.h"
#include "data/local_game_data.h"
#include "ui/screen.h"

namespace {

PreviewFigure FigureOf(const BeChar& bchar) {
    return {bchar.position(), bchar.m_battle_type};
}

CharTargetWdgt& Arrow(std::string_view place) {
    return *Fight().GetNode().FindBelow(place)->GetBelow<CharTargetWdgt>();
}

void AimArrow(CharTargetWdgt& arrow, const BeASkillBase& skill, bool at_own_side) {
    const BeChar& owner = *skill.m_src;
    std::vector<PreviewFigure> candidates;
    for (const BeChar* bchar : at_own_side ? Caster().GetOwnSideCharList(owner.m_side, true)
                                           : Caster().GetOppositeSideCharList(owner.m_side, true, true)) {
        candidates.push_back(FigureOf(*bchar));
    }
    // The aim carries the owner's place and side along with the skill's target order, so the
    // choice needs nothing from the engine's characters.
    const PreviewAim aim{FigureOf(owner), owner.m_side == BE_CHAR_SIDE::ENEMY, at_own_side,
                         skill.GetSkillData().target_order, Caster().IsRaid()};
    const std::optional<PreviewedTarget> target = ChoosePreviewedTarget(aim, candidates);
    // Without a target the arrow is hidden and its old ends stay, which is why the return comes
    // before the tiles are looked up.
    SetShown(&arrow, target.has_value());
    if (!target) return;
    const GridMgr& grid = *GridMgr::inst();
    arrow.UpdateView(grid.GetTile(owner.position())->GetNode(), grid.GetTile(target->point)->GetNode(),
                     {.is_ally = at_own_side, .is_blocked = target->blocked_by != GameData::CharBattleType::NONE});
}

}  // namespace

// The number comes from the caller, but whether it counts as an over-round is judged by the
// caster's current round.
void ShowRoundWidget(int round) {
    Fight().GetNode().GetBelow<IngameRoundWdgt>()->UpdateView(round,
                                                              RoundCounter::IsOverRound(Caster().m_n_current_round()));
}

void SetActiveAoeEffects(const BeASkillBase& skill) {
    const bool at_own_side = Tables().GetCharAllyData(skill.m_src->m_n_db_id)->use_ally_aoe_on_gui;
    CharTargetWdgt& sub_target = Arrow("dummy_sub_target");
    AimArrow(Arrow("dummy_main_target"), skill, at_own_side);
    // A skill with the ally flag gets two arrows, the main one to its own side and this one to the
    // opposite side. Otherwise the main arrow goes to the opposite side, and this one is hidden in
    // case an earlier call had shown it.
    at_own_side ? AimArrow(sub_target, skill, false) : SetShown(&sub_target, false);
}
