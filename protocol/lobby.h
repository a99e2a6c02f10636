// The lobby exchange, which brings the client the whole state of the player.

#pragma once

#include "protocol/common.h"
#include "protocol/dungeon.h"
#include "protocol/event_ids.h"
#include "protocol/gacha.h"
#include "protocol/guild_records.h"
#include "protocol/party.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// The player's public profile and the account's progress.
struct UserProfile {
    MESSAGE(UserProfile);
    std::string FIELD(nickname, 1);
    Optional<Avatar> FIELD(avatar, 2);
    int FIELD(level, 5);
    int64_t FIELD(exp, 6);
    int FIELD(more_dgacha_char, 8);
    int FIELD(more_dgacha_arti, 9);
    Optional<Timestamp> FIELD(register_at, 10);
    int FIELD(more_char, 11);  // expansions of the roster bought
    int FIELD(more_rune, 12);  // expansions of the rune inventory bought
};

// The player's currencies.
struct Wallet {
    MESSAGE(Wallet);
    int64_t FIELD(gold, 1);
    int FIELD(diamond, 2);
    int FIELD(mileage, 3);
    int FIELD(pchar, 4);  // character stones
    int FIELD(soloraid, 5);
    int FIELD(arena, 6);
    int FIELD(rune, 7);
    int FIELD(tournament, 8);
    int FIELD(crusade, 9);
    int FIELD(arti, 10);
    int FIELD(gchar, 11);  // what character summons cost
    int FIELD(guild, 12);
    int FIELD(arenaskin, 13);
};

// How much mail is waiting in each box.
struct News {
    MESSAGE(News);
    int FIELD(normal, 1);
    int FIELD(permanent, 2);
};

// The windows of doubled rewards; absent where there is none.
struct HotTimeEvents {
    MESSAGE(HotTimeEvents);
    Optional<Period> FIELD(DoubleCrusadePoint, 1);
    Optional<Period> FIELD(DoubleArenaPoint, 2);
    Optional<Period> FIELD(DoubleRuneDrop, 3);
    Optional<Period> FIELD(DoubleExp, 4);
    Optional<Period> FIELD(DoubleSoloRaidBuff, 5);
};

// Asks for the player's state.
struct LobbyRequest {
    // Language and time zone, for the publisher.
    struct ForVale {
        MESSAGE(ForVale);
        std::string FIELD(lang_culture, 1);
        std::string FIELD(timezone_id, 2);
        int FIELD(timezone_offsetsec, 3);
    };

    MESSAGE(LobbyRequest);
    POSTED_TO("api/lobby", LobbyResponse);
    int64_t FIELD(inven_rev, 1);                   // the revision that the client holds
    bool FIELD(quick, 2);                          // only the clock, the mail, the guild and the hot times are wanted
    Optional<ArenaParty> FIELD(defense_party, 3);  // when it has changed
    Optional<ForVale> FIELD(for_vale, 4);
};

// The reply: the player's state.
struct LobbyResponse {
    // How often one kind of character was gained.
    struct CharGains {
        MESSAGE(CharGains);
        int FIELD(no, 1);
        int FIELD(gains, 2);
    };

    // The state of an attendance board.
    struct Attendance {
        MESSAGE(Attendance);
        Optional<Timestamp> FIELD(last, 1);
        int FIELD(nth, 2);
        int FIELD(total, 3);
    };

    // The state of the returning player's board.
    struct Comeback {
        MESSAGE(Comeback);
        Optional<Timestamp> FIELD(last, 1);
        int FIELD(nth, 2);
    };

    // The skins owned, and those worn.
    struct Skin {
        // The skin that one kind of character wears.
        struct Selected {
            MESSAGE(Selected);
            int FIELD(char_no, 1);
            int FIELD(skin_id, 2);
        };

        MESSAGE(Skin);
        std::vector<int> FIELD(skins, 1);
        std::vector<Selected> FIELD(selected, 2);
    };

    // A daily quest; a counter from an earlier game day stands for 0.
    struct DailyQuest {
        MESSAGE(DailyQuest);
        int FIELD(id, 1);
        Optional<DailyOccur> FIELD(counter, 2);
        bool FIELD(collected, 3);
    };

    // A weekly quest; a counter from an earlier week stands for 0.
    struct WeeklyQuest {
        MESSAGE(WeeklyQuest);
        int FIELD(id, 1);
        Optional<DailyOccur> FIELD(counter, 2);
        bool FIELD(collected, 3);
    };

    // The chain of main quests that count one deed.
    struct MainQuest {
        MESSAGE(MainQuest);
        QuestEventID FIELD(event_, 1);
        int64_t FIELD(counter, 2);
        int FIELD(collected_until, 3);  // the last quest whose reward was taken, 0 for none
    };

    // How far the guide quests are collected.
    struct GuideQuest {
        MESSAGE(GuideQuest);
        int FIELD(collected_until, 1);
    };

    // All quest boards.
    struct Quest {
        MESSAGE(Quest);
        std::vector<DailyQuest> FIELD(daily, 1);
        std::vector<MainQuest> FIELD(main, 2);
        int FIELD(quest_point, 3);
        int FIELD(quest_point_collected, 4);
        std::vector<WeeklyQuest> FIELD(weekly, 5);
        Optional<GuideQuest> FIELD(guide, 6);
    };

