/*
 * Turns the server's arena messages into the state that screens and battles use: opponents, battle
 * histories, scores and the ranking of the most used characters. A bot's party is built from the
 * game's tables, a player's from the message. ResetEnemyParty and NoteAttack both work on m_match,
 * so the match must be stored before either is called. The season checks depend on the clock
 * alone.
 */
#include "state/modes/arena.h"

#include <algorithm>
#include <set>
#include <tuple>

#include "base/log.h"
#include "base/numbers.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"

using GameData::ClassType;

namespace {

constexpr int SEASON_END_HOUR = 12;
constexpr int WARNING_MINUTES = 10;

constexpr size_t MAX_HISTORY_COUNT = 20;
constexpr int BOT_SCORE = 990;
constexpr int FIRST_ENEMY_ID = -100;

// The message supplies only the name and the table id; score and level are fixed. When the table
// lacks the id, the bot is still returned, but without the avatar and party from the tables.
Arena::ArenaUser Bot(const protos::ArenaUser& user, bool need_party) {
    Arena::ArenaUser bot{.m_n_score = BOT_SCORE, .m_str_nickname = user.nickname, .m_n_level = 1};
    const GameData::JoArenaBotRow* row = Tables().GetArenaBot(user.bot_id);
    if (!row) {
        Log::Error("Can't Find ArenaBot Data, ID : {0}", user.bot_id);
        return bot;
    }
    bot.m_avatar.char_no = row->avatar_char_no;
    if (need_party) bot.m_l_bchar_params = GetBCharOpenParamsFromBot(user.bot_id);
    return bot;
}

// The table is searched with the score from before the battle. A score outside the tiers is logged
// and counts as no change.
int ScoreDelta(int score, bool is_win) {
    const GameData::JoArenaRewardRow* tier = Tables().GetArenaRewardIdByScore(score);
    if (!tier) {
        Log::Error("No arena tier holds the score {0}", score);
        return 0;
    }
    return is_win ? tier->n_score_atk_win : tier->n_score_atk_lose;
}

float Percent(int used, int users) {
    // With 100 users the count already is the percentage.
    if (users == 100) return static_cast<float>(used);
    // No users gives 0 instead of a division by zero. The casts keep the fraction: 30 of 120 is
    // 0.25, so 25, where whole numbers would give 0.
    return users == 0 ? 0 : static_cast<float>(used) / static_cast<float>(users) * 100;
}

// One week's characters: the most used first, then the rarer, then by number. All count as new.
std::vector<MostUsedData> Ranked(protos::ArenaMostUsedCharResponse::Statistics week) {
    // Unknown characters go before the sort, since both the sort and the loop below look up table
    // data for each one. The week was passed by value, so the caller's message is not changed.
    std::erase_if(week.used, [](const auto& use) {
        const bool is_unknown = !Tables().GetCharAllyData(use.char_no);
        if (is_unknown) Log::Error("The arena's statistics name the unknown character {0}", use.char_no);
        return is_unknown;
    });
    // The comparison puts larger keys first, so the number is negated to let the smaller one win:
    // with equal use and rarity, 7 comes before 12 because -7 exceeds -12. It is widened first, as
    // the lowest int has no int negative.
    std::ranges::stable_sort(week.used, std::greater(), [](const auto& use) {
        return std::tuple(use.used, Tables().GetCharRarity(use.char_no), -int64_t{use.char_no});
    });

    std::vector<MostUsedData> ranked;
    for (const auto& use : week.used) {
        ranked.push_back({.class_type = Tables().GetClassType(use.char_no),
                          .rarity = Tables().GetCharRarity(use.char_no),
                          .n_char_no = use.char_no,
                          .n_percent = Percent(use.used, week.users),
                          .b_new_char = true});
    }
    return ranked;
}

// How many of its class stand before a character in a ranking; none if it is not in there.
std::optional<int> PlaceInClass(const std::vector<MostUsedData>& ranked, const MostUsedData& character) {
    const auto found = std::ranges::find(ranked, character.n_char_no, &MostUsedData::n_char_no);
    if (found == ranked.end()) return std::nullopt;
    // Counts only what stands before the character, so the first of a class gets 0. In the order
    // dealer, tanker, dealer, the last one gets 1.
    return std::ranges::count(ranked.begin(), found, character.class_type, &MostUsedData::class_type);
}

}  // namespace

Arena::ArenaUser Arena::ArenaUser::From(const protos::ArenaUser& user, bool need_party) {
    // A bot id above 0 decides alone; rank, score, level and guild of such a message are not used.
    if (user.bot_id > 0) return Bot(user, need_party);
    ArenaUser player{.m_n_rank = user.rank,
                     .m_n_score = user.score,
                     .m_str_nickname = user.nickname,
                     .m_n_level = user.level,
                     .m_avatar = OrEmpty(user.avatar),
                     .m_guild = OrEmpty(user.joined_guild)};
    // The party stays empty when it was not asked for or not sent, so a caller that needs one must
    // allow for that.
    if (need_party && user.party) player.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(*user.party, false);
    return player;
}

Arena::TotalBattleHistory Arena::TotalBattleHistory::From(const protos::ArenaInfoResponse::Statistics& statistics) {
    // The message gives wins and losses, but the record keeps the total and the wins: 7 won and 3
    // lost become 10 and 7.
    return {WrapAdd(statistics.win, statistics.lose), statistics.win};
}

