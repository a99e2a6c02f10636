// The statuses that change a stat of their holder while they last, and those that change the damage it takes.
#pragma once

#include <type_traits>

#include "battle/engine/be_char.h"

namespace BattleEngine {

// Adds its payload to an extra stat, or subtracts it, and takes that back at its end. An integer stat takes the
// integer payload and a real stat the real one.
template <AlteredStatusType TYPE, auto EXTRA_STAT, int SIGN>
class StatStatus final : public StatusOf<TYPE> {
    void Apply() override { Change(this->m_src_char->*EXTRA_STAT, SIGN); }
    void Dismiss() override { Change(this->m_src_char->*EXTRA_STAT, -SIGN); }

    void Change(int& stat, int sign) const { stat = WrapAdd(stat, WrapMul(sign, this->m_n_value)); }
    void Change(float& stat, int sign) const { stat += static_cast<float>(sign) * this->m_f_percentage_value; }
};

template <AlteredStatusType TYPE, auto EXTRA_STAT>
using Raises = StatStatus<TYPE, EXTRA_STAT, +1>;
template <AlteredStatusType TYPE, auto EXTRA_STAT>
using Lowers = StatStatus<TYPE, EXTRA_STAT, -1>;

using AlteredStatusIncAp = Raises<AlteredStatusType::INC_AP, &BeChar::m_stat_extra_AP>;
using AlteredStatusDecAp = Lowers<AlteredStatusType::DEC_AP, &BeChar::m_stat_extra_AP>;
using AlteredStatusIncDp = Raises<AlteredStatusType::INC_DP, &BeChar::m_stat_extra_DP>;
using AlteredStatusDecDp = Lowers<AlteredStatusType::DEC_DP, &BeChar::m_stat_extra_DP>;
using AlteredStatusIncDpP = Raises<AlteredStatusType::INC_DP_P, &BeChar::m_stat_extra_DP_P>;
using AlteredStatusDecDpP = Lowers<AlteredStatusType::DEC_DP_P, &BeChar::m_stat_extra_DP_P>;
using AlteredStatusIncCri = Raises<AlteredStatusType::INC_CRI, &BeChar::m_stat_extra_CRI>;
using AlteredStatusDecCri = Lowers<AlteredStatusType::DEC_CRI, &BeChar::m_stat_extra_CRI>;
using AlteredStatusIncCriDmg = Raises<AlteredStatusType::INC_CRI_DMG, &BeChar::m_stat_extra_CRI_DMG>;
using AlteredStatusDecCriDmg = Lowers<AlteredStatusType::DEC_CRI_DMG, &BeChar::m_stat_extra_CRI_DMG>;
using AlteredStatusIncDmgInc = Raises<AlteredStatusType::INC_DMG_INC, &BeChar::m_stat_extra_DMG_INC>;
using AlteredStatusDecDmgInc = Lowers<AlteredStatusType::DEC_DMG_INC, &BeChar::m_stat_extra_DMG_INC>;
using AlteredStatusIncDmgDec = Raises<AlteredStatusType::INC_DMG_DEC, &BeChar::m_stat_extra_DMG_DEC>;
using AlteredStatusDecDmgDec = Lowers<AlteredStatusType::DEC_DMG_DEC, &BeChar::m_stat_extra_DMG_DEC>;

// These two also keep their holder from acting.
using AlteredStatusPetrification = Raises<AlteredStatusType::PETRIFICATION, &BeChar::m_stat_extra_DP>;
using AlteredStatusParalysis = Lowers<AlteredStatusType::PARALYSIS, &BeChar::m_stat_extra_DMG_DEC>;

// Trades attack, its integer payload, for defence.
class AlteredStatusIronWall final : public StatusOf<AlteredStatusType::IRON_WALL> {
public:
    explicit AlteredStatusIronWall(int n_inc_defr = 0) : m_n_inc_defr(n_inc_defr) {}

    int m_n_inc_defr;

private:
    void Apply() override { Trade(+1); }
    void Dismiss() override { Trade(-1); }

    void Trade(int sign) {
        m_src_char->m_stat_extra_AP = WrapAdd(m_src_char->m_stat_extra_AP, WrapMul(-sign, m_n_value));
        m_src_char->m_stat_extra_DP = WrapAdd(m_src_char->m_stat_extra_DP, WrapMul(sign, m_n_inc_defr));
    }
};

// Raises the damage that its holder takes by its real payload. It keeps its category even when it is infinite.
template <AlteredStatusType TYPE>
class ReceiveDmgStatus final : public StatusOf<TYPE> {
public:
    ReceiveDmgStatus() : StatusOf<TYPE>(AlteredStatusCategory::INC_RECEIVE_DMG) {}
};

// From every hit, from critical hits, from hidden attackers and from visible ones.
using AlteredStatusIncReceiveDmg = ReceiveDmgStatus<AlteredStatusType::INC_RECEIVE_DMG>;
using AlteredStatusIncReceiveDmgCri = ReceiveDmgStatus<AlteredStatusType::INC_RECEIVE_DMG_CRI>;
using AlteredStatusIncReceiveDmgHide = ReceiveDmgStatus<AlteredStatusType::INC_RECEIVE_DMG_HIDE>;
using AlteredStatusIncReceiveDmgHideNone = ReceiveDmgStatus<AlteredStatusType::INC_RECEIVE_DMG_HIDE_NONE>;

// Lowers the damage from jump and back attackers by its real payload.
using AlteredStatusDefenseUp = StatusOf<AlteredStatusType::DEFENSE_UP>;

}  // namespace BattleEngine