    // How far the story stages are reached.
    struct DungeonLast {
        MESSAGE(DungeonLast);
        int FIELD(normal_stage_id, 1);
    };

    // One of the four expedition slots.
    struct Explore {
        MESSAGE(Explore);
        int FIELD(party_id, 1);    // 1 to 4
        int FIELD(explore_id, 2);  // 0 while the slot is free
        Optional<Timestamp> FIELD(start_at, 3);
        Optional<Timestamp> FIELD(finish_at, 4);
        std::vector<int64_t> FIELD(member, 5);
        bool FIELD(buff_gold, 6);
        bool FIELD(buff_stamina, 7);
    };

    // The tutorial save points passed.
    struct Tutorial {
        MESSAGE(Tutorial);
        Optional<Bytes> FIELD(flags, 1);  // read with HasSavePoint
    };

    // The story save points passed.
    struct Story {
        MESSAGE(Story);
        Optional<Bytes> FIELD(flags, 2);  // read with HasSavePoint
    };

    // The events that are scheduled.
    struct Events {
        MESSAGE(Events);
        std::vector<int> FIELD(scheduled, 1);
    };

    // The readings of the tickets.
    struct Ticket {
        MESSAGE(Ticket);
        Optional<Stamina> FIELD(arena_ticket, 1);
        Optional<Stamina> FIELD(raid_ticket, 2);
    };

    // The level-up packages that the player holds.
    struct LevelupPackage {
        // How far one package is collected.
        struct Rewarded {
            MESSAGE(Rewarded);
            std::string FIELD(product_id, 1);
            int FIELD(last_reward, 2);
        };

        MESSAGE(LevelupPackage);
        std::vector<Rewarded> FIELD(rewarded, 2);
    };

    // The player's guild and its quests.
    struct Guild {
        MESSAGE(Guild);
        Optional<JoinedGuild> FIELD(joined, 1);
        bool FIELD(reddot_joinlist, 2);  // applications are waiting
        Optional<Timestamp> FIELD(last_attendance, 3);
        std::vector<GuildQuestInfo> FIELD(quests, 4);
    };

    // The state of one pact.
    struct Pact {
        MESSAGE(Pact);
        int FIELD(id, 1);
        bool FIELD(rewarded, 2);  // its character has been summoned
        std::vector<int> FIELD(completed_terms, 3);
    };

    // The last time of one limited shop.
    struct Limshop {
        MESSAGE(Limshop);
        int FIELD(id, 1);
        Optional<Timestamp> FIELD(last, 2);
    };

    // Today's raid entries, and whether a reward is waiting.
    struct SoloRaid {
        MESSAGE(SoloRaid);
        Optional<DailyOccur> FIELD(enter, 1);
        bool FIELD(reward_collectable, 2);
    };

    MESSAGE(LobbyResponse);
    ResultCode FIELD(result, 1);
    Optional<UserProfile> FIELD(profile, 2);
    Optional<Wallet> FIELD(wallet, 3);
    Optional<Stamina> FIELD(stamina, 4);
    Optional<News> FIELD(news, 5);
    Optional<Timestamp> FIELD(now, 6);
    std::vector<Item> FIELD(inventory, 7);
    int64_t FIELD(inven_rev, 8);  // items, characters, runes, owned skins and defence party count when it is new
    std::vector<Character> FIELD(characters, 9);
    std::vector<CharGains> FIELD(chargains, 11);
    Optional<Attendance> FIELD(attendance, 12);
    Optional<Comeback> FIELD(comeback, 13);  // present for a returning player
    Optional<Skin> FIELD(skin, 14);
    Optional<Quest> FIELD(quest, 15);
    Optional<DungeonLast> FIELD(dungeon_last, 16);
    std::vector<Rune> FIELD(runes, 17);
    std::vector<Explore> FIELD(explore, 18);
    Optional<Tutorial> FIELD(tutorial, 19);
    Optional<HotTimeEvents> FIELD(hot_time, 20);
    Optional<Story> FIELD(story, 21);
    Optional<Events> FIELD(events, 22);
    Optional<ArenaParty> FIELD(defense_party, 23);
    Optional<Ticket> FIELD(tickets, 24);
    Optional<LevelupPackage> FIELD(levelup_package, 25);
    Optional<JoinedGuild> FIELD(guild, 26);  // superseded by `guild2`
    Optional<Attendance> FIELD(attendance_event, 27);
    int FIELD(free_renick, 28);  // free changes of the nickname left
    std::vector<GachaPreviewInfo> FIELD(gacha_preview_infos, 29);
    std::vector<GachaNormalInfo> FIELD(gacha_normal_infos, 30);
    Optional<Guild> FIELD(guild2, 31);
    std::vector<DungeonQuestInfo> FIELD(dungeon_quest, 32);
    std::vector<Pact> FIELD(pacts, 33);
    std::vector<Limshop> FIELD(limshops, 34);
    Optional<SoloRaid> FIELD(soloraid, 35);
    std::vector<DungeonPoint> FIELD(dungeon_points, 36);
    bool FIELD(crusade_entered, 37);
    bool FIELD(crusade_cleared, 38);
    std::vector<DungeonInfoResponse::Chapter> FIELD(dungeon_normal_chapters, 39);
};

}  // namespace protos
