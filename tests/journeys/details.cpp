// Set-ups for a character's details.
#include "features/party/open_details.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"

SET_UP(details_of_wren) {
    Party::OpenDetails(Player().roster.FindByNumber(1), GameData::ContentsType::NONE);
}

SET_UP(details_of_best) {
    Party::OpenDetails(Player().roster.m_l_own_char_info.front(), GameData::ContentsType::NONE);
}

SET_UP(details_of_material) {
    Party::OpenDetails(Player().roster.GetCharInfos(GameData::CharType::STAR).front(), GameData::ContentsType::NONE);
}

SET_UP(details_for_fates) {
    Party::OpenDetails(Player().roster.FindByNumber(3), GameData::ContentsType::CHAR_FATE);
}

SET_UP(details_for_weapon_stars) {
    Party::OpenDetails(Player().roster.m_l_own_char_info.front(), GameData::ContentsType::CHAR_ARTI_STAR_UP);
}
