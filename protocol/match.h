// The real-time match protocol. Its messages travel inside a MatchEnvelope, on no path: the client has no connection
// for them. Participants send the requests, the match server the notifications.

#pragma once

#include "protocol/common.h"
#include "protocol/party.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// A participant.
struct MatchUser {
    // How the participant's game stands.
    NESTED_ENUM(MatchResult, Pend, Disc);

    MESSAGE(MatchUser);
    int64_t FIELD(user_id, 1);
    std::string FIELD(nickname, 2);
    int FIELD(level, 3);
    Optional<Avatar> FIELD(avatar, 4);
    int FIELD(score, 5);
    MatchResult FIELD(result, 6);
    Optional<ArenaParty> FIELD(party, 7);
};

// One of a room's two groups.
struct MatchGroupInfo {
    MESSAGE(MatchGroupInfo);
    std::vector<MatchUser> FIELD(users, 1);
};

// Two participants who are paired.
struct MatchVsInfo {
    MESSAGE(MatchVsInfo);
    Optional<MatchUser> FIELD(first, 1);
    Optional<MatchUser> FIELD(second, 2);
};

// One game of a league.
struct MatchRecordInfo {
    MESSAGE(MatchRecordInfo);
    int FIELD(order, 1);
    Optional<MatchUser> FIELD(first, 2);
    Optional<MatchUser> FIELD(second, 3);
};

// Characters in the order in which they attack.
struct MatchCharAttackOrder {
    MESSAGE(MatchCharAttackOrder);
    std::vector<int64_t> FIELD(char_ids, 1);
};

// Asks to join a room.
struct MatchJoinRoomRequest {
    MESSAGE(MatchJoinRoomRequest);
    Optional<MatchUser> FIELD(user, 1);
    Optional<Bytes> FIELD(token, 2, SECRET);
    int64_t FIELD(protocol_version, 3);
};

// The state of the room that was joined.
struct MatchJoinRoomResponse {
    // How far the room has come.
    NESTED_ENUM(MatchRoomStatus, FREE, REGWAIT, MATCHWAIT, READY, CHOOSED_CHAR_1, CHOOSED_CHAR_2, CHOOSED_CHAR_3,
                CHOOSED_ORDER, START, END);

