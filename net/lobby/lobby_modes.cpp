/*
 * Takes the arena, expedition, guild, pact, raid and crusade parts of a lobby reply into the
 * player's state. The steps don't call one another, except that FillGuild builds on RefreshGuild,
 * which the quick reply also uses alone. Tickets and guild look at the present state first, to
 * choose between setting up and updating.
 */
#include "net/lobby/lobby_modes.h"

#include <algorithm>

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/game_states.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"

using protos::LobbyResponse;

void FillAllTicketValue(const LobbyResponse& reply) {
    if (!reply.tickets) return;
    Own::Stamina& tickets = Player().m_arena_ticket;
    // A duration other than 0 shows that the counter has been set up before, so only its value is
    // replaced. A new one takes its limits and duration from the constants.
    if (tickets.m_n_recharge_duration != 0) return tickets.Reset(reply.tickets->arena_ticket);

    const GameData::JoConstDataRow& constants = Tables().ConstData();
    tickets = {reply.tickets->arena_ticket, constants.arenaticketSoftLimit, constants.arenaticketHardLimit,
               constants.arenaticketReChargeDuration};
}

// With an unmoved revision the device's own parties decide, otherwise the party in the reply. If
// the revision has moved and the reply has no party, the flag stays as it was.
void FillArenaDefence(const LobbyResponse& reply, bool has_revision_moved) {
    bool& is_registered = Player().m_arena.m_b_registered_arena_def_party;
    if (!has_revision_moved) {
        // One whose upload has failed is seated, but was never saved.
        Parties& parties = Player().parties;
        is_registered =
            std::ranges::count(parties.m_l_remote_party, PartyType::ARENA_DEF, &RemotePartyInfo::m_type) > 0 &&
            parties.GetPartyInfo(PartyType::ARENA_DEF).GetPartyCharCount() > 0;
    } else if (reply.defense_party) {
        // A party in the older, shorter form is to be uploaded again.
        const auto& members = reply.defense_party->characters;
        // The first member stands for all. If RUNE_CATEGORY were number 12, a member with 13 stats
        // would pass and one with 12 would not.
        is_registered =
            !members.empty() && members.front().stats.size() > size_t{NumberOf(ArenaPartyStat::RUNE_CATEGORY)};
        // The party is taken over in either form; only the flag tells them apart.
        SetArenaDefPartyFromArenaParty(*reply.defense_party);
    }
}

void FillExploreSlots(const LobbyResponse& reply) {
    Player().m_explore.Reset(reply.explore);
}

void FillGuild(const LobbyResponse& reply) {
    RefreshGuild(reply);
    // It lies ahead when the server's clock has been set back.
    int64_t& last_attendance = Player().m_guilds.m_n_last_guild_attend_time;
    // With the server's time at 4000, a stored 5000 becomes 4000, while 3000 stays.
    last_attendance = std::min<int64_t>(last_attendance, SecondsOf(reply.now));
    if (reply.guild2) Player().m_guild_quests.ApplyGuildQuestInfo(reply.guild2->quests);
}

void FillPacts(const LobbyResponse& reply) {
    Player().m_pacts.Reset(reply.pacts);
}

void FillSoloRaid(const LobbyResponse& reply) {
    SoloRaid& raid = Player().m_solo_raid;
    const LobbyResponse::SoloRaid& today = OrEmpty(reply.soloraid);
    const protos::DailyOccur& entries = OrEmpty(today.enter);
    // Entries of an earlier day are not passed on, and the raid's tickets are reset without them.
    if (UtilityTime::CheckDaysOver(SecondsOf(entries.last))) return raid.ResetRaidTicket();
    raid.ResetRaidTicket(entries);
    raid.m_b_red_dot = today.reward_collectable;
}

void FillCrusade(const LobbyResponse& reply) {
    Crusade& run = Player().m_crusade;
    // The dot stays on until today's run has been entered, whether or not it was cleared.
    run.m_b_crusade_red_dot = !reply.crusade_entered;
    run.m_b_clear = run.m_b_crusade_clear = reply.crusade_cleared;
    if (reply.crusade_cleared) run.NoteCleared();
}

void FillRsdNewsValue(const LobbyResponse& reply) {
    Player().m_mail.FillRsdNewsValue(OrEmpty(reply.news));
}

// A reply that names no guild, be it that guild2 is absent or that nothing is joined, makes a
// member leave.
void RefreshGuild(const LobbyResponse& reply) {
    GuildState& state = Player().m_guilds;
    if (reply.guild2) state.m_b_exist_join_guild = reply.guild2->reddot_joinlist;

    if (const Optional<protos::JoinedGuild>& joined = OrEmpty(reply.guild2).joined) {
        state.IsGuildExist() ? state.UpdateSummary(*joined) : state.JoinGuild(*joined);
    } else if (state.IsGuildExist()) {
        // A loss without m_b_req_delete is announced in the lobby; with it the guild is left
        // without a popup. This is decided before LeaveGuild changes the state.
        if (!state.m_b_req_delete) GameStates::Get().lobby.m_b_need_guild_ban_popup = true;
        state.LeaveGuild();
    }
}
