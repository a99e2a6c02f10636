/*
 * Derives the stamina limit by adding the player's level to a constant.
 */
#include "state/account/user_info.h"

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/present.h"

int UserProfile::CalculateSoftLimit() const {
    return WrapAdd(Tables().ConstData().m_n_stamina_soft_limit, level);
}
