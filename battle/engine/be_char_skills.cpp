// How a character gets its skills, and when it casts them.
#include "base/log.h"
#include "battle/engine/battle_caster.h"
#include "battle/engine/be_char.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

using enum BE_SKILL_TYPE;

// Every character's normal attack is row 0, reinforced once.
constexpr SkillSetup NORMAL_ATTACK = {.lgd_id = 0, .type = NORMAL, .reinforce_count = 1};

bool IsHook(BE_SKILL_TYPE type) {
    return type == BEFORE_NORMAL || type == AFTER_NORMAL;
}

// The row of a skill in a character's list; null for an empty place.
const GameData::JoSkillDataRow* RowOf(int skill_id, const GameData::LocalGameData& tables) {
    return skill_id == 0 ? nullptr : tables.GetSkillData(skill_id);
}

// The row's type chooses the list, so a row may name a class that does not fit into it.
template <class Kind>
void File(BeSkillBase& skill, std::vector<Kept<Kind>>& list, bool at_front) {
    // A skill whose class does not fit is logged and stays out of the list, so it is never cast
    // from there.
    auto* fitting = dynamic_cast<Kind*>(&skill);
    if (!fitting) return Log::Error("The class of skill {0} cannot run as {1}", skill.m_lgd_id, skill.m_type);
    list.emplace(at_front ? list.begin() : list.end(), fitting);
}

}  // namespace

void BeChar::OpenSkill(const std::vector<int>& l_skill_id) {
    const GameData::LocalGameData& tables = *m_battle_caster->m_lgd;
    const GameData::JoCharAllyMasterRow& master = *tables.GetCharAllyData(m_n_db_id);
    // Filed before the listed skills, so CheckNormalAttack and EmitNormalSkill find it first among
    // those of type NORMAL.
    RegistSkill(NORMAL_ATTACK);

    // The first entry is the active skill, which the rule opens.
    for (size_t i = 1; i < l_skill_id.size(); ++i) {
        // An empty place is skipped but not closed up, because the position i is also the
        // SkillIndex by which the skill tree is read.
        const GameData::JoSkillDataRow* row = RowOf(l_skill_id[i], tables);
        // An awaken skill needs at least one match of either kind: counts of 0 and 1 let it in, 0
        // and 0 leave it out.
        if (!row || (row->m_b_is_awaken_skill && WrapAdd(m_stat_arti_match, m_stat_arti_non_match) < 1)) continue;

        const auto index = static_cast<GameData::SkillIndex>(i);
        SkillSetup setup = {.lgd_id = row->id, .type = row->skill_type};
        if (row->m_b_is_awaken_skill) {
            // Upgrades of an awaken skill go by m_stat_arti_match alone, although non-matches
            // count for admission. One upgrade sets the first flag, two set both. Other skills go
            // by m_stat_awaken and can only get the first flag.
            const int upgrades = master.skill_tree.GetUpgradeCount(index, m_stat_arti_match, master.rarity);
            setup.match_count = m_stat_arti_match;
            setup.non_match_count = m_stat_arti_non_match;
            setup.is_first_awaken = upgrades > 0;
            setup.is_second_awaken = upgrades > 1;
            setup.is_awaken_skill = true;
        } else {
            setup.reinforce_count = master.skill_tree.GetTotalReinforcementCount(index, m_stat_awaken);
            setup.is_first_awaken = master.skill_tree.GetUpgradeCount(index, m_stat_awaken, master.rarity) > 0;
        }
        RegistSkill(setup);
    }
}

void BeChar::OpenSkillForRaidBoss() {
    const GameData::LocalGameData& tables = *m_battle_caster->m_lgd;
    const GameData::JoSoloRaidSeasonRow* season = tables.GetSoloRaidSeasonData(m_n_db_id);
    // Without a season there is neither a normal area nor a passive list, so opening fails with an
    // exception, while a missing skill row is merely skipped.
    if (!season) throw BadOpenRecord(Text::Fill("Raid boss {0} has no season", m_n_db_id));
    // Works on a copy, so the area of the season applies to this boss and the shared constant
    // stays as it is.
    SkillSetup attack = NORMAL_ATTACK;
    attack.aoe_id = season->m_n_normal_aoe_id;
    RegistSkill(attack);

    for (size_t i = 0; i < season->m_passive_skill_ids.size(); ++i) {
        const GameData::JoSkillDataRow* row = RowOf(season->m_passive_skill_ids[i], tables);
        // Both season lists run in parallel, and at(i) throws if the level list is shorter. A
        // skill that requires level 5 is left out at level 4 and registered at level 5.
        if (row && season->m_passive_req_lvs.at(i) <= m_stat_lv) {
            RegistSkill({.lgd_id = row->id, .type = row->skill_type});
        }
    }
}

