// The skins that the player owns.
#pragma once

#include <vector>

#include "data/tables/character_tables.h"

namespace Own {

struct Skin {
    RECORD(Skin);

    int FIELD(m_n_skin_id);
    // The number of the character that wears it, or 0.
    int FIELD(m_n_char_db_id);
    GameData::SkinType FIELD(m_skin_type);
};

}  // namespace Own

// A skin is worn by all owned characters of one number at once. It changes their looks only.
struct Wardrobe {
    RECORD(Wardrobe);

    bool Owns(int skin_id) const;
    // The skin that characters of this number wear, or 0.
    int WornBy(int char_no) const;
    // Sorts a character's skins: colours before models, then owned ones first, then the higher id.
    void SortSkin(std::vector<GameData::CharSkin>& skins) const;

    // Adds a skin that nobody wears. False when the table lacks it.
    bool Add(int skin_id);
    // Puts a skin on, or takes it off.
    void ApplySkin(int char_no, int skin_id, bool b_take_off);

    std::vector<Own::Skin> FIELD(m_l_own_skin);
};
