/*
 * Builds the arena's fixed rivals from a table of nicknames, scores, levels and character numbers.
 * Rivals goes through the table in order and has Member work out the stats of each character from
 * the game's own tables, so a party agrees with the data in use. Nothing is kept between calls:
 * callers get a fresh list that they may sort, cut or change. The bot is made apart and has no
 * party at all.
 */
#include "standin/game/arena_rivals.h"

#include <algorithm>

#include "base/numbers.h"

namespace StandIn {
namespace {

constexpr int64_t FIRST_USER_ID = 9001;
constexpr int WHOLE = 10000;
constexpr int ROWS = 3;
constexpr int FRONT_COLUMN = 4;
constexpr int LEVELS_PER_STAR = 10;

struct Rival {
    const char* nickname;
    int score;
    // Its own, which its characters share as far as their stars let them.
    int level;
    // From the front to the back, which is also their order. The first is the avatar.
    std::vector<int> party;
    bool has_guild = false;
    // Its first member wears a set of four and a set of two.
    bool has_runes = false;
};

// Must stay sorted by falling score: ranks are derived from the position, and the first entries
// count as the best.
const std::vector<Rival> RIVALS = {
    {"Nightjar", 2140, 50, {19, 12, 34, 20, 22, 25, 14}, true, true},
    {"Foxglove", 1985, 42, {12, 9, 19, 1, 28, 25, 17}},
    {"Old Rowan", 1830, 36, {3, 12, 20, 19, 39, 37, 25}, true},
    {"Marigold", 1720, 30, {25, 9, 3, 1, 20, 22}},
    {"Teasel", 1610, 26, {20, 3, 1, 22, 31, 37}},
    {"Whin", 1505, 22, {22, 7, 12, 39, 25}},
    {"Bittern", 1440, 18, {37, 3, 1, 20, 39}, true},
    {"Sloe", 1370, 15, {1, 7, 20, 39, 17}},
    {"Campion", 1300, 12, {7, 3, 39, 37}},
    {"Dunnock", 1245, 10, {20, 7, 1, 17}, false, true},
    {"Yarrow", 1190, 8, {17, 7, 5}},
    {"Burdock", 1150, 5, {39, 7, 17}},
};

// The first four are of one sign.
std::vector<Rune> WornRunes() {
    using enum Rune::Stat;
    return {{.no = 13, .sock = 1, .stat = AP_PER, .awaken = 3, .enchant = 6, .potential = "SA"},
            {.no = 13, .sock = 2, .stat = CRI_PER, .awaken = 6, .enchant = 9, .potential = "ABC"},
            {.no = 12, .sock = 3, .stat = AP_PER, .enchant = 3, .potential = "B"},
            {.no = 11, .sock = 4, .stat = HP_PER},
            {.no = 23, .sock = 5, .stat = HP_PER, .awaken = 2, .enchant = 4, .potential = "A"},
            {.no = 22, .sock = 6, .stat = HP_PER, .enchant = 1}};
}

// Makes the 25 stats in the order that Checked and UseAmong rely on, with the character's number
// first. Runes do not raise attack or health here; they show in the worn list and the set's two
// entries.
ArenaParty::Character Member(const GameData::LocalGameData& tables, const Rival& rival, int order) {
    const auto& row = Require(tables.GetCharAllyData(rival.party[order]));
    // Unique within one party only; other rivals' characters have the same ids.
    ArenaParty::Character member{.char_id = order + 1};
    const GameData::JoRuneSetRow* set = nullptr;
    if (rival.has_runes && order == 0) {
        member.runes = WornRunes();
        set = tables.GetRuneSetInfo(Require(tables.GetRuneInfo(member.runes.front().no)).rune_category);
    }

    // One star more for every ten levels: level 8 gives 1 star, 26 gives 3 and 50 gives 6. The
    // level is then held to what that star allows.
    const int star = 1 + rival.level / LEVELS_PER_STAR;
    const int level = std::min(rival.level, tables.GetCharMaxLvRow(star).char_max_lv);
    const int attack = row.GetAtk(level, star, tables.ConstData());
    const int health = row.GetHp(level, star, tables.ConstData());
    // Fractions become whole ten-thousandths, so 0.05 turns into 500.
    const int cri = Truncate(row.cri * WHOLE);
    const int cri_dmg = Truncate(row.cri_dmg * WHOLE);
    const int power =
        tables.CharBattleScore({.ap = attack, .hp = health, .dp = row.dp, .cri = cri, .cri_dmg = cri_dmg});
    const auto append = [&](std::initializer_list<int> stats) { member.stats.insert(member.stats.end(), stats); };
    // Fills columns of three from the front: the first three stand in column 4 in rows 1, 2 and 0,
    // the next three in column 3, a seventh in column 2.
    append({row.id, FRONT_COLUMN - order / ROWS, (order + 1) % ROWS, level, star});
    append({0, 0, 0, 0, 0, order});  // neither awakened nor fused
    append({attack, health, row.dp, cri, cri_dmg, 0, 0, 0, 0});
    append({set ? set->set_2_skill_id : 0, 0, power, row.first_attack_point});
    append({NumberOf(set ? set->category : GameData::RuneCategory::NONE)});
    return member;
}

}  // namespace

std::vector<ArenaUser> Rivals(const GameData::LocalGameData& tables) {
    std::vector<ArenaUser> users;
    for (const Rival& rival : RIVALS) {
        ArenaUser user{.score = rival.score, .nickname = rival.nickname, .level = rival.level};
        // The list's size before the new entry is added, so the ids run from 9001 to 9012 in the
        // order of the table.
        user.user_id = FIRST_USER_ID + std::ssize(users);
        Made(user.avatar).char_no = rival.party.front();
        for (int order = 0; order < std::ssize(rival.party); ++order)
            Made(user.party).characters.push_back(Member(tables, rival, order));
        if (rival.has_guild)
            Made(user.joined_guild) = {.guild_id = 900, .guild_name = "Night Watch", .guild_icon = 2, .guild_level = 4};
        users.push_back(std::move(user));
    }
    return users;
}

ArenaUser Bot() {
    return {.nickname = "Scarecrow", .bot_id = 1};
}

}  // namespace StandIn
