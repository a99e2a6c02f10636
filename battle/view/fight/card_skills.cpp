/*
 * Fills the skill side of the card in one of three ways: as a party member, as a stage's enemy or
 * as a raid's boss. UpdateView decides on the form and keeps it in m_has_enemy_form, which then
 * tells which of the two further groups the toggle unfolds. Members are read from their table row
 * and their record, stage enemies also from the stage's own list, and bosses from the raid season.
 */
#include "battle/view/fight/card_skills.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/on_show.h"
#include "data/attack_area.h"
#include "data/local_game_data.h"
#include "data/sprite_type.h"
#include "features/common/area_grid.h"
#include "features/common/skill_block.h"
#include "state/party/stage_enemy.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(CardSkills);

using namespace GameData;

namespace {

bool IsEnemy(const BeChar& bchar) {
    return bchar.m_side == BE_CHAR_SIDE::ENEMY;
}

// Some stages make their enemies' active skills too dear to be cast.
int ExtraCostOf(const BeChar& bchar) {
    const auto& world = Caster().m_world;
    return IsEnemy(bchar) && world.m_b_disable_enemy_active ? world.m_n_force_end_game_round : 0;
}

int IdAt(const std::vector<int>& ids, size_t index) {
    // Lists may be shorter than the row of blocks; 0 stands for no entry.
    return index < ids.size() ? ids[index] : 0;
}

}  // namespace

bool CardSkills::TakesEnemyForm(const BeChar& bchar) {
    // An enemy that is neither a raid's boss nor met in a stage is shown like a party member, with
    // its rune set.
    return IsEnemy(bchar) && (IsRaidBoss(bchar) || Mode().is_stage);
}

void CardSkills::UpdateView(const BeChar& bchar) {
    m_has_enemy_form = TakesEnemyForm(bchar);
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(bchar.m_n_db_id);
    // A raid's boss is looked up by its id in the season table further on, so it may have no row
    // here and then gets an empty picture.
    SetText(m_reach, GetCharSkillAreaType(row ? AreaOf(*row, bchar.m_stat_awaken) : AreaPicture()));
    if (!m_has_enemy_form) {
        ShowMember(bchar);
    } else if (IsRaidBoss(bchar)) {
        ShowRaidBoss(bchar);
    } else {
        ShowStageEnemy(bchar);
    }
    // Takes the toggle as it stands, so a card that is unfolded stays so for the next character,
    // with the group that fits its form.
    ShowFurther(m_unfold->IsOn());
}

void CardSkills::Fold() {
    m_unfold->SetSilently(false);
    ShowFurther(false);
}

// A block without a skill hides itself, and the others close up.
void CardSkills::ShowMember(const BeChar& bchar) {
    const JoCharAllyMasterRow& row = *Tables().GetCharAllyData(bchar.m_n_db_id);
    AreaPicture area = AreaOf(row, bchar.m_stat_awaken);
    area.is_enemy = IsEnemy(bchar);
    m_area->UpdateView(area);

    const auto skill = [&](SkillIndex slot) {
        // The awaken slot goes by the match of the equipment, the other slots by the character's
        // own awakening.
        const int level = slot == SkillIndex::AWAKEN ? bchar.m_stat_arti_match : bchar.m_stat_awaken;
        return SkillAt(row, slot, level, bchar.m_stat_arti_non_match);
    };
    m_active->UpdateView(skill(SkillIndex::ACTIVE), ExtraCostOf(bchar));
    // Slot 0 is the active skill above, so the first of these blocks shows slot 1.
    for (int i = 0; i < std::ssize(m_member_skills); ++i) m_member_skills[i]->UpdateView(skill(SkillIndex{i + 1}));
    ShowRuneSet(RecordOf(bchar));
}

