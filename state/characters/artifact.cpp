/*
 * Takes over an artifact's state from the server, recounts its matching and other pieces, and
 * orders its slots for display.
 */
#include "state/characters/artifact.h"

namespace Own {

void Artifact::UpdateArtifactInfo(int char_no, const protos::Character::Artifact& artifact) {
    m_n_level = artifact.lv;
    m_n_star = artifact.star;
    m_n_match_count = m_n_non_match_count = 0;
    if (!artifact.slots.empty()) m_l_slots = artifact.slots;
    for (int piece : artifact.slots) {
        if (piece != 0) ++(piece == char_no ? m_n_match_count : m_n_non_match_count);
    }
}

std::vector<int> Artifact::SlotOrder(int char_no) const {
    std::vector<int> order;
    int matches = 0;
    for (int slot = 0; slot < std::ssize(m_l_slots); ++slot) {
        const int piece = m_l_slots[slot];
        if (piece == 0) {
            order.push_back(slot);
        } else if (piece == char_no) {
            // Inserting at the front reverses the slots: for wearer 7, the slots {7, 3, 0, 7, 3,
            // 0} give 3, 0, 4, 1, 2, 5.
            order.insert(order.begin(), slot);
            ++matches;
        } else {
            order.insert(order.begin() + matches, slot);
        }
    }
    return order;
}

}  // namespace Own
