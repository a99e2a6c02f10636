// Whom an active skill would hit, as the party editor and the battle screen show it beforehand.
#pragma once

#include <optional>
#include <vector>

#include "data/enums.h"
#include "data/npoint.h"

// A character as the preview sees it.
struct PreviewFigure {
    NPoint point;
    GameData::CharBattleType battle_type = GameData::CharBattleType::NONE;
    // An opponent who is not revealed.
    bool is_hidden = false;
};

struct PreviewAim {
    PreviewFigure caster;
    bool is_enemy = false;
    // The candidates are of the caster's own side.
    bool at_own_side = false;
    GameData::TargetOrder order = GameData::TargetOrder::FIRST;
    // Against a raid's boss nobody jumps and nobody blocks.
    bool is_raid = false;
};

struct PreviewedTarget {
    bool operator==(const PreviewedTarget&) const = default;

    NPoint point;
    // The defence with which it stops the attack; UNKNOWN when it is hidden.
    GameData::CharBattleType blocked_by = GameData::CharBattleType::NONE;
};

// The main target among the candidates, or none.
std::optional<PreviewedTarget> ChoosePreviewedTarget(const PreviewAim& aim, std::vector<PreviewFigure> candidates);
// The cells that an area covers around a target; none for an unknown area.
std::vector<NPoint> CellsOfArea(int aoe_id, NPoint target, bool is_enemy_casting);
