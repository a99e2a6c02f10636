// What the player's state tells the screens, of which it knows none.
//
//     StateHooks::on_currency_changed.Add(this, &TopBar::Refresh);
#pragma once

#include <string>

#include "data/enums.h"
#include "platform/scene/handler_list.h"

namespace GameData {
enum class QuestType : int32_t;
}

// The strip that tells of a quest whose term is reached.
struct QuestNotice {
    GameData::QuestType type{};
    std::string title;
    std::string message;
};

namespace StateHooks {

// GOLD, DIA, GACHA_CHAR or P_CHAR: the currencies of the top bar.
inline constinit HandlerList<GameData::ItemCategory> on_currency_changed;
// Stamina was given or taken as an item. Recharging is silent.
inline constinit HandlerList<> on_stamina_changed;
// The player has a new level, and with it a new stamina limit.
inline constinit HandlerList<> on_level_changed;

inline constinit HandlerList<const QuestNotice&> on_quest_notice;
// The guide step that is next to collect has been done.
inline constinit HandlerList<> on_guide_step_done;

}  // namespace StateHooks
