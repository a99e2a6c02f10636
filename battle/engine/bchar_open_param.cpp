// Look-ups in a character's open record.
#include "battle/engine/bchar_open_param.h"

#include <algorithm>
#include <utility>

#include "base/text.h"

namespace BattleEngine {

// Skills and areas stay empty here. The caller has to add at least two areas toward enemies before
// CheckBattleOpenParam accepts the record.
BCharOpenParam::BCharOpenParam(int db_id, NPoint pos, int lv, int star, int awaken, std::vector<ArtiParam> l_arti_param,
                               std::vector<StatParam> l_stat_param)
    : m_n_db_id(db_id),
      m_pos(pos),
      m_n_lv(lv),
      m_n_star(star),
      m_n_awaken(awaken),
      m_l_stat_param(std::move(l_stat_param)),
      m_l_arti_param(std::move(l_arti_param)) {}

// An entry made with a float is found as well, but yields 0 and not -1, because its whole-number
// value was never set.
int BCharOpenParam::GetIntStat(Stat stat) const {
    const auto entry = std::ranges::find(m_l_stat_param, stat, &StatParam::m_stat);
    return entry == m_l_stat_param.end() ? -1 : entry->m_n_value;
}

// The reverse holds here: an entry made with an int yields 0.
float BCharOpenParam::GetFloatStat(Stat stat) const {
    const auto entry = std::ranges::find(m_l_stat_param, stat, &StatParam::m_stat);
    return entry == m_l_stat_param.end() ? -1.0f : entry->m_f_value;
}

}  // namespace BattleEngine
