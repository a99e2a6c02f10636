/*
 * Turns parties into the flat lists of numbers that travel between players, and such lists back
 * into characters. Reading yields ArenaMembers first, whether from a message or from a built-in
 * bot; these then become battle records or a seated enemy party. The defence party goes another
 * way: only identity, cell and attack order are taken from its lists, and the characters come from
 * the player's own roster. Writer and reader share the places listed below, so a change there
 * affects both directions.
 */
#include "state/party/arena_party.h"

#include <algorithm>
#include <cstdlib>

#include "base/log.h"
#include "battle/engine/bchar_open_param.h"
#include "data/local_game_data.h"
#include "protocol/party.h"
#include "state/characters/char_stats.h"
#include "state/remote_save_data.h"

using BattleEngine::BCharOpenParam;
using GameData::RuneCategory;
using GameData::Stat;
using enum ArenaPartyStat;

namespace {

// A list that lacks only RUNE_CATEGORY, the last place, is still readable. The number of that
// place is therefore also the shortest length: 24 numbers, against 25 for a full list.
constexpr int SHORT_LIST = NumberOf(RUNE_CATEGORY);
constexpr int FULL_LIST = SHORT_LIST + 1;
constexpr int FIRST_BOT_INST_ID = -100;

// These are written as totals but read back as base stats, so they can't go through
// ForEachPlainField, which uses one and the same field both ways.
constexpr std::pair<ArenaPartyStat, Stat> STAT_PLACES[] = {
    {AP, Stat::AP},           {HP, Stat::HP},
    {DP, Stat::DP},           {CRI, Stat::CRI},
    {CRI_DMG, Stat::CRI_DMG}, {DP_P, Stat::DP_P},
    {CRI_R, Stat::CRI_R},     {DMG_INC, Stat::DMG_INC},
    {DMG_DEC, Stat::DMG_DEC}, {FIRST_ATTACK_POINT, Stat::FIRST_ATTACK_POINT},
};

// Calls visit(place, field) for the numbers that travel as they are, so that writer and reader can't disagree.
void ForEachPlainField(auto& character, auto visit) {
    // The reader binds each field to an int&, so only int fields can be listed here.
    visit(CHAR_NO, character.m_n_db_id);
    visit(LEVEL, character.m_n_level);
    visit(STAR, character.m_n_star);
    visit(AWAKEN, character.m_n_awaken);
    visit(ARTI_WPN_MATCH_COUNT, character.m_weapon.m_n_match_count);
    visit(ARTI_WPN_NONMATCH_COUNT, character.m_weapon.m_n_non_match_count);
    visit(ARTI_ARM_MATCH_COUNT, character.m_armor.m_n_match_count);
    visit(ARTI_ARM_NONMATCH_COUNT, character.m_armor.m_n_non_match_count);
    visit(EXTRA_SKILL_ID, character.m_n_set_skill);
    visit(SKIN_ID, character.m_n_applied_skin_id);
    visit(BATTLE_POWER, character.m_n_battle_score);
}

std::vector<int> WriteStats(const CharInfo& character, NPoint point, int attack_order) {
    std::vector<int> stats(FULL_LIST);
    const auto put = [&](ArenaPartyStat place, int value) { stats[NumberOf(place)] = value; };
    ForEachPlainField(character, put);
    for (const auto& [place, stat] : STAT_PLACES) put(place, character.GetTotalStat(stat));
    put(POS_X, point.X);
    put(POS_Y, point.Y);
    put(SKILL_ATTACK_ORDER, attack_order);
    put(RUNE_CATEGORY, NumberOf(character.m_rune_category));
    return stats;
}

// Doesn't check the length. Callers must have compared the list's size with the highest place they
// ask for.
int At(const std::vector<int>& stats, ArenaPartyStat place) {
    return stats[NumberOf(place)];
}

NPoint PointOf(const std::vector<int>& stats) {
    return {At(stats, POS_X), At(stats, POS_Y)};
}

std::vector<ArenaMember> Refuse(std::string_view reason) {
    Log::Error("An arena party can't be used: {0}", reason);
    return {};
}

std::vector<BCharOpenParam> OpenParamsOf(const std::vector<ArenaMember>& members, bool reverse_pos) {
    std::vector<BCharOpenParam> params;
    for (const ArenaMember& member : members) {
        const NPoint point = reverse_pos ? member.point.Mirrored() : member.point;
        // MakeOpenParam fills in the instance id and works out a new battle score. Both are
        // replaced below: the id by 0, the score by the one kept in the character, which for a
        // party read from a message is the sent BATTLE_POWER.
        BCharOpenParam& param = params.emplace_back(MakeOpenParam(*member.character, point, member.attack_order));
        param.m_n_inst_id = 0;
        param.m_n_battle_power = member.character->m_n_battle_score;
    }
    return params;
}

}  // namespace

