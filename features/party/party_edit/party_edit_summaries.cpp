/*
 * Turns a party draft into the read-only figures around the editor: the head count by class, both
 * sides' power and speed, and the stage's limits. Each widget is redrawn in full from the draft by
 * its UpdateView and keeps no copy of it. TotalPower and TotalSpeed do the sums that the
 * comparison shows.
 */
#include "features/party/party_edit/party_edit_summaries.h"

#include "battle/view/battle_mode.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/stage_terms.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PartyTally);
REGISTER_COMPONENT(StrengthComparison);
REGISTER_COMPONENT(StageLimits);

namespace {

using GameData::ClassType;

constexpr UiText AT_MOST{3112};
constexpr UiText CELLS_BLOCKED{3113};

constexpr int TERM_HEIGHT = 108;
constexpr int LIMIT_HEIGHT = 56;

int CountOf(const PartyInfo& party, ClassType type) {
    return std::ranges::count(party.Members(), type, &CharInfo::m_class_type);
}

}  // namespace

// An empty party gives 0. Overflow in plain signed addition is undefined in C++, hence WrapAdd for
// each step.
int TotalPower(const PartyInfo& party) {
    int total = 0;
    for (const CharRef& member : party.Members()) total = WrapAdd(total, member->m_n_battle_score);
    return total;
}

int TotalSpeed(const PartyInfo& party) {
    int total = 0;
    for (const CharRef& member : party.Members()) {
        total = WrapAdd(total, member->GetTotalStat(GameData::Stat::FIRST_ATTACK_POINT));
    }
    return total;
}

void PartyTally::UpdateView(const PartyDraft& draft) {
    const int members = draft.mine.GetPartyCharCount();
    const int dealers = CountOf(draft.mine, ClassType::DEALER), tankers = CountOf(draft.mine, ClassType::TANKER);
    const int lost_seats = PartyInfo::SIZE - draft.MaxMembers();
    SetText(m_members, members);
    SetText(m_max_members, draft.MaxMembers());
    ShowText(m_lost_seats, lost_seats > 0 ? FEWER(lost_seats) : "");
    SetText(m_dealers, dealers);
    SetText(m_tankers, tankers);
    // Whoever is neither dealer nor tanker lands here, so the three class counts add up to the
    // total: 4 members with 2 dealers and 1 tanker leave 1.
    SetText(m_others, members - dealers - tankers);
}

void StrengthComparison::UpdateView(const PartyDraft& draft) {
    const bool hides_speed = draft.mode.hides_speed;
    Compare(*m_ally_power, TotalPower(draft.mine), *m_enemy_power, TotalPower(draft.enemy), !hides_speed);
    Compare(*m_ally_speed, TotalSpeed(draft.mine), *m_enemy_speed, TotalSpeed(draft.enemy), !hides_speed);
    // Has to follow Compare, which writes the real number into the same label and would otherwise
    // uncover it.
    if (draft.mode.is_set_up_only || draft.HidesEnemies()) SetText(m_enemy_power, UNKNOWN_VALUE);
    if (hides_speed) SetText(m_enemy_speed, UNKNOWN_VALUE);
    SetShown(m_speed, hides_speed || draft.EditsBothSides());
}

// Both tests are strict, so a tie leaves both numbers plain. With 120 against 100 only the first
// is lit, and without marks_stronger neither is.
void StrengthComparison::Compare(Label& own, int own_value, Label& other, int other_value, bool marks_stronger) const {
    SetText(&own, own_value);
    SetText(&other, other_value);
    own.SetColor(marks_stronger && own_value > other_value ? m_stronger_color : m_plain_color);
    other.SetColor(marks_stronger && other_value > own_value ? m_stronger_color : m_plain_color);
}

void StageLimits::UpdateView(const PartyDraft& draft) {
    const GameData::JoChapterStageRow* stage = draft.Stage();
    SetShown(this, stage != nullptr);
    // Everything below reads the stage row, so a draft without one stops here, already hidden.
    if (!stage) return;
    SetText(m_term, ClearTermText(*stage));
    ShowBarredClasses(m_classes, *stage);
    SetText(m_party_size, AT_MOST(draft.MaxMembers()));
    SetText(m_blocked_cells, CELLS_BLOCKED(stage->m_xy_limit.size()));

    SetShown(m_class_limit, stage->m_class_limit != ClassType::NONE);
    SetShown(m_party_limit, draft.MaxMembers() != PartyInfo::SIZE);
    SetShown(m_cell_limit, !stage->m_xy_limit.empty());
    // Counts the rows just switched on or off, so this must come after the three SetShown calls.
    // IsActiveSelf yields a bool, which adds as 0 or 1.
    const int limits = m_class_limit->IsActiveSelf() + m_party_limit->IsActiveSelf() + m_cell_limit->IsActiveSelf();
    SetShown(m_rule, limits > 0);
    // The ground grows with the visible rows: a class limit and blocked cells make 108 + 2 * 56 =
    // 220, and no limits leave 108.
    m_ground->SetHeight(TERM_HEIGHT + limits * LIMIT_HEIGHT);
}
