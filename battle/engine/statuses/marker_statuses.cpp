// The one mark that has a rule of its own.
#include "battle/engine/statuses/marker_statuses.h"

#include "battle/engine/battle_caster.h"

namespace BattleEngine {

bool AlteredStatusHide::IsApplyable() const {
    return AlteredStatusBase::IsApplyable() && m_bc->GetOwnSideCharList(m_src_char->m_side, false).size() > 1;
}

}  // namespace BattleEngine