protos::ArenaParty GetArenaPartyFromPartyInfo(PartyInfo& party) {
    // Gives n members the places 0 to n - 1, which ReadArenaParty demands. Without it, a member
    // that has no place would be sent with -1 and the reader would refuse the whole party.
    party.Validation();
    protos::ArenaParty written;
    for (int slot = 0; slot < PartyInfo::SIZE; ++slot) {
        const CharRef& member = party.GetInSlotChar(slot);
        // Empty slots aren't sent, so members in slots 0, 2 and 5 become characters 0, 1 and 2 of
        // the message.
        if (!member) continue;
        protos::ArenaParty::Character& character = written.characters.emplace_back();
        character.stats =
            WriteStats(*member, party.m_l_formation[slot].value(), party.GetAttackOrder(member->m_n_inst_id));
        character.char_id = std::abs(member->m_n_inst_id);
    }
    return written;
}

std::optional<protos::ArenaParty> GetArenaPartyFromPartyInfo(PartyType type) {
    PartyInfo& party = Player().parties.GetPartyInfo(type);
    if (party.GetPartyCharCount() == 0) return std::nullopt;
    return GetArenaPartyFromPartyInfo(party);
}

std::optional<ArenaMember> ReadArenaMember(const std::vector<int>& stats) {
    if (std::ssize(stats) < SHORT_LIST) {
        Log::Error("A member of an arena party has only {0} stats", stats.size());
        return std::nullopt;
    }
    const CharRef character = CharInfoFromTable(At(stats, CHAR_NO), At(stats, LEVEL));
    if (!character) return std::nullopt;
    ForEachPlainField(*character, [&](ArenaPartyStat place, int& field) { field = At(stats, place); });
    for (const auto& [place, stat] : STAT_PLACES) character->SetBasicStat(stat, At(stats, place));
    // With a short list, the character keeps the rune category it got from CharInfoFromTable.
    if (std::ssize(stats) >= FULL_LIST) character->m_rune_category = RuneCategory{At(stats, RUNE_CATEGORY)};
    return ArenaMember{character, PointOf(stats), At(stats, SKILL_ATTACK_ORDER)};
}

std::vector<ArenaMember> ReadArenaParty(const protos::ArenaParty& party) {
    const size_t count = party.characters.size();
    if (count == 0 || count > PartyInfo::SIZE) return Refuse("it must have one to seven members");
    std::vector<ArenaMember> members(count);
    for (int index = 0; index < std::ssize(members); ++index) {
        std::optional<ArenaMember> member = ReadArenaMember(party.characters[index].stats);
        if (!member) return {};
        const int order = member->attack_order;
        // If n orders all lie within 0 to n - 1 and none is taken twice, they fill every place.
        // For three members, the orders 0, 2, 1 pass; with 0, 1, 1 the third finds members[1]
        // taken and the party is refused.
        if (order < 0 || order >= std::ssize(members) || members[order].character) {
            return Refuse("its attack order has a gap");
        }
        member->character->m_n_inst_id = party.characters[index].char_id;
        // The result is sorted by attack order, so the place in the message has to be kept here;
        // SeatOpponents uses it as the slot.
        member->index = index;
        members[order] = std::move(*member);
    }
    return members;
}

