// Who the characters are, how they look and how they move.
#pragma once

#include <string>
#include <vector>

#include "data/battle_enums.h"
#include "data/sprite_type.h"
#include "data/table.h"

namespace GameData {

struct JoConstDataRow;

ENUM(SkillAtkType, MELEE, RANGE);

// The kind of a skin has two numberings: CharSkinType inside a character's row, SkinType in the skin table.
ENUM(CharSkinType, COLOR, MODEL);
ENUM(SkinType, COLOR = 0, MODEL = 20000);

// What unlocks a skin.
ENUM(CharSkinTerm, NONE, AWAKEN_UP);

// One variant of a character's look. An empty atlas name means that the character's own picture serves.
struct CharSkin {
    RECORD(CharSkin);

    int FIELD(skin_id, Column("skin_id"));
    int FIELD(char_prf_motion_id, Column("char_prf_motion_id"));
    CharSkinType FIELD(type, Column("type"));
    CharSkinTerm FIELD(term_type, Column("skin_terms"));
    int FIELD(term_value, Column("skin_terms_value"));
    std::string FIELD(thumb_atlas_name, Atlas("thumb_atlas_name"));
    std::string FIELD(cutscene_atlas_name, Atlas("cutscene_atlas_name"));
    std::string FIELD(illust_atlas_name, Atlas("illust_atlas_name"));
    std::string FIELD(illust_s_atlas_name, Atlas("illust_s_atlas_name"));
    std::string FIELD(active_cutin_atlas_name, Atlas("active_cutin_atlas_name"));
    std::string FIELD(boss_atlas_name, Atlas("boss_atlas_name"));
    std::string FIELD(skin_thumb_atlas_name, Atlas("skin_thumb_atlas_name"));
};

// What each awakening does for a character's skills. Bit n of a history is set when the n-th awakening reinforces the
// slot. A period is the awakening from which the slot's upgraded form applies; below 1 it never does.
struct SkillTree {
    RECORD(SkillTree);

    void Complete(const Cells& cells);

    // The reinforcements that the slot has had so far.
    int GetTotalReinforcementCount(SkillIndex slot, int awaken) const;
    // Whether this very awakening reinforces the slot.
    bool IsReinforcementAwaken(SkillIndex slot, int awaken) const;
    // Whether the slot's upgraded form applies.
    bool IsInAwakenPeriod(SkillIndex slot, int awaken) const;
    int GetAwakenPriod(SkillIndex slot) const;
    // 0 or 1; the awakening skill of an SSR character reaches 2.
    int GetUpgradeCount(SkillIndex slot, int awaken, Rarity rarity) const;

    int FIELD(active_awaken_period);
    int FIELD(active_awaken_history);
    int FIELD(skill_1_awaken_period);  // of the slot SKILL_0
    int FIELD(skill_1_awaken_history);
    int FIELD(skill_2_awaken_period);  // of the slot SKILL_1
    int FIELD(skill_2_awaken_history);
    int FIELD(aoe_awaken_period);
};

// Every character of the game, owned or met as an enemy.
struct JoCharAllyMasterRow {
    RECORD(JoCharAllyMasterRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceNameAndCells};

    void Complete(const Cells& cells);

    // The skill of each slot; 0 is none.
    int active_skill_id() const { return arr_skill_ids.at(0); }
    int awaken_skill_id() const { return arr_skill_ids.at(3); }

    // Attack and HP at a level and star. The constants say what a star adds.
    int GetAtk(int level, int star, const JoConstDataRow& constants) const;
    int GetHp(int level, int star, const JoConstDataRow& constants) const;
    // Compares whole values, not bits. Nobody has NONE.
    bool HasBattleType(CharBattleType type) const;

    // The first skin with this id, or none; id 0 is never a skin.
    const CharSkin* FindSkin(int skin_id) const;
    // Whether the skin has a picture of its own of this kind.
    bool ExistSkinAtlas(SpriteType type, int skin_id) const;
    // Where the picture of this kind is found: the skin's if it has one, else the character's.
    std::string GetAtlasName(SpriteType type, int skin_id = 0) const;
    std::string GetSpriteName(SpriteType type, int skin_id = 0) const;