BeSkillBase* BeChar::GetSkillBaseFromString(std::string_view scriptName) const {
    BeSkillBase* skill = m_battle_caster->NewSkill(scriptName);
    if (!skill) Log::Error("스킬 스크립트의 이름이 잘못 되어 있습니다. {0}", scriptName);
    return skill;
}

void BeChar::RegistSkill(const SkillSetup& setup) {
    const GameData::JoSkillDataRow* row = m_battle_caster->m_lgd->GetSkillData(setup.lgd_id);
    if (!row) return Log::Error("Can't Find SkillData, SKILL_ID : {0} , CHAR_ID : {1}", setup.lgd_id, m_n_db_id);
    // A row without a script name has no class to build. That is reported to the motion handle, if
    // there is one, and the skill is left out.
    if (row->logic_script_name.empty()) {
        if (IMotionHandle* handle = m_battle_caster->m_motion_handle) {
            handle->OnLog(Text::Fill("CharId : {0}  SkillData id : {1} ScriptName is EMpty", m_n_db_id, row->id));
        }
        return;
    }
    BeSkillBase* skill = GetSkillBaseFromString(row->logic_script_name);
    if (!skill) return;

    // Open must come before filing, because the other RegistSkill chooses the list by the skill's
    // own type. Birth skills get their own list, which CheckSkillEmittable and EmitPassiveSkills
    // do not look at.
    skill->Open(*m_battle_caster, *this, setup);
    if (setup.type == ON_BIRTH) return File(*skill, m_l_onbirth_skill, false);
    RegistSkill(*skill);
}

void BeChar::RegistSkill(BeSkillBase& skillbase, bool b_need_regist_first) {
    // Cast at once and put in no list, so it takes effect while the character is still being given
    // its skills.
    if (skillbase.m_type == ON_APPEAR) {
        skillbase.Cast();
    } else if (IsHook(skillbase.m_type)) {
        File(skillbase, m_l_appendix_skill, b_need_regist_first);
    } else {
        File(skillbase, m_l_bepskill, b_need_regist_first);
    }
}

void BeChar::UnRegistSkill(BeSkillBase& skillbase) {
    const auto is_it = [&](const BeSkillBase* skill) { return skill == &skillbase; };
    // Searches the hooks and the passive list; a birth skill stays where it is.
    std::erase_if(m_l_appendix_skill, is_it);
    std::erase_if(m_l_bepskill, is_it);
}

bool BeChar::CheckSkillEmittable(BE_SKILL_TYPE type) const {
    return FindFirst(m_l_bepskill,
                     [&](const BePSkillBase& skill) { return skill.m_type == type && skill.IsEmittable(); });
}

MSkillDesc* BeChar::EmitSKillBySkillType(BE_SKILL_TYPE skillType) {
    switch (skillType) {
        case ON_BIRTH: EmitOnBirthSkills(); return nullptr;
        case ON_HIT: return EmitOnHitSkill();
        case ON_DEATH: return EmitOnDeathSkill();
        case NORMAL: return EmitNormalSkill();
        default: break;
    }
    // For the remaining types the first match is cast without asking IsEmittable, so that check is
    // up to the caller.
    BePSkillBase* skill = FindFirst(m_l_bepskill, [&](const BePSkillBase& s) { return s.m_type == skillType; });
    return skill ? skill->Cast() : nullptr;
}