void Arena::TotalBattleHistory::UpdateState(bool isWin) {
    m_n_total_battle_count = WrapAdd(m_n_total_battle_count, 1);
    // The flag adds 1 for a win and 0 for a loss.
    m_n_win_count = WrapAdd(m_n_win_count, isWin);
}

std::vector<Arena::BattleHistory>& Arena::History(bool of_attacks) {
    return of_attacks ? m_l_attack_history : m_l_defence_history;
}

void Arena::SetHistory(bool of_attacks, const std::vector<protos::ArenaHistory>& battles) {
    std::vector<BattleHistory>& history = History(of_attacks);
    // Whether a replay is available is taken from the old entries and not from the message, so the
    // marks must be collected before the list is cleared. They are matched by battle time, and
    // battles of the same second share one mark.
    std::set<int64_t> without_replay;
    for (const BattleHistory& battle : history) {
        if (!battle.m_b_is_available) without_replay.insert(battle.m_n_battle_time);
    }

    history.clear();
    for (const protos::ArenaHistory& battle : battles) {
        history.push_back({.m_str_replay_id = battle.replay_id,
                           .m_b_is_win = battle.win,
                           .m_n_score_delta = battle.score_delta,
                           .m_n_battle_time = SecondsOf(battle.when),
                           .m_b_is_available = !without_replay.contains(SecondsOf(battle.when)),
                           .m_enemy_user = ArenaUser::From(OrEmpty(battle.opponent))});
    }
}

void Arena::ResetEnemyParty() {
    const protos::ArenaUser& opponent = m_match.opponent;
    const std::vector<ArenaMember> members =
        opponent.bot_id > 0 ? BotMembers(opponent.bot_id) : ReadArenaParty(OrEmpty(opponent.party));
    // Each opponent gets an id from its index: index 0 gives -100, index 4 gives -96. The ids
    // differ as long as the indexes do.
    for (const ArenaMember& member : members) member.character->m_n_inst_id = FIRST_ENEMY_ID + member.index;
    m_enemy_party = SeatOpponents(members);
}

void Arena::NoteAttack(bool is_win, const protos::ArenaExitResponse& outcome) {
    // New battles go in at the front, so the entry at the back makes room. Removing it first keeps
    // a full list at 20.
    if (m_l_attack_history.size() >= MAX_HISTORY_COUNT) m_l_attack_history.pop_back();
    // The score change is worked out from m_n_current_score, so this must come before that field
    // takes the new score below.
    m_l_attack_history.insert(m_l_attack_history.begin(), {.m_str_replay_id = outcome.replay_id,
                                                           .m_b_is_win = is_win,
                                                           .m_n_score_delta = ScoreDelta(m_n_current_score, is_win),
                                                           .m_n_battle_time = UtilityTime::curUnixTime(),
                                                           .m_enemy_user = m_match.m_enemy_user});
    // The exchange stores the new rank and hands back the old one: going from 50 to 45 leaves 50
    // as the previous rank and 45 as the current one.
    m_n_prev_rank = std::exchange(m_n_current_rank, outcome.rank);
    m_n_prev_score = std::exchange(m_n_current_score, outcome.score);
    m_total_attack_history.UpdateState(is_win);
}

void Arena::SetMostUsed(const protos::ArenaMostUsedCharResponse& use) {
    m_n_most_data_received_time = SecondsOf(use.when);
    // The lists must be empty at the start, because their growing size serves as the place in the
    // class below.
    m_l_most_dealer_data = m_l_most_tanker_data = m_l_most_supporter_data = {};

    // Both weeks are ranked by the same rules, so that places in them can be compared. A character
    // absent from the earlier week keeps its mark as new.
    const std::vector<MostUsedData> week_before = Ranked(OrEmpty(use.last_last_week));
    for (MostUsedData& character : Ranked(OrEmpty(use.last_week))) {
        std::vector<MostUsedData>* list = MostUsedOf(character.class_type);
        if (!list) continue;
        if (const std::optional<int> place_before = PlaceInClass(week_before, character)) {
            // The character is not yet in the list, so the list's size is its present place. From
            // place 4 to place 1 gives 3: positive is a rise, negative a fall.
            character.n_rank_delta = *place_before - static_cast<int>(list->size());
            character.b_new_char = false;
        }
        list->push_back(character);
    }
}

std::vector<MostUsedData>* Arena::MostUsedOf(ClassType class_type) {
    switch (class_type) {
        case ClassType::DEALER: return &m_l_most_dealer_data;
        case ClassType::TANKER: return &m_l_most_tanker_data;
        case ClassType::SUPPORTER: return &m_l_most_supporter_data;
        default: return nullptr;
    }
}

bool Arena::CheckSeasonOff() {
    // The hour test ignores the day, so the weekday has to be asked separately.
    return UtilityTime::NowDayOfWeek() == Week::SUN &&
           UtilityTime::CheckInTimeIgnoreDay(SEASON_END_HOUR, UtilityTime::DAY_CHANGE_HOUR);
}

std::optional<int> Arena::LastMinutesOfSeason() {
    const DateTime now = UtilityTime::Now();
    // At 11:52 this is 1 * 60 - 52 = 8. Seconds are left out, so the last minute still gives 1.
    // From 12:00 on the result is 0 or less, which the test below turns into none, as it does with
    // 11 at 11:49.
    const int minutes = (SEASON_END_HOUR - now.Hour()) * 60 - now.Minute();
    const bool is_near = UtilityTime::NowDayOfWeek() == Week::SUN && minutes >= 1 && minutes <= WARNING_MINUTES;
    return is_near ? std::optional(minutes) : std::nullopt;
}