std::vector<ArenaMember> BotMembers(int bot_id) {
    const GameData::JoArenaBotRow* bot = Tables().GetArenaBot(bot_id);
    const GameData::JoFormationRow* formation = bot ? Tables().GetFormationData(bot->formation_id) : nullptr;
    if (!formation) return Refuse(Text::Fill("there is no bot {0}", bot_id));
    std::vector<ArenaMember> members;
    for (int slot = 0; slot < std::ssize(bot->char_no); ++slot) {
        const CharRef character = CharInfoFromTable(bot->char_no[slot], Tables().ConstData().arena_bot_lv);
        if (!character) return {};
        // Seven members get -100 to -94. The ids must differ, because a party finds its members by
        // them, and must stay clear of NONE, -1, which marks a free place in the attack order.
        character->m_n_inst_id = FIRST_BOT_INST_ID + slot;
        UpdateCharBaseStatData(*character);
        members.push_back({character, formation->GetPosition(slot, BattleEngine::BE_CHAR_SIDE::ALLY), slot, slot});
    }
    return members;
}

PartyInfo SeatOpponents(const std::vector<ArenaMember>& members) {
    PartyInfo party(PartyType::ENEMY);
    for (const ArenaMember& member : members) {
        member.character->m_party_type = PartyType::ENEMY;
        party.JoinParty(member.character, member.point.Mirrored(), member.index);
        // Has to follow JoinParty, since ChangeAttackOrder ignores an id that isn't in the party
        // yet.
        party.ChangeAttackOrder(member.attack_order, member.character->m_n_inst_id);
    }
    return party;
}

std::vector<BCharOpenParam> GetBCharOpenParamsFromArenaParty(const protos::ArenaParty& party, bool reverse_pos) {
    return OpenParamsOf(ReadArenaParty(party), reverse_pos);
}

std::vector<BCharOpenParam> GetBCharOpenParamsFromBot(int bot_id) {
    return OpenParamsOf(BotMembers(bot_id), false);
}

void SetArenaDefPartyFromArenaParty(const protos::ArenaParty& party) {
    // By way of the saved form, whose reader skips whoever doesn't fit.
    RemotePartyInfo stored{.m_arr_attack_order = std::vector<int64_t>(PartyInfo::SIZE, PartyInfo::NONE)};
    std::vector<int64_t>& ids = stored.m_arr_char_inst_ids.emplace();
    const Roster& roster = Player().roster;
    for (const protos::ArenaParty::Character& sent : party.characters) {
        const std::vector<int>& stats = sent.stats;
        // SKILL_ATTACK_ORDER is the highest place read here, so 11 numbers are enough.
        if (std::ssize(stats) <= NumberOf(SKILL_ATTACK_ORDER)) continue;
        const CharRef owned = sent.char_id != 0 ? roster.Find(sent.char_id) : roster.FindByNumber(At(stats, CHAR_NO));
        if (!owned) continue;
        // Ids and cells are added in pairs, because ApplyRemotePartyInfo matches them by index.
        ids.push_back(owned->m_n_inst_id);
        stored.m_l_formation.push_back(PointOf(stats));
        const int order = At(stats, SKILL_ATTACK_ORDER);
        // Somebody who was skipped leaves NONE at their place. If the second of three isn't owned,
        // the places read first, NONE, third, and the gap stays until Validation moves the third
        // up.
        if (order >= 0 && order < PartyInfo::SIZE) stored.m_arr_attack_order[order] = owned->m_n_inst_id;
    }
    Player().parties.GetPartyInfo(PartyType::ARENA_DEF).ApplyRemotePartyInfo(stored);
    Player().parties.AddRemoteSaveParty(PartyType::ARENA_DEF);
}