void CardSkills::ShowRuneSet(const BCharOpenParam& record) {
    const RuneCategory set = record.m_rune_category;
    SetShown(m_rune_group, set != RuneCategory::NONE);
    // The group is hidden by now, so its old texts can stay.
    if (set == RuneCategory::NONE) return;
    SetText(m_rune_name, GetRuneName(set));
    SetText(m_rune_text, GetSkillDescription({record.m_n_extra_skill_id}));
    SetAtlasToSpriteForRune(*m_rune, set);
}

void CardSkills::ShowStageEnemy(const BeChar& bchar) const {
    const JoCharAllyMasterRow& row = *Tables().GetCharAllyData(bchar.m_n_db_id);
    AreaPicture area = AreaOf(row, bchar.m_stat_awaken);
    // The row tells whose side the area is for, but the ids come from the character itself, which
    // may have other areas than its row.
    const auto& own_areas = area.is_for_allies ? bchar.m_ally_aoe_id : bchar.m_enemy_aoe_id;
    area.aoe_id = AreaIdAt(own_areas, row.skill_tree, bchar.m_stat_awaken);
    area.is_enemy = true;
    m_area->UpdateView(area);

    const int stage_id = GameStates::Get().DungeonOf(StateAfterBattle()).m_n_current_stage_id;
    const std::optional<StageEnemy> enemy = FindStageEnemy(stage_id, bchar.m_n_db_id);
    // An enemy that the stage doesn't list is shown as not awakened.
    const int awaken = enemy ? enemy->awaken : 0;
    const auto skill = [&](int kind) {
        const SkillIndex slot{kind};
        // Kind 0 is the active skill and keeps its slot. The passives are all passed as SKILL_0,
        // while their counts still come from their true slots.
        return SkillLevel{IdAt(RecordOf(bchar).m_l_skill_id, kind), kind == 0 ? slot : SkillIndex::SKILL_0,
                          row.skill_tree.GetTotalReinforcementCount(slot, awaken),
                          row.skill_tree.GetUpgradeCount(slot, awaken, row.rarity)};
    };
    m_active->UpdateView(skill(0), ExtraCostOf(bchar));
    for (int i = 0; i < std::ssize(m_passives); ++i) m_passives[i]->UpdateView(skill(i + 1));
    // These blocks share the group with the passives, and are for a raid's boss only.
    ShowFirst(m_boss_skills, 0);
}

void CardSkills::ShowRaidBoss(const BeChar& boss) const {
    const JoSoloRaidSeasonRow& season = *Tables().GetSoloRaidSeasonData(boss.m_n_db_id);
    // Runs one step further than the list, as step 0 fills the main block and area. With three
    // further blocks, steps 1 to 3 fill blocks 0 to 2, and there must be an area for each.
    for (size_t i = 0; i <= m_boss_skills.size(); ++i) {
        const SkillLevel skill{.skill_id = IdAt(season.m_active_skill_ids, i), .mismatches = boss.m_stat_awaken};
        (i == 0 ? m_active : m_boss_skills[i - 1])->UpdateView(skill);
        (i == 0 ? m_area : m_boss_areas[i - 1])->UpdateView(BossArea(IdAt(season.m_active_aoe_ids, i)));
    }
    for (size_t i = 0; i < m_passives.size(); ++i) {
        m_passives[i]->UpdateView({IdAt(season.m_passive_skill_ids, i), SkillIndex::SKILL_0});
        // A passive that needs level 10 is locked for a boss of level 9 and open at 10. Without a
        // stated level it needs 0.
        m_passives[i]->ShowLock(boss.m_stat_lv < IdAt(season.m_passive_req_lvs, i));
    }
}

void CardSkills::ShowFurther(bool shown) const {
    // The form decides between the groups, so the two are never shown together.
    SetShown(m_member_group, shown && !m_has_enemy_form);
    SetShown(m_enemy_group, shown && m_has_enemy_form);
}

void CardSkills::OnHoldPress_hdb_rune() {
    ShowTooltipOnlyMsg(m_rune->GetNode(), m_rune_text->GetText());
}

void CardSkills::OnHoldRelease_hdb_rune() {
    HideTooltip();
}
