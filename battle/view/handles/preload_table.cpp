/*
 * Works out which assets a battle needs, and how many of each, from what CollectMotionHandle has
 * counted. The casts come first, then the statuses, then a fixed set of battle effects; AddSkill
 * chooses by skill type, and AddMotion takes the names from a motion's data. All of them end in
 * AddAssetNameInList, which keeps one entry for a name and merges the counts.
 */
#include "battle/view/handles/preload_table.h"

#include <algorithm>

#include "battle/view/directors/reaction_directors.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "state/present.h"

PreloadTable PreloadTable::Of(const BattleEngine::CollectMotionHandle& battle, int allies, int enemies) {
    PreloadTable table(allies + enemies);
    for (const auto& skill : battle.m_l_skill_history) table.AddSkill(skill);
    for (const auto& given : battle.m_l_as_history) {
        const auto* status = Tables().GetAlteredStatusData(given.m_as_type);
        if (!status || !MSkillMgr::inst()->m_b_enable_altered_status_sound) continue;
        for (const std::string& name :
             {status->eff_loop_prf_name, status->eff_once_prf_name, status->hit_eff_prf_name, status->hit_snd_name}) {
            // Statuses are the one case here that asks for a sum: two types that share an effect,
            // with counts of 2 and 3, need 5 before the cap.
            table.AddAssetNameInList(name, given.m_n_max_count, true);
        }
    }
    table.AddAssetNameInList("eff_sys_last_death");
    table.AddAssetNameInList("eff_sys_death_dust", battle.m_n_death_count_onetime);
    table.AddAssetNameInList("eff_sys_act_reserve", std::max(allies, enemies));
    using namespace BattleEffect;
    for (const std::string_view name : {DASH_LINES, DASH_DUST, TURN_START, TURN_POINTER, ACTIVE_START})
        table.AddAssetNameInList(name);
    table.AddAssetNameInList(APPEAR, allies + enemies);
    return table;
}

void PreloadTable::AddAssetNameInList(std::string_view name, int count, bool sums) {
    if (name.empty()) return;
    auto entry = std::ranges::find(m_entries, name, &Entry::name);
    if (entry == m_entries.end()) entry = m_entries.insert(entry, {std::string(name)});
    // An entry of 2 that meets a count of 3 becomes 5 when summed and 3 otherwise. Either way
    // m_most is the upper limit.
    entry->count = std::min(m_most, sums ? entry->count + count : std::max(entry->count, count));
}

void PreloadTable::AddMotion(const GameData::MotionInfo& motion, int targets) {
    const MSkillMgr& on = *MSkillMgr::inst();
    const int launches = static_cast<int>(motion.l_launch_prj_decision_time.size());
    // A motion without decision times still counts as one hit. Three times on 2 targets ask for 6
    // hit effects, but for 2 target effects.
    const int hits = std::max(1, static_cast<int>(motion.l_anim_decision_time.size()));
    const auto add = [this](bool is_on, const std::string& name, int count = 1) {
        // A kind that is switched off adds no entry, and neither does a projectile without a
        // launch.
        if (is_on) AddAssetNameInList(name, count);
    };
    add(on.m_b_enable_weapon_effect, motion.src_eff_weapon_right_prf_name);
    add(on.m_b_enable_weapon_effect, motion.src_eff_weapon_left_prf_name);
    add(launches > 0, motion.prj_prf_name, launches);
    add(on.m_b_enable_src_effect, motion.src_eff_prf_name);
    add(on.m_b_enable_src_sound, motion.src_snd_name);
    add(on.m_b_enable_dst_effect, motion.dst_eff_prf_name, targets);
    add(on.m_b_enable_dst_sound, motion.dst_snd_name);
    add(on.m_b_enable_hit_effect, motion.hit_eff_prf_name, hits * targets);
    add(on.m_b_enable_hit_sound, motion.hit_snd_name);
    add(on.m_b_enable_add_effect, motion.add_eff_prf_name);
    add(on.m_b_enable_add_effect, motion.add_snd_name);
    add(on.m_b_enable_cutscene_sound, motion.src_snd_cutscene_voice_name);
    add(on.m_b_enable_skill_voice_sound, motion.src_snd_skill_voice_name);
}

void PreloadTable::AddSkill(const BattleEngine::CollectMotionHandle::SkillHistory& skill) {
    const BE_SKILL_TYPE type = skill.m_skill_type;
    if (IsActiveFamily(type) || IsNormalFamily(type)) {
        const auto* motions = Tables().GetPrfMotionData(skill.m_n_char_id, skill.m_n_skin_id);
        if (!motions) return;
        // Every motion of this look is entered, not just the one for the recorded skill type. The
        // highest hit count of one cast stands for the number of targets.
        for (const auto& motion : motions->l_motioninfo_by_skilltype) AddMotion(motion, skill.m_n_max_hit_count);
    } else if (type == BE_SKILL_TYPE::ON_DEATH) {
        AddAssetNameInList(BattleEffect::ON_DEATH);
    } else if (type == BE_SKILL_TYPE::ON_HIT) {
        AddAssetNameInList(Me_OnHit::HIT_SOUND);
        AddAssetNameInList(Me_OnHit::HIT_EFFECT, skill.m_n_max_hit_count);
    }
    if (skill.m_n_max_revive_count > 0) AddAssetNameInList(BattleEffect::RECALL, skill.m_n_max_revive_count);
}
