// Bought packages whose rewards open step by step as the player's level rises.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "protocol/lobby.h"

// How far one package is collected.
struct LevelUpPackageProgress {
    // Finds out whether the package is bought and the player has the level for its next step.
    void CheckRewardable();

    std::string m_package_id;
    // The last step that was collected, or 0.
    int m_n_rewarded_id = 0;
    bool m_b_rewardable = false;
    bool m_b_all_clear = false;
};

// The player's level-up packages, and the red dot that tells of a step to collect.
class LevelUpPackages {
public:
    RECORD(LevelUpPackages);

    // Makes the record when it is missing, which moves the others.
    LevelUpPackageProgress& GetLevelUpPackageProgress(std::string_view product_id);
    // Takes what the lobby reply tells. A red dot that is on stays on, unless it tells of no packages at all.
    void UpdateLevelUpPackageProgress(const Optional<protos::LobbyResponse::LevelupPackage>& packages);
    // A step has been collected.
    void UpdateLevelUpPackageProgress(std::string_view product_id, int step_id);
    // For when the player's level or the bought packages have changed.
    void RefreshLevelUpPackageRewardable();

    std::vector<LevelUpPackageProgress> m_l_levelup_package_progress;
    bool FIELD(m_b_active_levelup_pkg_red_dot);

private:
    void UpdateRedDot();
};