void BeChar::EmitOnBirthSkills() {
    WalkByIndex(m_l_onbirth_skill, [&](BePSkillBase& skill) {
        // Each birth skill gets a descriptor of its own. One that comes back without statuses and
        // extra descriptors is not reserved.
        MSkillDesc* desc = skill.Cast(m_battle_caster->NewSkillDesc(skill.m_lgd_id, skill.m_type, this));
        const bool has_something_to_show = desc && !(desc->m_l_altered_status.empty() && desc->m_l_extra_desc.empty());
        if (has_something_to_show) m_battle_caster->Rule().ReserveBirthAppearSkillDesc(desc);
    });
}

MSkillDesc* BeChar::EmitNormalSkill() {
    // Takes the attack without asking IsEmittable; CheckNormalAttack is the test to make
    // beforehand.
    BePSkillBase* attack = FindFirst(m_l_bepskill, [](const BePSkillBase& skill) { return skill.m_type == NORMAL; });
    if (!attack) return nullptr;

    MSkillDesc* desc = &m_battle_caster->NewSkillDesc(attack->m_lgd_id, NORMAL, this);
    m_battle_caster->m_current_desc = desc;
    CastOnBeforeNormal(*desc);
    // The hooks before, the attack and the hooks after share one descriptor as long as the cast
    // hands it back. If the cast gives null, or the character has fallen during it, the hooks
    // after do not run.
    desc = attack->Cast(*desc);
    if (desc && !isCompletelyDead()) CastOnAfterNormal(*desc);
    return desc;
}

MSkillDesc* BeChar::EmitOnHitSkill() {
    // CheckOnHit tested both bans when the hit landed, but a status may have been added before the
    // answer is due. Unlike there, an attacker who has left does not stop the cast here.
    if (ExistsAlteredStatus(AlteredStatusType::BAN_COUNTER_ENEMY)) return nullptr;
    const BeChar* attacker = LastAttacker();
    if (attacker && attacker->ExistsAlteredStatus(AlteredStatusType::BAN_COUNTER)) return nullptr;
    return EmitPassiveSkills(ON_HIT);
}

MSkillDesc* BeChar::EmitOnDeathSkill() {
    MSkillDesc* desc = EmitPassiveSkills(ON_DEATH);
    // Cleared only after the casts, so that the character does not count as fallen while they run.
    // From here its HP alone decides: still at 0, it is completely dead.
    m_b_will_revive = false;
    return desc;
}

// Each skill is asked whether it fires when its turn comes, so it sees what those before it have done.
MSkillDesc* BeChar::EmitPassiveSkills(BE_SKILL_TYPE type) {
    MSkillDesc* desc = nullptr;
    WalkByIndex(m_l_bepskill, [&](BePSkillBase& skill) {
        if (skill.m_type != type || !skill.IsEmittable()) return;
        // The first skill that fires gets a new descriptor, and later ones write into what the
        // cast before them returned. If no skill fires, the result is null.
        desc = skill.Cast(desc ? *desc : m_battle_caster->NewSkillDesc(skill.m_lgd_id, type, this));
    });
    return desc;
}

void BeChar::CastOnBeforeNormal(MSkillDesc& skillDesc) {
    if (isSilenced()) return;
    WalkByIndex(m_l_appendix_skill, [&](BeAXSkillBase& hook) {
        // Asked anew for each hook, since an earlier one may have cost the character its life.
        // Silence is tested once, before the walk.
        if (!isCompletelyDead()) hook.OnBeforeNormalSkillCast(skillDesc);
    });
}

void BeChar::CastOnBeforeDamageFormula(BeChar& target, WorkingHit& hit) {
    if (isSilenced()) return;
    // The hooks run in list order on the same hit, so a later one sees what an earlier one has
    // changed in it.
    WalkByIndex(m_l_appendix_skill, [&](BeAXSkillBase& hook) { hook.OnBeforeDamageFormula(target, hit); });
}

void BeChar::CastOnAfterNormal(MSkillDesc& skillDesc) {
    if (isSilenced()) return;
    // Whether the character has fallen is not asked here; EmitNormalSkill tests that once before
    // the call.
    WalkByIndex(m_l_appendix_skill, [&](BeAXSkillBase& hook) { hook.OnAfterNormalSkillCast(skillDesc); });
}

}  // namespace BattleEngine
