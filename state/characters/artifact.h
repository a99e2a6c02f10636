// A character's weapon or armour.
#pragma once

#include <vector>

#include "base/record.h"
#include "protocol/common.h"

namespace Own {

// It has a level, stars, and six slots for pieces. A piece bears a character's number, and matches when that is the
// wearer's own.
struct Artifact {
    RECORD(Artifact);
    static constexpr int SLOT_COUNT = 6;

    // Takes the server's word. Without slots in it, the old ones stay and count for nothing.
    void UpdateArtifactInfo(int char_no, const protos::Character::Artifact& artifact);
    bool HasPieces() const { return m_n_match_count != 0 || m_n_non_match_count != 0; }
    // The slots' indexes as screens show them: matching pieces, then other pieces, each from the last slot to the
    // first; then the empty slots from the first to the last.
    std::vector<int> SlotOrder(int char_no) const;

    int FIELD_DEFAULT(m_n_level, 1);
    int FIELD_DEFAULT(m_n_star, 1);
    int FIELD(m_n_match_count);
    int FIELD(m_n_non_match_count);
    std::vector<int> FIELD_DEFAULT(m_l_slots, std::vector<int>(SLOT_COUNT));  // 0 is empty
};

}  // namespace Own
