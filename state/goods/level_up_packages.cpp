/*
 * Tracks which step of each level-up package was collected last and works out whether the next can
 * be. News from the lobby reply and single collections both end in the update by product id, which
 * stores the step, checks the package and then refreshes the shared red dot. The check reads the
 * player's level and purchases, so a change in either needs RefreshLevelUpPackageRewardable.
 */
#include "state/goods/level_up_packages.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::LevelUpPackage;

namespace {

std::span<const LevelUpPackage> StepsOf(std::string_view product_id) {
    const GameData::JoLevelUpPackageRow* row = Tables().GetLevelUpPackageRow(product_id);
    if (row) return row->l_package_data;
    Log::Error("There is no level-up package {0}", product_id);
    return {};
}

}  // namespace

void LevelUpPackageProgress::CheckRewardable() {
    const std::span<const LevelUpPackage> steps = StepsOf(m_package_id);
    // With nothing collected the first step is next, whatever its id. After step 2, step 3 is
    // looked for; after the last one the search gives end, which is tested before next is read.
    const auto next = m_n_rewarded_id == 0
                          ? steps.begin()
                          : std::ranges::find(steps, WrapAdd(m_n_rewarded_id, 1), &LevelUpPackage::m_n_id);
    m_b_rewardable = next != steps.end() && Player().m_stores.FindPackage(m_package_id) &&
                     Player().profile().level >= next->m_n_require_level;
}

LevelUpPackageProgress& LevelUpPackages::GetLevelUpPackageProgress(std::string_view product_id) {
    for (LevelUpPackageProgress& progress : m_l_levelup_package_progress) {
        if (progress.m_package_id == product_id) return progress;
    }
    return m_l_levelup_package_progress.emplace_back(LevelUpPackageProgress{std::string(product_id)});
}

void LevelUpPackages::UpdateLevelUpPackageProgress(const Optional<protos::LobbyResponse::LevelupPackage>& packages) {
    if (!packages) {
        *this = {};
        return;
    }
    // Each update in the loop works the dot out afresh and could put it out, so its earlier state
    // is kept and merged back.
    const bool had_red_dot = m_b_active_levelup_pkg_red_dot;
    for (const auto& package : packages->rewarded)
        UpdateLevelUpPackageProgress(package.product_id, package.last_reward);
    m_b_active_levelup_pkg_red_dot |= had_red_dot;
}

void LevelUpPackages::UpdateLevelUpPackageProgress(std::string_view product_id, int step_id) {
    const std::span<const LevelUpPackage> steps = StepsOf(product_id);
    // An unknown package has no steps; leaving here avoids making a record for it and calling
    // back() on an empty span.
    if (steps.empty()) return;
    LevelUpPackageProgress& progress = GetLevelUpPackageProgress(product_id);
    progress.m_n_rewarded_id = step_id;
    progress.m_b_all_clear = step_id == steps.back().m_n_id;
    progress.CheckRewardable();
    UpdateRedDot();
}

void LevelUpPackages::RefreshLevelUpPackageRewardable() {
    for (LevelUpPackageProgress& progress : m_l_levelup_package_progress) progress.CheckRewardable();
    UpdateRedDot();
}

void LevelUpPackages::UpdateRedDot() {
    m_b_active_levelup_pkg_red_dot =
        std::ranges::any_of(m_l_levelup_package_progress, &LevelUpPackageProgress::m_b_rewardable);
}
