// A character as the battle editor's rows describe it.
#pragma once

#include "data/npoint.h"

struct CharSlot {
    struct Artifact {
        // Its matching pieces.
        int awaken = 6;
        int level = 60;
        int star = 6;
    };

    // The box before its row.
    bool m_b_use = true;
    // It stands in the manual battle.
    bool m_b_loaded = false;
    // 0 is nobody, and the usual look.
    int id = 1;
    int skin_id = 0;
    int awaken = 9;
    int level = 60;
    int star = 6;
    Artifact weapon;
    Artifact armor;
    // Only the slots of the manual battle have these.
    int inst_id = 0;
    NPoint position;
};
