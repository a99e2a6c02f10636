// The one record of global constants. Its sheet has a name and a value in each row, so here a "column" is a name.
#pragma once

#include <string>
#include <vector>

#include "data/sprite_type.h"
#include "data/table.h"

namespace GameData {

// A missing name stops the load; only the atlas counts may be left out.
struct JoConstDataRow {
    // A field without a Column is not read from the sheet by name. Complete fills the ticket
    // limits and the atlas counts among these.
    RECORD(JoConstDataRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::NameAndCells};

    // The columns must have been read before this runs, since it copies max_item and rewrites
    // limit_shop_time in place. It appends to arr_max_atlas_count, so a second run on the same
    // record would double that list.
    void Complete(const Cells& cells);

    float FIELD(formula_dp_const, Column("DP_CONST", StrictFloat));
    float FIELD(formula_bp_const, Column("BP_CONST", StrictFloat));
    float FIELD(formula_dmg_const, Column("DMG_CONST", StrictFloat));
    float FIELD(formula_cri_dmg_const, Column("CRI_DMG_CONST", StrictFloat));
    float FIELD(formula_dodge_dec_const, Column("DODGE_DEC_CONST", StrictFloat));
    int FIELD(battle_buff_round, Column("BATTLE_BUFF_ROUND", StrictInt));
    // Numbered gathers rows whose names differ only in their number into one list. The count has
    // to agree with the sheet: a higher one asks for a name that is not there, which stops the
    // load.
    std::vector<float> FIELD(battle_buff_amounts, Numbered("BATTLE_BUFF_AMOUNT_{0}", 7, GetProbFromString));
    std::vector<float> FIELD(field_dmg_bonus, Numbered("FIELD_DAMAGE_{0}", 5, GetProbFromString));
    std::vector<float> FIELD(aoe_dmg_bonus);
    int FIELD(remain_turn_alarm, Column("TURN_NOTICE", StrictInt));
    std::vector<float> FIELD(game_speed, Numbered("BATTLE_GAME_SPEED_{0}", 3, StrictFloat));
    float FIELD(buff_max_ap, Column("BUFF_MAX_AP", GetProbFromString));
    float FIELD(debuff_min_ap, Column("DEBUFF_MIN_AP", GetProbFromString));
    float FIELD(battle_max_dmg_dec, Column("BATTLE_MAX_DMG_DEC", GetProbFromString));
    float FIELD(battle_max_defense_up, Column("BATTLE_MAX_DEFENSE_UP", GetProbFromString));
    float FIELD(battle_max_receive_dmg, Column("BATTLE_MAX_RECEIVE_DMG", GetProbFromString));
    float FIELD(char_size, Column("CHAR_SIZE", StrictFloat));
    // Separate from m_n_stamina_soft_limit further down, which has its own name in the sheet;
    // changing one leaves the other as it was.
    int FIELD(staminaHardLimit, Column("MAX_STAMINA", StrictInt));
    int FIELD(staminaReChargeDuration, Column("STAMINA_COOL_TIME", StrictInt));  // seconds
    int FIELD(staminaBuyValue, Column("STAMINA_BUY", StrictInt));
    int FIELD(maxMana, Column("MAX_MANA", StrictInt));
    int FIELD(normal_chapter_need_energy);
    float FIELD(boss_size, Column("BOSS_SIZE", StrictFloat));
    // Has one entry for each SpriteType, in the order of ValuesOf. A 0 stands for a type whose
    // count the sheet leaves out, and for every type when the cells do not want atlas names.
    std::vector<int> FIELD(arr_max_atlas_count);  // by SpriteType
    int FIELD(n_char_max_star, Column("MAX_CHAR_STAR", StrictInt));
    int FIELD(n_user_max_lv, Column("MAX_USER_LEVEL", StrictInt));
    float FIELD(arti_level_stat, Column("ARTI_LEVEL_STAT", GetProbFromString));
    int FIELD(skill_max_lv_delta);
    int FIELD(n_min_active_mana, Column("MIN_ACTIVE_MANA", StrictInt));
    int FIELD(solo_max_enter, Column("SOLO_RAID_MAX_ENTER", StrictInt));
    int FIELD(arti_extract_dia, Column("ARTI_EXTRACT_DIA", StrictInt));
    int FIELD(nickname_change_dia, Column("NICKNAME_CHANGE_DIA", StrictInt));
    int FIELD(max_item, Column("MAX_ITEM", StrictInt));  // also every ticket's hard limit but the soul ticket's
    int FIELD(max_char_awaken, Column("MAX_CHAR_AWAKEN", StrictInt));
    int FIELD(max_logout_story_count);
    // Complete copies max_item into this, so it cannot be tuned alone; the raid, exp and star
    // ticket limits move together with it.
    int FIELD(arenaticketHardLimit);
    // Read from its own name, unlike the hard limit, so nothing here keeps it below that one.
    int FIELD(arenaticketSoftLimit, Column("ARENA_TICKET_RECOVERY_LIMIT", StrictInt));
    int FIELD(arenaticketReChargeDuration, Column("ARENA_TICKET_COOL_TIME", StrictInt));  // seconds
    int FIELD(arena_bot_lv, Column("ARENA_BOT_LV", StrictInt));
    std::string FIELD(stage_prf_exercise, Column("STAGE_PRF_EXERCISE"));
    std::string FIELD(stage_prf_arena, Column("STAGE_PRF_ARENA"));
    std::string FIELD(stage_prf_crusade, Column("STAGE_PRF_CRU"));
    float FIELD(enemy_hp_base_dmg_limit, Column("ENEMY_HP_BASE_DMG_LIMIT", GetProbFromString));
    float FIELD(jump_attack_defence_bonus, Column("JUMP_ATTACK_DEFENCE_BONUS", GetFloatFromPercentOrValueString));
    float FIELD(back_attack_defence_bonus, Column("BACK_ATTACK_DEFENCE_BONUS", GetFloatFromPercentOrValueString));
    float FIELD(pure_attack_bonus, Column("PURE_ATTACK_DEFENCE_BONUS", GetFloatFromPercentOrValueString));
    float FIELD(pure_attack_defence_bonus, Column("PURE_ATTACK_DEFENCE_BONUS", GetFloatFromPercentOrValueString));
    int FIELD(start_party_count, Column("EXPLORE_START_PARTY_NUM"));
    int FIELD(extension_party_count_lv_1, Column("EXPLORE_PARTY_EXTENSION_LV_1"));
    int FIELD(extension_party_count_lv_2, Column("EXPLORE_PARTY_EXTENSION_LV_2"));
    int FIELD(delay_gacha_init_open_count, Column("DELAY_GACHA_OPEN_SLOT"));
    int FIELD(crusade_watch_dia_open_cost, Column("CRU_WATCH_DIA_BOX_OPEN_COST"));
    int FIELD(crusade_watch_get_box, Column("CRU_WATCH_GET_BOX"));
    int FIELD(crusade_watch_point, Column("CRU_WATCH_POINT"));
    int FIELD(raid_ticket_hard_limit);
    // The sheet gives minutes and the field holds seconds, so 30 becomes 1800. The stamina and
    // arena cool times have no such conversion and must be written in seconds.
    int FIELD(daily_exp_ticket_cool_time, Column("EXP_TICKET_COOL_TIME", MinutesAsSeconds));
    int FIELD(daily_exp_ticket_soft_limit, Column("EXP_TICKET_RECOVERY_LIMIT"));
    int FIELD(daily_exp_ticket_hard_limit);
    int FIELD(daily_star_ticket_cool_time, Column("STARUP_TICKET_COOL_TIME", MinutesAsSeconds));
    int FIELD(daily_star_ticket_soft_limit, Column("STARUP_TICKET_RECOVERY_LIMIT"));
    int FIELD(daily_star_ticket_hard_limit);
    // These ranks are separate fields and not a Numbered list, so a new rank needs a field here as
    // well as a name in the sheet.
    int FIELD(arena_unknown_champion, Column("ARENA_UNKNOWN_CHAMPION"));
    int FIELD(arena_unknown_challenger, Column("ARENA_UNKNOWN_CHALLENGER"));
    int FIELD(arena_unknown_master, Column("ARENA_UNKNOWN_MASTER"));
    int FIELD(arena_unknown_diamond, Column("ARENA_UNKNOWN_DIAMOND"));
    int FIELD(arena_unknown_platinum, Column("ARENA_UNKNOWN_PLATINUM"));
    int FIELD(arena_unknown_gold, Column("ARENA_UNKNOWN_GOLD"));
    int FIELD(arena_unknown_silver, Column("ARENA_UNKNOWN_SILVER"));
    int FIELD(arena_unknown_bronze, Column("ARENA_UNKNOWN_BRONZE"));
    int FIELD(arena_unknown_beginner, Column("ARENA_UNKNOWN_BEGINNER"));
    int FIELD(force_pvp_battle_end_round, Column("FORCE_BATTLE_END"));
    int FIELD(force_stage_battle_end_round, Column("STAGE_BATTLE_END"));
    int FIELD(force_raid_battle_end_round, Column("RAID_BATTLE_END"));
    // Eight names go into one list, so a ninth tier in the sheet is not read until the count here
    // is raised.
    std::vector<int> FIELD(arr_tier_stamina, Numbered("DUNGEON_TIER_STAMINA_{0}", 8));
    int FIELD(level_up_stamina);
    // A fraction and not a percentage: GetAtk and GetHp add 1 to it and raise the sum to the power
    // of star - 1. With 0.1, three stars multiply the value at a level by about 1.21 before it is
    // rounded up.
    float FIELD(star_up_stat, Column("STAR_UP_STAT", GetFloatFromPercentOrValueString));
    // This and power_const_hp can hold fractions; the other power constants, down to power_const,
    // are whole numbers.
    float FIELD(power_const_ap, Column("POWER_CONST_AP", GetFloatFromPercentOrValueString));
    float FIELD(power_const_hp, Column("POWER_CONST_HP", GetFloatFromPercentOrValueString));
    int FIELD(power_const_dp, Column("POWER_CONST_DP"));
    int FIELD(power_const_cri, Column("POWER_CONST_CRI"));
    int FIELD(power_const_cri_dmg, Column("POWER_CONST_CRI_DMG"));
    int FIELD(power_const_dmg_inc, Column("POWER_CONST_DMG_INC"));
    int FIELD(power_const_dmg_dec, Column("POWER_CONST_DMG_DEC"));
    int FIELD(power_const_awaken, Column("POWER_CONST_AWAKEN"));
    int FIELD(power_const_arti_match, Column("POWER_CONST_ARTI_MATCH"));
    int FIELD(power_const_arti_miss_match, Column("POWER_CONST_ARTI_MISS_MATCH"));
    int FIELD(power_const, Column("POWER_CONST"));
    // An exclusive bound: 13 means that chapter 12 is the last.
    int FIELD(dungeon_enter_limit, Column("DUNGEON_ENTER_LIMIT"));  // one more than the last chapter on the map
    int FIELD(enemy_active_stage);
    int FIELD(quest_guide_notice, Column("QUEST_GUIDE_NOTICE"));
    // Not yet known when Complete runs, so nothing may count on it until the look-ups are built.
    int FIELD(max_arena_rank);  // from the arena rewards, when the look-ups are built
    int FIELD(arena_skip_round, Column("ARENA_BATTLE_SKIP"));
    // With 24 for midnight the last entry is the end of the day. From 6, 12, 18, 24 the next hour
    // after 20 is 24; had midnight stayed 0, it would sort first and no later entry would be
    // found.
    std::vector<int> FIELD(limit_shop_time, Column("LIMIT_SHOP_TIME", Required));  // hours, ascending; midnight is 24
    std::vector<int> FIELD(limit_shop_refresh_cost, Column("LIMIT_SHOP_REFRESH"));
    // Has no Column, so the sheet cannot change it; the value is set here.
    float FIELD_DEFAULT(m_f_raid_boss_try_buff_factor, 0.1f);
    int FIELD(chat_cool_time, Column("CHAT_COOL_TIME"));
    int FIELD(m_n_guild_create_cost, Column("GUILD_CREATE"));
    int FIELD(m_n_guild_modify_cost, Column("GUILD_MODIFY"));
    // Minutes in the sheet and seconds here, as for the exp and star tickets.
    int FIELD(m_n_soul_ticket_cooltime, Column("SOUL_TICKET_COOL_TIME", MinutesAsSeconds));
    int FIELD(m_n_soul_ticket_recovery_limit, Column("SOUL_TICKET_RECOVERY_LIMIT"));
    // Has a name of its own, so a change to MAX_ITEM does not reach it.
    int FIELD(m_n_soul_ticket_hard_limit, Column("MAX_SOUL_TICKET"));
    float FIELD(m_f_battle_dp_val_A, Column("BATTLE_DP_VARIABLE_A"));
    int FIELD(m_n_battle_dp_val_B, Column("BATTLE_DP_VARIABLE_B"));
    // The gate and rune inventories have the same four settings under separate names; to keep them
    // alike, change both.
    int FIELD(m_n_gate_inventory_first_limit, Column("GATE_INVENTORY_FIRST_LIMIT"));
    int FIELD(m_n_gate_inventory_soft_limit, Column("GATE_INVENTORY_SOFT_LIMIT"));
    int FIELD(m_n_gate_inventory_add, Column("GATE_INVENTORY_ADD"));
    int FIELD(m_n_gate_inventory_dia, Column("GATE_INVENTORY_DIA"));
    int FIELD(m_n_rune_inventory_first_limit, Column("RUNE_INVENTORY_FIRST_LIMIT"));
    int FIELD(m_n_rune_inventory_soft_limit, Column("RUNE_INVENTORY_SOFT_LIMIT"));
    int FIELD(m_n_rune_inventory_add, Column("RUNE_INVENTORY_ADD"));
    int FIELD(m_n_rune_inventory_dia, Column("RUNE_INVENTORY_DIA"));
    // The field holds a single item, which FirstItem takes from the cell.
    ItemInfo FIELD(m_solo_raid_scout_reward, Column("SOLO_RAID_SCOUT_REWARD", FirstItem));
    int FIELD(m_n_stamina_soft_limit, Column("STAMINA_SOFT_LIMIT"));
    // The name has no underscores, unlike its neighbours. It must match the sheet as it stands,
    // since a name that is not found stops the load.
    int FIELD(m_n_level_up_recovery_stamina, Column("LEVELUPRECOVERYSTAMINA"));
    float FIELD(m_f_char_recycle_correction, Column("CHAR_RECYCLE_CORRECTION"));
    int FIELD(m_n_review_stage_id, Column("REVIEW_EVENT_POP"));
    int FIELD(m_n_last_quide_quest_id, Column("LAST_GUIDE_QUEST_ID"));
    int FIELD(m_n_open_event_dungeon_lock, Column("OPEN_EVENT_DUNGEON_LOCK"));  // days
};

// Holds one record in place of a Table of rows: the constants have no key to look up, and users
// read m_row directly.
struct JoConstData {
    RECORD(JoConstData);

    JoConstDataRow FIELD(m_row);
};

}  // namespace GameData
