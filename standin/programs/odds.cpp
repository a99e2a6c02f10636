// thornwake-odds: the table by which the story's difficulty is tuned. It tells how many of 100 players win a stage when
// they first come to it. Each has the gifts of the game and other luck with the free summons, and uses Auto-Fill.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>
#include <random>

#include "base/files.h"
#include "base/text.h"
#include "battle/engine/battle_caster.h"
#include "battle/skills/all_skills.h"
#include "data/local_game_data.h"
#include "platform/loop/loop.h"
#include "standin/game/summon_pool.h"
#include "state/characters/char_stats.h"
#include "state/global_app.h"
#include "state/party/auto_party.h"
#include "state/party/stage_enemy.h"
#include "state/present.h"

using namespace BattleEngine;
using GameData::ClassType;

namespace {

// With 100 players, a count of wins is also a percentage.
constexpr int PLAYERS = 100;
constexpr int STORY[] = {1, 2, 101, 102};

// After how many stages the free summons come, and how many join in each; the odds of a drop.
constexpr int FREE_SUMMONS_AFTER[] = {3, 10, 20};
constexpr int FREE_SUMMONS = 10;
// One drop in so many is taken: the next number of the player's luck must divide by 10 without
// rest.
constexpr int CHARACTER_ODDS = 10;
// After how many stages which steps of the guide are done.
constexpr std::pair<int, int> GUIDE_STEPS[] = {{5, 1}, {5, 2}, {20, 4}};

// How the players of one column of the table play.
struct Habits {
    const char* name;
    int members = PartyInfo::SIZE;
    // Battles give experience to everybody; potions only give theirs to those who visit Level Up.
    bool levels_up = false;
    bool wears_gear = false;
    // The class whose skills go first in each try; NONE plays automatically.
    std::vector<ClassType> tries = {ClassType::NONE};
};
// Each entry is a column of the table, and its players go through the story apart from those of
// the others.
const Habits PARTIES[] = {
    {.name = "four", .members = 4},
    {.name = "unraised"},
    {.name = "raised", .levels_up = true},
    {.name = "geared", .levels_up = true, .wears_gear = true},
    {.name = "by hand",
     .levels_up = true,
     .wears_gear = true,
     .tries = {ClassType::TANKER, ClassType::SUPPORTER, ClassType::DEALER}},
};
// So many have raised a weapon and an armour of their own to this level.
constexpr int GEARED = 3;
constexpr int GEAR_LEVEL = 5;

using Stage = GameData::JoChapterStageRow;

// The seed fixes both the player's own luck and the course of the battles, so a run can be
// repeated. It must stay declared before `luck`, which is initialized from it.
struct Player {
    int seed;
    std::mt19937 luck{static_cast<unsigned>(seed)};
    // The experience of each companion, by character. Wren and Odile are there from the start.
    std::map<int, int> company = {{1, 0}, {7, 0}};
};

// Adds a companion with no experience. Items other than normal characters are passed over, and a
// character who is there already keeps the experience gained so far.
void Take(Player& player, const ItemInfo& item) {
    const int id = Text::Parse<int>(item.m_id).value_or(0);
    const auto* row = item.m_category == GameData::ItemCategory::CHAR ? Tables().GetCharAllyData(id) : nullptr;
    if (row && row->char_type == GameData::CharType::NORMAL) player.company.try_emplace(id);
}

// Draws from the gift pool for a throwaway account, which is told of the player's present company
// through its gains. Of what is drawn, only the characters that Take accepts are kept.
void Summon(Player& player) {
    StandIn::Account account;
    for (const auto& [id, exp] : player.company) account.gains[id] = 1;
    StandIn::Call call(account, Tables(), 0, player.luck);
    const StandIn::SummonPool pool(call, GameData::ItemCategory::CHAR,
                                   &GameData::JoCharAllyMasterRow::m_b_preview_free_check, {},
                                   StandIn::SummonPool::Kind::GIFT);
    for (const std::string& rcode : pool.Draw(call, FREE_SUMMONS)) Take(player, {rcode, 1});
}

// Called before a stage is played, with the number of stages cleared so far. The numbers are
// compared for equality, so each gift comes once as long as `cleared` grows by one at a time. At 5
// cleared stages, steps 1 and 2 both give their reward.
void TakeGifts(Player& player, int cleared) {
    if (std::ranges::count(FREE_SUMMONS_AFTER, cleared) > 0) Summon(player);
    for (const auto& [stages, step] : GUIDE_STEPS) {
        if (stages == cleared) Take(player, Tables().GetQuestGuideReward(step)->m_main_reward);
    }
}

// The level is at least 1 and at most what the character's stars allow; experience beyond that is
// still counted but raises nothing.
int LevelOf(int id, int exp) {
    const auto& row = *Tables().GetCharAllyData(id);
    return std::clamp(Tables().FindIndexInCharAccumExp(exp, row.rarity), 1,
                      Tables().GetCharMaxLvRow(row.star).char_max_lv);
}

// A reward of 3 potions worth 100 each gives 300; one that is no potion gives 0.
int PotionExp(const ItemInfo& reward) {
    const auto* potion = Tables().GetExpPotionRow(reward.m_rcode);
    return potion ? potion->m_n_exp_profit * reward.m_n_quantity : 0;
}

// Ties a weapon and an armour to the character by its id. The stats are set last, so that they are
// worked out with the gear in place.
void GiveGear(CharInfo& character) {
    for (Own::Artifact* gear : {&character.m_weapon, &character.m_armor}) {
        gear->m_n_level = GEAR_LEVEL;
        gear->m_l_slots[0] = character.m_n_db_id;
        gear->m_n_match_count = 1;
    }
    SetCharStatData(character);
}

// Builds the party afresh from the player's experience. The classes in the stage's limit are shut
// out, and the rest are ranked by battle score before seats are chosen.
PartyInfo MakeParty(const Player& player, const Stage& stage, const Habits& habits) {
    std::vector<CharRef> candidates;
    for (const auto& [id, exp] : player.company) {
        const CharRef member = MakeCharInfo(id, LevelOf(id, exp), id);
        if (!HasAny(stage.m_class_limit, member->m_class_type)) candidates.push_back(member);
    }
    // The company is ordered by id and the sort is stable, so equal scores stay in order of id and
    // a run gives the same party again.
    std::ranges::stable_sort(candidates, std::greater(), [](const CharRef& one) { return one->m_n_battle_score; });
    if (habits.wears_gear) {
        // The three strongest get the gear. This happens after the sort, so the gear changes their
        // stats but not their place among the candidates.
        for (int i = 0; i < GEARED && i < std::ssize(candidates); ++i) GiveGear(*candidates[i]);
    }
    PartyInfo party;
    // A limit of 0 means that the stage sets none. With a limit of 3, a party of four has three
    // members.
    const int room = stage.m_n_party_limit > 0 ? stage.m_n_party_limit : PartyInfo::SIZE;
    SeatParty(party, ChooseSeats(candidates), std::min(habits.members, room), stage.m_xy_limit);
    return party;
}

// Pays for the stage whether or not it was won. Only the members of the party gain experience, and
// they each get the full amount of the stage.
void Reward(Player& player, const PartyInfo& party, const Stage& stage, const Habits& habits) {
    int exp = stage.m_n_char_exp + stage.m_n_first_clear_char_exp;
    // Potions are shared out evenly, without the remainder: 1000 points among 5 members give 200
    // to each. The party must have a member.
    if (habits.levels_up) exp += PotionExp(stage.m_first_clear_reward) / party.GetPartyCharCount();
    for (const CharRef& member : party.Members()) player.company[member->m_n_db_id] += exp;
    Take(player, stage.m_first_clear_reward);
    for (const std::string& drop : stage.m_arr_drop_rewards) {
        if (player.luck() % CHARACTER_ODDS == 0) Take(player, {drop, 1});
    }
}

// Orders the skills of one class before all others.
void OrderSkill(BattleCaster& caster, ClassType first) {
    // Takes the first ready skill of the wanted class or, if there is none, the first ready skill
    // of any class. When the mana doesn't suffice for it, nothing is ordered: the mana is saved up
    // instead of going to a cheaper skill further on.
    const BeASkillBase* next = nullptr;
    for (const BeASkillBase* skill : caster.m_l_ally_active_skills()) {
        if (skill->m_src->isCompletelyDead() || skill->inCoolTime || skill->m_b_is_reserved) continue;
        const bool is_first = Tables().GetCharAllyData(skill->m_src->m_n_db_id)->class_type == first;
        if (!next || is_first) next = skill;
        if (is_first) break;
    }
    if (next && next->IsManaEnough()) caster.ReserveActiveSkill(BE_CHAR_SIDE::ALLY, next->m_n_inst_id);
}

// Plays one battle to its end. The caster is used again for the next battle, so the automatic mode
// is set anew each time, and the result is read before Close.
bool IsWon(BattleCaster& caster, const BattleOpenParam& battle, ClassType first) {
    caster.m_b_is_auto_battle() = first == ClassType::NONE;
    caster.Open(battle);
    while (caster.m_be_phase() != BE_PHASE::FINISH) {
        if (first != ClassType::NONE) OrderSkill(caster, first);
        caster.TokenOver();
    }
    const BATTLE_RESULT result = caster.m_result();
    caster.Close();
    return result == BATTLE_RESULT::WIN;
}

// Whoever loses is taken to win after a few tries, and goes on.
int Wins(std::vector<Player>& players, const Stage& stage, const Habits& habits) {
    // What is set here holds for all players; the loop below only changes the allies and the seed.
    BattleOpenParam battle;
    battle.game_data = &Tables();
    battle.l_enemies_param = Share(EnemyPartyOfStage(stage.m_n_id).GetPartyBCharOpemParams());
    battle.stage_db_id = stage.m_n_id;
    battle.firstTurn = FirstTurn::ENEMY;
    battle.battle_type = BATTLE_TYPE::NORMAL_DUNGEON;

    BattleCaster caster(AllSkills());
    int wins = 0;
    for (Player& player : players) {
        PartyInfo party = MakeParty(player, stage, habits);
        battle.l_allies_param = Share(party.GetPartyBCharOpemParams());
        battle.randomSeed = player.seed;
        // Stops at the first try that wins. The tries of one player share party and seed and
        // differ only in the class whose skills go first.
        wins += std::ranges::any_of(habits.tries, [&](ClassType first) { return IsWon(caster, battle, first); });
        Reward(player, party, stage, habits);
    }
    return wins;
}

// Prints a row for each stage and a column for each party. The players carry their company and
// experience from one stage to the next, so the stages must be played in the order of the story.
void PrintTable() {
    std::vector<Player> players;
    for (int seed = 1; seed <= PLAYERS; ++seed) players.push_back({seed});
    // Copied before anything is drawn, so that all columns start with the same players and the
    // same luck.
    std::vector<std::vector<Player>> all(std::size(PARTIES), players);
    std::printf("      ");
    for (const Habits& habits : PARTIES) std::printf(" %9s", habits.name);
    int cleared = 0;
    for (const int chapter : STORY) {
        int number = 0;
        for (const int id : Tables().GetChapterMasterData(chapter)->m_l_stage_ids) {
            std::printf("\n%3d-%-2d", chapter, ++number);
            for (size_t i = 0; i < all.size(); ++i) {
                // Gifts come before the battle, so that new companions can already fight in this
                // stage.
                for (Player& player : all[i]) TakeGifts(player, cleared);
                std::printf(" %9d", Wins(all[i], *Tables().GetChapterStageData(id), PARTIES[i]));
                // A cell can take long to work out, and without a line's end it might stay in the
                // buffer until much later.
                std::fflush(stdout);
            }
            // Counts on through all chapters, unlike `number`, which starts again in each.
            ++cleared;
        }
    }
    std::printf("\n");
}

}  // namespace

// The tables are read from a path relative to the program itself, so the working directory doesn't
// matter. They must be in place before PrintTable, which looks up everything in them.
int main() {
    if (!Loop::Open({.headless = true, .data_folder = {}, .builtin_folder = {}})) return EXIT_FAILURE;
    const auto app = Node::Create("Odds")->Add<GlobalApp>();
    app->Open();
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    app->ReplaceTables(
        GameData::LocalGameData::FromAsset(*Files::Read(folder / "../generated/dat_game.bytes")).value());
    PrintTable();
    Loop::Close();
}
