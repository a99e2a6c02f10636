/*
 * Keeps the party being edited within the rules of the mode, the stage and the kinds of
 * characters. The constructor clones the saved party, notes which limits bind, and has Revise
 * throw out whoever may not stay. Later edits go through Place, Remove, the attack order calls or
 * a whole replacement, and each works on the copy. Commit completes the attack orders and stores
 * the result only if something has changed.
 */
#include "features/party/party_edit/party_draft.h"

#include <set>

#include "battle/view/battle_mode.h"
#include "data/local_game_data.h"
#include "features/common/char_orders.h"
#include "platform/device/random.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/party/auto_party.h"
#include "state/remote_save_data.h"

namespace {

using GameData::CharType;

bool Holds(const auto& list, const auto& element) {
    return std::ranges::find(list, element) != list.end();
}

void Dismiss(PartyInfo& party, auto must_leave) {
    for (const CharRef& member : party.Members()) {
        if (must_leave(member)) party.OutParty(*member);
    }
}

}  // namespace

PartyDraft::PartyDraft(const BattleMode& for_mode, PartyInfo* enemy_party)
    : mode(for_mode),
      mine(Player().parties.GetClonePartyInfo(mode.party)),
      enemy(enemy_party ? *enemy_party : m_nobody) {
    GameStates& states = GameStates::Get();
    if (mode.is_stage) m_stage_id = states.DungeonOf(mode.state).m_n_current_stage_id;
    // Stage() goes by the id set just above, so this can't come earlier. Once it is true, Stage()
    // isn't null, and the limit checks rely on that.
    m_limits_bind = states.CurState == GAME_STATE_TYPE::WorldState && Stage();
    m_is_practice = states.CurState == GAME_STATE_TYPE::LaneBattleState;

    // Cleared before Revise, so that only what happens from here on can make Commit store the
    // party.
    mine.m_b_is_changed = false;
    Revise();
    // Comes after Revise, so that nobody who has just been dismissed is picked as hidden.
    HideEnemies();
}

void PartyDraft::Revise() {
    m_offered = mode.Candidates();
    // During the tutorial members may stay though the roster lacks them.
    if (!GameStates::Get().IsTutorialPlaying()) DropLostMembers();
    for (PartyInfo* party : {&mine, &enemy}) {
        Dismiss(*party, [this](const CharRef& member) { return IsFallen(*member); });
    }
    ApplyStageLimits();
}

const GameData::JoChapterStageRow* PartyDraft::Stage() const {
    return m_stage_id != 0 ? Tables().GetChapterStageData(m_stage_id) : nullptr;
}

const GameData::JoSoloRaidSeasonRow* PartyDraft::RaidSeason() const {
    if (Kind() != PartyType::SOLO_RAID) return nullptr;
    return Tables().GetSoloRaidSeasonData(Player().m_solo_raid.m_n_season_boss_id);
}

int PartyDraft::MaxMembers() const {
    const int limit = Stage() ? Stage()->m_n_party_limit : 0;
    // A limit below 1 means that the stage sets none: 0 gives the full size, 3 gives 3.
    return limit < 1 ? PartyInfo::SIZE : std::min(limit, PartyInfo::SIZE);
}

bool PartyDraft::IsBarred(const CharInfo& character) const {
    // The limit is a set of bits, one or more classes at once. A limit of 6 bars a class with the
    // value 2 or 4, but not 1.
    return m_limits_bind && (NumberOf(Stage()->m_class_limit) & NumberOf(character.m_class_type)) != 0;
}

bool PartyDraft::IsBlocked(NPoint point) const {
    return m_limits_bind && Holds(Stage()->m_xy_limit, point);
}

bool PartyDraft::IsFallen(const CharInfo& character) const {
    return mode.carries_wounds && character.m_f_crusade_hp_perc <= 0;
}

bool PartyDraft::IsHidden(const CharRef& character) const {
    return Holds(m_hidden, character);
}

