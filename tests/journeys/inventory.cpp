// Set-ups for the ways by which guide quests lead into the inventory. No sample quest goes there.
#include "data/local_game_data.h"
#include "features/lobby/door.h"
#include "tests/drive/driver.h"
#include "ui/guide_quest.h"

using GameData::ContentsType;

SET_UP(route_to_rune_growth) {
    Lobby::Route(ContentsType::RUNE_LV_UP);
}

SET_UP(guide_to_rune_growth) {
    GoToGuideQuest({.m_goto = ContentsType::RUNE_LV_UP});
}

SET_UP(guide_to_consumables) {
    GoToGuideQuest({.m_goto = ContentsType::INVENTORY_CONSUME});
}

SET_UP(guide_to_recycling) {
    GoToGuideQuest({.m_goto = ContentsType::ARTI_RECYCLE_WPN});
}
