// The modes beside the chapters: crusade, explore, solo raid and arena.
#pragma once

#include <string>
#include <vector>

#include "data/npoint.h"
#include "data/table.h"

namespace GameData {

// One row for each step of a crusade.
struct JoCrusadeRow {
    RECORD(JoCrusadeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(n_step_id, KEY, Column("step_id"));
    BalanceInfo FIELD(balance, Column("difficulty_balance_step"));
};
using JoCrusade = Table<JoCrusadeRow>;

ENUM(CrusadeEnemyType, FIEND_USER_EASY, FIEND_USER_NORMAL, FIEND_USER_HARD, FIEND_NORMAL);

struct JoCrusadeEnemyRow {
    RECORD(JoCrusadeEnemyRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    CrusadeEnemyType FIELD(enemy_type, Column("enemy_type"));
    BalanceInfo FIELD(balance, Column("balance"));
    int FIELD(watch_point, Column("get_watch_point"));
    std::string FIELD(stage_prf_name, Column("stage_prf_name"));
    int FIELD(cru_point, Column("get_cru_point"));
};
using JoCrusadeEnemy = Table<JoCrusadeEnemyRow>;

ENUM(Terms, RARITY, CLASS, STAR);

// A condition on an exploring party: so many of its members have this rarity, class or star.
struct TermsInfo {
    RECORD(TermsInfo);

    Terms FIELD(m_terms);
    int FIELD(m_n_datail);  // the number of the Rarity, of the ClassType, or of stars
    int FIELD(m_n_party_count);
};

// One expedition.
struct ExploreInfo {
    RECORD(ExploreInfo);

    void Complete(const Cells& cells);

    // "2h30m" as seconds.
    static int Duration(std::string_view text);

