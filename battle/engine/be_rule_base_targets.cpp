// Whom normal attacks and skills aim at.
#include <cstdlib>

#include "battle/engine/battle_caster.h"
#include "battle/engine/be_rule_base.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// One row counts for more than any distance between columns.
constexpr int ROW_WEIGHT = 10;

// The source's own row comes first, then those above it, and so on round the field.
int RowKey(const BeChar& source, const BeChar& target, int row_count) {
    const int rows_above = source.position().Y - target.position().Y;
    return (rows_above >= 0 ? rows_above : rows_above + row_count) * ROW_WEIGHT;
}

int ColumnDistance(const BeChar& source, const BeChar& target) {
    return std::abs(target.position().X - source.position().X);
}

// Lowest for the foremost of the source's side, or with BACK for the rearmost.
int RankKey(const BeChar& source, const BeChar& target, TargetOrder order) {
    const bool leftmost_first = (source.m_side == BE_CHAR_SIDE::ALLY) == (order == TargetOrder::BACK);
    return leftmost_first ? target.position().X - ROW_WEIGHT : ROW_WEIGHT - target.position().X;
}

// Among candidates sorted by nearness, a jump attack passes over the first of its row, and a back attack over all but
// the last. A character with the matching defence is not passed.
BeChar* PassOver(const BeChar& source, const CharList& candidates) {
    const bool jumps = source.HasBattleType(CharBattleType::JUMP_ATTACK);
    if (!jumps && !source.HasBattleType(CharBattleType::BACK_ATTACK)) return candidates.front();

    const CharBattleType defence = jumps ? CharBattleType::JUMP_ATTACK_DEFENCE : CharBattleType::BACK_ATTACK_DEFENCE;
    const int furthest = jumps ? std::min(1, candidates.size() - 1) : candidates.size() - 1;
    int best = 0;
    while (best < furthest && !candidates[best]->HasBattleType(defence) &&
           candidates[best + 1]->position().Y == candidates[best]->position().Y) {
        ++best;
    }
    return candidates[best];
}

// The foremost of the source's own row, which may be the source.
BeChar* ForemostCompanion(BeChar& source, const CharList& companions) {
    BeChar* best = &source;
    for (BeChar* companion : companions) {
        if (companion->position().Y == source.position().Y && companion->StandsBefore(*best)) best = companion;
    }
    return best;
}

}  // namespace

BeChar* BeRuleBase::FindMainTarget(BeChar& srcBChar) const {
    if (srcBChar.isDisActivatable()) return nullptr;
    CharList candidates = m_battle_caster.GetOppositeSideCharList(srcBChar, false);
    if (candidates.size() <= 1) return candidates.empty() ? nullptr : candidates.front();
    if (srcBChar.isCharmed() && !srcBChar.isHide()) return ForemostCompanion(srcBChar, candidates);

    const int row_count = m_battle_caster.gridHeight();
    SortByKey(candidates,
              [&](const BeChar& c) { return RowKey(srcBChar, c, row_count) + ColumnDistance(srcBChar, c); });
    return srcBChar.isCharmed() || m_battle_caster.IsRaid() ? candidates.front() : PassOver(srcBChar, candidates);
}

BeChar* BeRuleBase::FindMainTargetForActiveSkill(const BeASkillBase& activeSkill) const {
    return FindBestCandidateTarget(*activeSkill.m_src, BE_CHAR_SIDE::ENEMY, activeSkill.m_skill_data->target_order,
                                   true);
}

BeChar* BeRuleBase::FindBestCandidateTarget(BeChar& srcBChar, BE_CHAR_SIDE wantSide, TargetOrder order,
                                            bool isActive) const {
    const BattleCaster& bc = m_battle_caster;
    const bool wants_enemy = wantSide == BE_CHAR_SIDE::ENEMY;
    if (!wants_enemy && order == TargetOrder::SELF) return &srcBChar;

    const auto enemies = [&] {
        return isActive ? bc.GetOppositeSideCharList(srcBChar.m_side, false, false)
                        : bc.GetOppositeSideCharList(srcBChar, false);
    };
    const auto allies = [&] {
        return isActive ? bc.GetOwnSideCharList(srcBChar.m_side, false) : bc.GetOwnSideCharList(srcBChar);
    };
    CharList candidates = wants_enemy ? enemies() : allies();
    if (candidates.empty()) return nullptr;

    SortByKey(candidates, [&](const BeChar& c) {
        return RowKey(srcBChar, c, ROW_WEIGHT) +
               (wants_enemy ? ColumnDistance(srcBChar, c) : RankKey(srcBChar, c, order));
    });
    return wants_enemy && !bc.IsRaid() ? PassOver(srcBChar, candidates) : candidates.front();
}

}  // namespace BattleEngine