bool PartyDraft::CanGrow() const {
    // Kinds are counted, not characters, since a party takes only one of each. Three offered
    // characters of two kinds can fill two cells at most.
    std::set<int> kinds;
    for (const CharRef& character : m_offered) kinds.insert(character->m_n_db_id);
    return mine.GetPartyCharCount() < std::min<int>(MaxMembers(), kinds.size());
}

bool PartyDraft::IsEnemy(const CharRef& character) const {
    return character && Holds(enemy.m_l_inparty_chars, character);
}

bool PartyDraft::IsMember(const CharRef& character) const {
    return character && Holds(mine.m_l_inparty_chars, character);
}

std::optional<NPoint> PartyDraft::CellOf(const CharRef& character) const {
    if (IsEnemy(character)) return enemy.GetPosition(character->m_n_inst_id);
    return IsMember(character) ? mine.GetPosition(character->m_n_inst_id) : std::nullopt;
}

CharRef PartyDraft::CharacterAt(NPoint point) const {
    const PartyInfo& party = IsinEnemyArea(point) ? enemy : mine;
    const int slot = party.GetPartySlotIndex(point);
    return slot == PartyInfo::NONE ? nullptr : party.GetInSlotChar(slot);
}

PartyDraft::Placing PartyDraft::Place(const CharRef& character, NPoint point) {
    const bool for_enemy = IsinEnemyArea(point);
    // The enemy's side takes characters only in a practice battle, and never a member of the
    // player's party. The player's side takes no enemy member, so nobody changes sides by being
    // moved.
    if (for_enemy ? !m_is_practice || IsMember(character) : IsEnemy(character)) return Placing::NOTHING;
    PartyInfo& party = for_enemy ? enemy : mine;
    const CharRef occupant = CharacterAt(point);
    if (occupant == character) return Placing::NOTHING;

    const bool is_new = !party.IsinParty(*character);
    const bool replaces_its_kind = occupant && occupant->m_n_db_id == character->m_n_db_id;
    // A second one of a kind may come in only on the cell of the first, which it replaces. With
    // one on cell A, its double is accepted on A and refused on B.
    if (is_new && party.IsinPartySameDbId(character->m_n_db_id) && !replaces_its_kind) return Placing::SAME_KIND;
    if (!occupant && IsBlocked(point)) return Placing::BLOCKED;

    if (!is_new) {
        party.ChangeFormationPos(point, party.GetPartySlotIndex(character->m_n_inst_id));
    } else if (occupant) {
        // The newcomer takes over the occupant's slot. The party doesn't grow, so the size limit
        // isn't asked.
        party.JoinParty(character, point, party.GetPartySlotIndex(point));
    } else if (party.GetPartyCharCount() >= MaxMembers()) {
        return Placing::FULL;
    } else {
        party.JoinParty(character, point);
        GiveNextPlace(character);
    }
    return Placing::DONE;
}

void PartyDraft::Remove(const CharRef& character) {
    if (IsMember(character) || (m_is_practice && IsEnemy(character))) PartyOf(character).OutParty(*character);
}

bool PartyDraft::FillAutomatically() {
    std::vector<CharRef> candidates = m_offered;
    std::erase_if(candidates, [this](const CharRef& character) { return !IsCandidate(character); });
    SortChars(candidates, CharOrders::ByPower(false));
    // The party is emptied even when there are no candidates; the false result then comes with an
    // empty party.
    mine.ClearParty();
    SeatParty(mine, ChooseSeats(candidates), MaxMembers(), m_limits_bind ? Stage()->m_xy_limit : std::vector<NPoint>());
    return !candidates.empty();
}

void PartyDraft::LoadPreset(int index) {
    mine.CopyFrom(Player().parties.GetPartyInfo(PartyType::PRESET, index));
    Dismiss(mine, [this](const CharRef& member) { return IsinEnemyArea(*mine.GetPosition(member->m_n_inst_id)); });
    // A preset that has lost a member has a gap in its order, and the size limit goes by the order.
    mine.Validation();
    ApplyStageLimits();
    Dismiss(mine, [this](const CharRef& member) { return !IsCandidate(member); });
}

