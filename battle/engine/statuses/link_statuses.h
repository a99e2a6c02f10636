// The statuses that move hits from their holder to a companion, and the one that receives them.
#pragma once

#include "battle/engine/statuses/altered_status_base.h"

namespace BattleEngine {

// Its holder takes the hits on the characters linked to it, and gains its real payload as damage decrease. It ends
// when no link is left, and its own end ends all links.
class AlteredStatusLinkMain final : public StatusOf<AlteredStatusType::LINK_MAIN> {
public:
    // Counts a linked character, once.
    void MakeLink(int n_sub_char_inst_id);

    // Counts one link less. The character stays in the list, and loses whatever link it has when this one ends.
    void UnLink();

    IntList m_l_linked_sub_inst_id;
    int m_n_linked_sub_count = 0;
    bool dismissing = false;

private:
    void Apply() override;
    void Dismiss() override;
};

// Hits on its holder go to the character whose instance id is its integer payload.
class AlteredStatusLinkSub final : public StatusOf<AlteredStatusType::LINK_SUB> {
    void Dismiss() override;
};

// Hits on its holder go to the foremost visible character of the holder's row.
class AlteredStatusDmgSpread final : public StatusOf<AlteredStatusType::DMG_SPREAD> {
public:
    // That character, which may be the holder. It is remembered in the integer payload while it stays and is visible.
    BeChar& GetSecondTarget();

private:
    void Dismiss() override { m_n_value = 0; }
};

}  // namespace BattleEngine
