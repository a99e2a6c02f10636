/*
 * Shows the season's boss from the solo raid's state and the season table, and its figure through
 * the shared character viewer. UpdateView fills in texts, areas and skills, while CoEnter loads
 * the figure before the panel plays in. On disabling, the picture is emptied and the viewer
 * released. The boss's id is the key to the name, the season's row, the figure and the
 * illustration.
 */
#include "features/raid/boss_info_panel.h"

#include <algorithm>

#include "battle/view/figure/u_char_mgr.h"
#include "features/common/area_grid.h"
#include "features/common/skill_block.h"
#include "features/party/door.h"
#include "platform/controls/drag_spin.h"
#include "platform/widgets/texture_widget.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(BossSkillSlot);
REGISTER_COMPONENT(BossInfoPanel);

namespace {

constexpr float BOSS_SCALE = 0.35f;
// The enemy's half of the battle's grid.
constexpr int FIRST_COLUMN = 5;
constexpr int ROWS = 3;

int BossId() {
    return Player().m_solo_raid.m_n_season_boss_id;
}

// The table's lists may be shorter than the panel's slots. A missing skill becomes 0, which hides
// its slot.
int AtOrZero(const std::vector<int>& numbers, size_t index) {
    return index < numbers.size() ? numbers[index] : 0;
}

}  // namespace

void BossSkillSlot::ShowActive(int skill_id, int aoe_id) {
    SetShown(this, skill_id != 0);
    m_block->UpdateView({skill_id});
    // The area is an optional node that is used unchecked here, so a slot for active skills must
    // have it. The same goes for the level label in ShowPassive.
    m_area->UpdateView(BossArea(aoe_id));
}

void BossSkillSlot::ShowPassive(int skill_id, int needed_level, int boss_level) {
    SetShown(this, skill_id != 0);
    m_block->UpdateView({skill_id, GameData::SkillIndex::SKILL_0});
    // The needed level itself is enough: a skill that needs 10 is locked at 9 and open at 10.
    m_block->ShowLock(boss_level < needed_level);
    SetText(m_needed_level, LevelText(needed_level));
}

void BossInfoPanel::UpdateView() {
    const int level = Player().m_solo_raid.currentBossLevel();
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, BossId()});
    SetText(m_level, LevelText(level));
    const GameData::JoSoloRaidSeasonRow* season = Tables().GetSoloRaidSeasonData(BossId());
    // Without a row for the season, name and level are still shown, and the areas and skills are
    // left as they were.
    if (!season) return;

    m_attack_area->UpdateView(BossArea(season->m_n_normal_aoe_id));
    UpdateViewBossHitAoe(season->m_l_hit_aoe);
    for (size_t i = 0; i < m_actives.size(); ++i)
        m_actives[i]->ShowActive(AtOrZero(season->m_active_skill_ids, i), AtOrZero(season->m_active_aoe_ids, i));
    for (size_t i = 0; i < m_passives.size(); ++i) {
        m_passives[i]->ShowPassive(AtOrZero(season->m_passive_skill_ids, i), AtOrZero(season->m_passive_req_lvs, i),
                                   level);
    }
}

void BossInfoPanel::UpdateViewBossHitAoe(const std::vector<NPoint>& points) {
    for (int i = 0; i < std::ssize(m_hit_cells); ++i) {
        // Cells run column by column, so the quotient gives the column and the remainder the row.
        // Cell 4 is column 5 + 4 / 3 = 6, row 4 % 3 = 1.
        const bool is_hit = std::ranges::count(points, NPoint(FIRST_COLUMN + i / ROWS, i % ROWS)) > 0;
        m_hit_cells[i]->SetColor(is_hit ? m_hit_color : m_idle_color);
    }
}

Job<> BossInfoPanel::LoadChar() {
    UCharMgr& viewer = *UCharMgr::inst();
    viewer.ShowOn(*m_picture, *m_spin);
    return viewer.UpdateBoss(Tables().GetCharPrfName(BossId(), 0), Vec3::All(BOSS_SCALE));
}

Routine BossInfoPanel::CoEnter() {
    // Held until the routine ends, so it spans both the loading and the tween.
    const InputHold hold;
    // Puts the panel at the start of its tween at once, so that it does not stand there finished
    // while the figure loads.
    PlayBasicTween({.forward = false, .immediately = true});
    co_await LoadChar();
    co_await PlayBasicTween({});
}

// The raid's screen takes the cover away once its host is there.
Routine BossInfoPanel::CoLeave() {
    co_await PlayBasicTween({.forward = false});
    co_await ShowLoading(LoadingImgType::loading_blur_force);
}

void BossInfoPanel::OnDisableProcess() {
    m_picture->SetTexture({});
    // The viewer may already be gone when the panel is disabled, hence the test.
    if (const Ref<UCharMgr> viewer = UCharMgr::inst()) viewer->Release();
}

void BossInfoPanel::OnClick_btn_boss_info_add() {
    // No boss may come back, and then there are no stats to show.
    if (const CharRef boss = Player().m_solo_raid.MakeBoss()) Party::ShowStats(boss);
}

void BossInfoPanel::OnClick_btn_open_illust() {
    Party::ShowBossIllustration(BossId());
}

void BossInfoPanel::OnClick_btn_spin_char() {
    UCharMgr::inst()->OnClickMChar();
}