    MESSAGE(MatchJoinRoomResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(total_player_cnt, 2);
    Optional<MatchGroupInfo> FIELD(a_group, 3);
    Optional<MatchGroupInfo> FIELD(b_group, 4);
    std::vector<MatchRecordInfo> FIELD(mach_records, 5);
    int64_t FIELD(match_order, 6);
    bool FIELD(continuable, 7);
    MatchRoomStatus FIELD(room_status, 8);
    int64_t FIELD(elapsed, 9);
    Optional<MatchUser> FIELD(ally, 10);
    Optional<MatchUser> FIELD(enemy, 11);
    int64_t FIELD(seed, 12);
};

// Someone has joined the room.
struct MatchJoinRoomNotify {
    MESSAGE(MatchJoinRoomNotify);
    int64_t FIELD(userid, 1);
};

// Someone has left the room.
struct MatchQuitRoomNotify {
    MESSAGE(MatchQuitRoomNotify);
    int64_t FIELD(userid, 1);
    Optional<MatchGroupInfo> FIELD(a_group, 2);
    Optional<MatchGroupInfo> FIELD(b_group, 3);
};

// Asks to start the league.
struct MatchStartLeagueRequest {
    MESSAGE(MatchStartLeagueRequest);
};

// Asks for the league's next match.
struct MatchNextMatchRequest {
    MESSAGE(MatchNextMatchRequest);
};

// The pairings of the next match.
struct MatchNextMatchNotify {
    MESSAGE(MatchNextMatchNotify);
    Optional<MatchGroupInfo> FIELD(a_group, 1);
    Optional<MatchGroupInfo> FIELD(b_group, 2);
    std::vector<MatchRecordInfo> FIELD(mach_records, 3);
    int64_t FIELD(match_order, 4);
    std::vector<MatchVsInfo> FIELD(vsinfo, 5);
};

// The league is over.
struct MatchEndLeagueNotify {
    MESSAGE(MatchEndLeagueNotify);
    Optional<MatchGroupInfo> FIELD(a_group, 1);
    Optional<MatchGroupInfo> FIELD(b_group, 2);
    std::vector<MatchRecordInfo> FIELD(mach_records, 3);
};

// The participant is ready.
struct MatchReadyGameRequest {
    MESSAGE(MatchReadyGameRequest);
};

// Both sides are ready.
struct MatchReadyGameNotify {
    MESSAGE(MatchReadyGameNotify);
    Optional<MatchUser> FIELD(enemy, 1);
};

// Chooses the participant's characters.
struct MatchChooseCharRequest {
    MESSAGE(MatchChooseCharRequest);
    Optional<ArenaParty> FIELD(party, 1);
};

// Chooses the characters of the other side.
struct MatchChooseCharOtherRequest {
    MESSAGE(MatchChooseCharOtherRequest);
    Optional<ArenaParty> FIELD(party, 1);
};

// Both sides, with their characters.
struct MatchChooseCharNotify {
    MESSAGE(MatchChooseCharNotify);
    Optional<MatchUser> FIELD(ally, 1);
    Optional<MatchUser> FIELD(enemy, 2);
};

// Chooses the participant's attack order.
struct MatchChooseOrderRequest {
    MESSAGE(MatchChooseOrderRequest);
    Optional<MatchCharAttackOrder> FIELD(order, 1);
};

// Chooses the attack order of the other side.
struct MatchChooseOrderOtherRequest {
    MESSAGE(MatchChooseOrderOtherRequest);
    Optional<ArenaParty> FIELD(party, 1);
};

// Both attack orders.
struct MatchChooseOrderNotify {
    MESSAGE(MatchChooseOrderNotify);
    std::string FIELD(first_id, 1);
    Optional<MatchCharAttackOrder> FIELD(first_order, 2);
    std::string FIELD(second_id, 3);
    Optional<MatchCharAttackOrder> FIELD(second_order, 4);
};

// The game starts.
struct MatchStartGameNotify {
    MESSAGE(MatchStartGameNotify);
    int64_t FIELD(seed, 1);
};

// Reports a finished game.
struct MatchEndGameRequest {
    MESSAGE(MatchEndGameRequest);
    std::string FIELD(first_id, 1);
    Optional<ArenaParty> FIELD(first_party, 2);
    std::string FIELD(second_id, 3);
    Optional<ArenaParty> FIELD(second_party, 4);
};

// The league after a game.
struct MatchEndGameNotify {
    MESSAGE(MatchEndGameNotify);
    Optional<MatchGroupInfo> FIELD(a_group, 1);
    Optional<MatchGroupInfo> FIELD(b_group, 2);
    std::vector<MatchRecordInfo> FIELD(mach_records, 3);
};

// Carries the message of operation N in field N + 1. Nothing checks that the two agree.
struct MatchEnvelope {
    // Which message the envelope carries.
    NESTED_ENUM(OpCode, OPCODE_NIL, JOIN_ROOM_REQUEST, JOIN_ROOM_RESPONSE, JOIN_ROOM_NOTIFY, QUIT_ROOM_NOTIFY,
                START_LEAGUE_REQUEST, NEXT_MATCH_REQUEST, NEXT_MATCH_NOTIFY, END_LEAGUE_NOTIFY, READY_GAME_REQUEST,
                READY_GAME_NOTIFY, CHOOSE_CHAR_REQUEST, CHOOSE_CHAR_OTHER_REQUEST, CHOOSE_CHAR_NOTIFY,
                CHOOSE_ORDER_REQUEST, CHOOSE_ORDER_OTHER_REQUEST, CHOOSE_ORDER_NOTIFY, START_GAME_NOTIFY,
                END_GAME_REQUEST, END_GAME_NOTIFY);

    MESSAGE(MatchEnvelope);
    OpCode FIELD(opcode, 1);
    Optional<MatchJoinRoomRequest> FIELD(join_room_req, 2);
    Optional<MatchJoinRoomResponse> FIELD(join_room_res, 3);
    Optional<MatchJoinRoomNotify> FIELD(join_room_noti, 4);
    Optional<MatchQuitRoomNotify> FIELD(quit_room_noti, 5);
    Optional<MatchStartLeagueRequest> FIELD(start_league_req, 6);
    Optional<MatchNextMatchRequest> FIELD(next_match_req, 7);
    Optional<MatchNextMatchNotify> FIELD(next_match_noti, 8);
    Optional<MatchEndLeagueNotify> FIELD(end_league_noti, 9);
    Optional<MatchReadyGameRequest> FIELD(ready_game_req, 10);
    Optional<MatchReadyGameNotify> FIELD(ready_game_noti, 11);
    Optional<MatchChooseCharRequest> FIELD(choose_char_req, 12);
    Optional<MatchChooseCharOtherRequest> FIELD(choose_char_other_req, 13);
    Optional<MatchChooseCharNotify> FIELD(choose_char_noti, 14);
    Optional<MatchChooseOrderRequest> FIELD(choose_order_req, 15);
    Optional<MatchChooseOrderOtherRequest> FIELD(choose_order_other_req, 16);
    Optional<MatchChooseOrderNotify> FIELD(choose_order_noti, 17);
    Optional<MatchStartGameNotify> FIELD(start_game_noti, 18);
    Optional<MatchEndGameRequest> FIELD(end_game_req, 19);
    Optional<MatchEndGameNotify> FIELD(end_game_noti, 20);
};

}  // namespace protos