void PartyDraft::GiveNextPlace(const CharRef& member) {
    PartyInfo& party = PartyOf(member);
    const int free_place = party.GetEmptyAttackOrder();
    // Does nothing for a member that already has a place, or when none is free, so repeated taps
    // are harmless.
    if (party.GetAttackOrder(member->m_n_inst_id) != PartyInfo::NONE || free_place == PartyInfo::NONE) return;
    party.ChangeAttackOrder(free_place, member->m_n_inst_id);
}

void PartyDraft::SwapPlaces(const CharRef& member, const CharRef& other) {
    // Each party has its own attack order, so places can't be swapped across the sides.
    if (IsEnemy(member) != IsEnemy(other)) return;
    PartyInfo& party = PartyOf(member);
    const int place = party.GetAttackOrder(other->m_n_inst_id);
    if (place != PartyInfo::NONE) party.ChangeAttackOrder(place, member->m_n_inst_id);
}

void PartyDraft::ClearPlaces() {
    for (int place = 0; place < PartyInfo::SIZE; ++place) mine.ClearAttackOrder(place);
}

bool PartyDraft::HasAllPlaces() const {
    // A negative place means none. An empty party counts as complete.
    return std::ranges::none_of(mine.MemberIds(), [this](int64_t id) { return mine.GetAttackOrder(id) < 0; });
}

void PartyDraft::Commit() {
    // Runs before the check for changes, so that places given here can count as one.
    CompletePlaces();
    // In a practice battle a change on the enemy's side alone is enough, and then both parties are
    // stored.
    if (!mine.m_b_is_changed && !(m_is_practice && enemy.m_b_is_changed)) return;
    Player().StoreParty(mine);
    Player().parties.m_b_need_save_party_after_battle = true;
    if (!m_is_practice) return;
    LocalData().m_saved_enemy_party = enemy.GetRemotePartyInfo();
    LocalData().Save();
}

void PartyDraft::DropLostMembers() {
    Dismiss(mine, [](const CharRef& member) { return !Player().roster.Find(member->m_n_inst_id); });
}

void PartyDraft::HideEnemies() {
    const int count = mode.SecretOpponents();
    if (count <= 0) return;
    m_hidden = enemy.Members();
    // Random members are taken out until only the secret number stays hidden: with five enemies
    // and two secrets, three are revealed. With no more enemies than secrets, all stay hidden.
    while (std::ssize(m_hidden) > count) {
        m_hidden.erase(m_hidden.begin() + Random::Whole(0, static_cast<int>(m_hidden.size())));
    }
}

void PartyDraft::ApplyStageLimits() {
    if (!m_limits_bind) return;
    Dismiss(mine, [this](const CharRef& member) {
        return IsBarred(*member) || IsBlocked(*mine.GetPosition(member->m_n_inst_id));
    });
    while (mine.GetPartyCharCount() > MaxMembers()) {
        // Closes the gaps in the attack order, so that the entry at count - 1 is the last
        // member's. With five members and a limit of three, those at index 4 and then 3 leave.
        mine.Validation();
        const int64_t last = mine.m_arr_attack_order[mine.GetPartyCharCount() - 1];
        Dismiss(mine, [last](const CharRef& member) { return member->m_n_inst_id == last; });
    }
}

bool PartyDraft::IsCandidate(const CharRef& character) const {
    return character->m_char_type != CharType::STAR && !IsEnemy(character) && !IsBarred(*character) &&
           !IsFallen(*character);
}

void PartyDraft::CompletePlaces() {
    OrderByPosition(mine, true);
    // Elsewhere the enemy's order stays as it was given.
    if (m_is_practice || mode.orders_enemies) OrderByPosition(enemy, true);
}
