// Whom a character of the editor would hit from a cell.
#pragma once

#include <vector>

#include "battle/view/target_preview.h"
#include "state/characters/char_info.h"

class PartyDraft;

// One side's share of an active skill.
struct SkillPreview {
    bool at_own_side = false;
    PreviewedTarget target;
    std::vector<NPoint> cells;
};

// The main share and, for a skill that is shown on its own side, then the one on the other. A share without a target
// is left out. The character need not stand on the cell, nor be in a party; it acts for the side that the cell is on.
std::vector<SkillPreview> PreviewSkill(const PartyDraft& draft, const CharRef& character, NPoint from);