    int FIELD(id, KEY, Column("char_no", StrictInt));
    bool FIELD(m_b_drop_check, Column("gacha_drop_check", StrictIsOne));
    bool FIELD(m_b_preview_free_check, Column("gacha_preview_free_drop_check", StrictIsOne));
    bool FIELD(m_b_preview_limit_check, Column("gacha_preview_limit_drop_check", StrictIsOne));
    bool FIELD(in_album, Column("in_album", StrictIsOne));
    int FIELD(star, Column("star"));
    CharType FIELD(char_type, Column("char_type"));
    int FIELD(grade_id);
    ClassType FIELD(class_type, Column("class"));
    SkillAtkType FIELD(active_atk_type, Column("active_attack_type", AnyCase));
    SkillAtkType FIELD(normal_atk_type, Column("normal_attack_type", AnyCase));
    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(base_ap, Column("base_ap"));
    int FIELD(base_hp, Column("base_hp"));
    int FIELD(lv_up_ap_delta, Column("lv_up_ap_delta"));
    int FIELD(lv_up_hp_delta, Column("lv_up_hp_delta"));
    int FIELD(dp, Column("dp"));
    float FIELD(cri, Column("cri", GetProbFromString));
    float FIELD(cri_dmg, Column("cri_dmg", GetProbFromString));
    int FIELD(first_attack_point, Column("first_attack_point"));
    // Each is empty, or the area before and the area from the skill tree's aoe_awaken_period on.
    std::vector<int> FIELD(aoe_to_ally_ids);
    std::vector<int> FIELD(aoe_to_enemy_ids);
    std::vector<int> FIELD_DEFAULT(arr_skill_ids, std::vector<int>(4),
                                   Each(Column("active_skill"), Column("skill_1"), Column("skill_2"),
                                        Column("arti_weapon_skill")));
    int FIELD(prf_motion_id, Column("char_prf_motion_id:CHAR_PRF_MOTION", StrictInt));
    bool FIELD(use_ally_aoe_on_gui);
    CharBattleType FIELD(battle_type1);
    CharBattleType FIELD(battle_type2);
    std::string FIELD(thumb_atlas_name, Atlas("thumb_atlas_name"));
    std::string FIELD(cutscene_atlas_name, Atlas("cutscene_atlas_name"));
    std::string FIELD(illust_atlas_name, Atlas("illust_atlas_name"));
    std::string FIELD(illust_s_atlas_name, Atlas("illust_s_atlas_name"));
    std::string FIELD(arti_wpn_atlas_name, Atlas("arti_wpn_atlas_name"));
    std::string FIELD(arti_arm_atlas_name, Atlas("arti_arm_atlas_name"));
    std::string FIELD(boss_atlas_name, Atlas("boss_atlas_name"));
    std::string FIELD(active_cutin_atlas_name, Atlas("active_cutin_atlas_name"));
    std::string FIELD(skin_thumb_atlas_name, Atlas("skin_thumb_atlas_name"));
    SkillTree FIELD(skill_tree, Column("skill_tree", IfEmpty(SkillTree())));
    std::vector<CharSkin> FIELD(l_skin, Column("skin_data", IfEmpty(std::vector<CharSkin>())));  // colours first
    std::string FIELD(active_camwork_prf_name, Atlas("active_camwork_prfname"));
};
using JoCharAllyMaster = Table<JoCharAllyMasterRow>;

// The points of a character's model to which effects attach.
ENUM(CharDummyType, HEAD, WEAPON_RIGHT, WEAPON_LEFT, WEAPON_WHATEVER, BODY, FOOT, ETC, HEAD_BIPED);

// The flight path of a projectile.
ENUM(ProjectTileMotionType, None, Straight, Parabola, ReverseParabola, Twisted, Boomerang, Stinger);

// What is shown and heard when a character casts one kind of skill. Times are frames of the animation; "src" is at the
// caster and "dst" at each target.
struct MotionInfo {
    RECORD(MotionInfo);

    BattleEngine::BE_SKILL_TYPE FIELD(m_skill_type, Column(PAIR_KEY));
    std::string FIELD(char_appear_voice_name, Column("summon_voice_name"));
    std::string FIELD(char_feed_voice_name, Column("feedback_voice_name"));
    std::string FIELD(src_eff_weapon_right_prf_name, Column("src_eff_weapon_right"));
    std::string FIELD(src_eff_weapon_left_prf_name, Column("src_eff_weapon_left"));
    std::string FIELD(prj_prf_name, Column("prj_prf_name"));
    ProjectTileMotionType FIELD(prj_motion_type, Column("prj_motion_type", IfEmpty(ProjectTileMotionType::None)));
    CharDummyType FIELD(prj_motion_slot, Column("prj_motion_slot", IfEmpty(CharDummyType::WEAPON_WHATEVER)));
    std::vector<int> FIELD(l_launch_prj_decision_time, Column("launch_prj_decision_time"));
    std::vector<int> FIELD(l_anim_decision_time, Column("anim_decision_time"));
    std::string FIELD(src_eff_prf_name, Column("src_eff_prf_name"));
    std::string FIELD(src_snd_name, Column("src_snd_effect_name"));
    CharDummyType FIELD(src_eff_motion_slot, Column("src_eff_motion_slot", IfEmpty(CharDummyType::FOOT)));
    std::string FIELD(dst_eff_prf_name, Column("dst_eff_prf_name"));
    std::string FIELD(dst_snd_name, Column("dst_snd_effect_name"));
    int FIELD(dst_delay_time, Column("dst_delay_time"));
    std::string FIELD(hit_eff_prf_name, Column("hit_eff_prf_name"));
    std::string FIELD(hit_snd_name, Column("hit_snd_effect_name"));
    std::string FIELD(add_eff_prf_name, Column("add_eff_prf_name"));
    std::string FIELD(add_snd_name, Column("add_snd_effect_name"));
    std::string FIELD(src_snd_cutscene_voice_name, Column("src_snd_cutscene_voice_name"));
    std::string FIELD(src_snd_skill_voice_name, Column("src_snd_skill_voice_name"));
};

// A character template and its motions.
struct JoCharPrfMotionRow {
    RECORD(JoCharPrfMotionRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    // The first motion for this kind of skill, or none.
    const MotionInfo* GetMotionInfo(BattleEngine::BE_SKILL_TYPE skill_type) const;

    int FIELD(id, KEY, Column("id", StrictInt));
    std::string FIELD(prf_name, KEY, Column("prf_name"));
    std::vector<MotionInfo> FIELD(l_motioninfo_by_skilltype, Column("data", Pairs));
};
using JoCharPrfMotion = Table<JoCharPrfMotionRow>;

struct JoCharSkinRow {
    RECORD(JoCharSkinRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::Trace};

    int FIELD(skin_id, KEY, Column("skin_id"));
    int FIELD(char_id, Column("char_no"));
    SkinType FIELD(skin_type, Column("type"));
    int FIELD(char_prf_motion_id, Column("char_prf_motion_id"));  // 0 keeps the character's own
    std::vector<DeltaStat> FIELD(arr_stat, Column("skin_stat"));
    std::string FIELD(atlas_name);
};
using JoCharSkin = Table<JoCharSkinRow>;

}  // namespace GameData
