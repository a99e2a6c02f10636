/*
 * Fills the editor's panel about one character: profile, portrait, active skill with its area, and
 * main stats. UpdateView first settles which of three cases it has, a raid boss, a scripted enemy
 * of a stage or any other character, since each takes its portrait and skill from a different
 * source. The character and the case are kept for the button that opens the full skill list.
 */
#include "features/party/party_edit/party_edit_char_info.h"

#include "base/log.h"
#include "data/local_game_data.h"
#include "features/common/area_grid.h"
#include "features/common/char_summary.h"
#include "features/common/skill_block.h"
#include "features/party/door.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_summaries.h"
#include "state/party/stage_enemy.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(PartyEditCharInfo);

namespace {

using namespace GameData;

constexpr std::array MAIN_STATS{Stat::AP, Stat::HP, Stat::DP, Stat::CRI, Stat::CRI_DMG};

}  // namespace

bool PartyEditCharInfo::UpdateView(const PartyDraft& draft, const CharRef& character) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(character->m_n_db_id);
    if (!row) return false;
    const bool is_enemy = draft.IsEnemy(character);
    m_character = character;
    m_is_raid_boss = draft.IsRaidBoss(character);
    // A raid boss is scripted even without a stage. An enemy in a mode without one is shown like
    // an owned character.
    m_is_scripted = m_is_raid_boss || (is_enemy && draft.Stage());
    ShowProfile(*row, is_enemy);

    AreaPicture area = AreaOf(*character);
    area.is_enemy = is_enemy;
    std::optional<SkillLevel> skill;
    if (m_is_raid_boss) {
        m_thumb->UpdateViewForRaidBoss(row->id, character->m_n_level);
        skill = {draft.RaidSeason()->m_active_skill_ids.at(0)};
        area = BossArea(draft.RaidSeason()->m_active_aoe_ids.at(0));
    } else {
        skill = m_is_scripted ? ShowStageEnemy(*row, draft.Stage()->m_n_id) : ShowOwned();
    }
    // By now the character is stored and its profile and portrait are painted, so a caller that
    // gets false has a half-filled panel.
    if (!skill) return false;
    SetText(m_area_name, GetCharSkillAreaType(area));
    m_area->UpdateView(area);
    m_skill_block->UpdateView(*skill);
    ShowStats();
    return true;
}

void PartyEditCharInfo::Reset() {
    m_character = nullptr;
    Fold();
}

bool PartyEditCharInfo::IsUnfolded() const {
    return m_stats->IsActive();
}

void PartyEditCharInfo::Fold() const {
    // Set silently, so that the toggle's own handler doesn't run; the stats are hidden by hand
    // below.
    m_stats_toggle->SetSilently(false);
    SetShown(m_stats, false);
}

void PartyEditCharInfo::ShowProfile(const JoCharAllyMasterRow& row, bool is_enemy) {
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, row.id});
    m_battle_types->UpdateView(row.id);
    // Both start as unknown. Speed is filled in below for anybody but an enemy, and power only by
    // ShowOwned, so a scripted enemy keeps both unknown.
    SetText(m_speed, UNKNOWN_VALUE);
    SetText(m_power, UNKNOWN_VALUE);
    if (!is_enemy) SetText(m_speed, m_character->GetTotalStat(Stat::FIRST_ATTACK_POINT));
}

SkillLevel PartyEditCharInfo::ShowOwned() {
    m_thumb->UpdateViewForChar(*m_character);
    SetText(m_power, m_character->m_n_battle_score);
    return SkillOf(*m_character, SkillIndex::ACTIVE);
}

std::optional<SkillLevel> PartyEditCharInfo::ShowStageEnemy(const JoCharAllyMasterRow& row, int stage_id) {
    CharLook look = CharLook::Of(*m_character);
    look.shows_detail = false;
    m_thumb->UpdateViewForChar(look);
    const std::optional<StageEnemy> enemy = RequireStageEnemy(stage_id, row.id);
    if (!enemy) return std::nullopt;
    SkillLevel skill = SkillAt(row, SkillIndex::ACTIVE, enemy->awaken);
    // The level comes from the stage's data, but the skill itself from the character's own list,
    // with 0 when that is empty.
    skill.skill_id = m_character->m_l_skill_id.empty() ? 0 : m_character->m_l_skill_id.front();
    return skill;
}

void PartyEditCharInfo::ShowStats() {
    for (size_t i = 0; i < MAIN_STATS.size(); ++i) {
        // Names and values are matched to MAIN_STATS by index, so the panel needs at least as many
        // of each, in the same order.
        SetText(m_stat_names.at(i), LocalGameData::GetStatLocale(MAIN_STATS[i]));
        SetText(m_stat_values.at(i), m_character->GetTotalStatString(MAIN_STATS[i]));
    }
}

void PartyEditCharInfo::OnClick_btn_right_add() {
    Party::ShowSkills(m_character, m_is_scripted, m_is_raid_boss);
}