    int FIELD(m_n_id, KEY, Column("id"));
    int FIELD(m_n_open_lv, Column("open_list_lv"));
    int FIELD(m_n_explore_time, Column("explore_time", Duration));
    int FIELD(m_n_get_gold, Column("get_gold", FirstInt));
    int FIELD(m_n_get_exp, Column("get_exp", FirstInt));
    ItemInfo FIELD(m_drop_reward, Column("success_normal:ITEM_INFO", FirstItemIfAny));
    std::vector<TermsInfo> FIELD(m_l_terms);  // in the order of Terms
};

struct JoExploreRow {
    RECORD(JoExploreRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    int FIELD(m_n_explore_area_id, KEY, Column("explore_area"));
    std::vector<ExploreInfo> FIELD(m_l_explore, KEY, Column("explore_list"));
};
using JoExplore = Table<JoExploreRow>;

// The reward tiers of the solo raid and of the arena.
ENUM(TierType, CHAMPION, CHALLENGER, MASTER, DIAMOND, PLATINUM, GOLD, SILVER, BRONZE, BEGINNER);

// The two halves of "GOLD_3". "CHAMPION" has the level 0.
TierType TierName(std::string_view text);
int TierLevel(std::string_view text);

// A tier of the solo raid. Ranks are one rank or a first and a last; boss levels are a lowest and a highest.
struct JoSoloRaidRewardRow {
    RECORD(JoSoloRaidRewardRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    int FIELD(m_n_id, Column("id"));
    std::vector<int> FIELD(m_ranks, Column("rank"));
    std::vector<int> FIELD(m_entrance_boss_lvs, Column("boss_lv"));
    TierType FIELD(m_tier, Column("tier", TierName));
    int FIELD(m_n_tier_level, Column("tier", TierLevel));
};
using JoSoloRaidReward = Table<JoSoloRaidRewardRow>;

// The month in which a boss reigns. Its dates are Unix times in 1970; readers move them into the present year.
struct JoSoloRaidRotationRow {
    RECORD(JoSoloRaidRotationRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    void Complete(const Cells& cells);

    int FIELD(m_n_id, KEY, Column("id"));
    int64_t FIELD(m_n_start_date);
    int64_t FIELD(m_n_end_date);
    int FIELD(m_n_boss_id, Column("boss_id"));
};
using JoSoloRaidRotation = Table<JoSoloRaidRotationRow>;

// How a boss fights. Unlike all other points in the tables, these are already on the enemies' side.
struct JoSoloRaidSeasonRow {
    RECORD(JoSoloRaidSeasonRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    void Complete(const Cells& cells);

    int FIELD(m_n_boss_id, KEY, Column("boss_id"));
    std::vector<NPoint> FIELD(m_l_hit_aoe);
    NPoint FIELD(m_boss_pos);
    int FIELD(m_n_normal_aoe_id, Column("aoe_enemy_id:AOE", StrictInt));
    std::vector<int> FIELD(m_active_skill_ids, Numbered("active_skill_{0}", 4, StrictInt));
    std::vector<int> FIELD(m_active_aoe_ids, Numbered("aoe_active_{0}:AOE", 4, StrictInt));
    std::vector<int> FIELD(m_passive_skill_ids, Numbered("passive_skill_{0}", 6));
    std::vector<int> FIELD(m_passive_req_lvs, Numbered("passive_skill_{0}_req_lv", 6));
    int FIELD(m_n_char_prf_motion_id, Column("char_prf_motion_id:CHAR_PRF_MOTION"));
    std::string FIELD(m_stage_prf_name, Column("stage_prf_name"));
};
using JoSoloRaidSeason = Table<JoSoloRaidSeasonRow>;

// A boss at one level.
struct JoSoloRaidBossStatRow {
    RECORD(JoSoloRaidBossStatRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    // An item list of exactly one item.
    static ItemInfo OnlyItem(std::string_view text);

    int FIELD(m_n_id, Column("id"));
    int FIELD(m_n_boss_id, KEY, Column("boss_id"));
    int FIELD(m_n_boss_level, Column("boss_lv"));
    int FIELD(m_n_ap, Column("ap", StrictInt));
    int FIELD(m_n_hp, Column("hp", StrictInt));
    int FIELD(m_n_dp, Column("dp"));
    float FIELD(m_f_cri, Column("cri", GetProbFromString));
    float FIELD(m_f_cri_dmg, Column("cri_dmg", GetProbFromString));
    ItemInfo FIELD(m_clear_reward, Column("clear_reward", IfEmpty(ItemInfo(), OnlyItem)));
};
using JoSoloRaidBossStat = Table<JoSoloRaidBossStatRow>;

// A tier of the arena; the tier above has the next lower id. It has either ranks (one, or a first and a last) or
// scores (a lowest and a highest).
struct JoArenaRewardRow {
    RECORD(JoArenaRewardRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    int FIELD(id, KEY, Column("id"));
    std::vector<int> FIELD(ranks, Column("rank"));
    std::vector<int> FIELD(scores, Column("score"));
    TierType FIELD(tier, Column("tier", TierName));
    int FIELD(n_score_atk_win, Column("attack_win"));
    int FIELD(n_score_atk_lose, Column("attack_lose"));
    int FIELD(n_tier_level, Column("tier", TierLevel));
    std::vector<ItemInfo> FIELD(weekly_reward, Column("weekly_reward", Required));
    ItemInfo FIELD(m_reward, Column("item_reward", GetItemInfoFromString));
};
using JoArenaReward = Table<JoArenaRewardRow>;

struct JoArenaBotRow {
    RECORD(JoArenaBotRow);

    int FIELD(id, KEY);
    int FIELD(avatar_char_no);
    std::vector<int> FIELD(char_no);  // by slot of the formation
    int FIELD(formation_id);
};

// No sheet fills it: it is made with the one opponent whom the server can name in place of a player.
struct JoArenaBot : Table<JoArenaBotRow> {
    RECORD(JoArenaBot, Table<JoArenaBotRow>);

    JoArenaBot();
};

}  // namespace GameData
