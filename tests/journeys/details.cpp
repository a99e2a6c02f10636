// Set-ups for the routes into a tab of a character's details.
#include "features/party/open_details.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"

SET_UP(details_for_fates) {
    Party::OpenDetails(Player().roster.FindByNumber(3), GameData::ContentsType::CHAR_FATE);
}

SET_UP(details_for_weapon_stars) {
    Party::OpenDetails(Player().roster.m_l_own_char_info.front(), GameData::ContentsType::CHAR_ARTI_STAR_UP);
}
