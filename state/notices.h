// How the player's state reaches the screens, of which it knows none.
//
//     Notices().on_currency_changed.Add(this, &TopBar::Refresh);
#pragma once

#include <functional>
#include <string>

#include "data/enums.h"
#include "platform/scene/handler_list.h"

struct ExploreResult;
namespace GameData {
enum class QuestType : int32_t;
}

// A message or a question for the common dialog.
struct DialogNotice {
    enum class Kind { NOTICE, WARNING, PURCHASE };
    enum class Buttons { OK, YES_NO, COST_YES_NO };

    Kind kind = Kind::NOTICE;
    Buttons buttons = Buttons::OK;
    std::string title;
    std::string message;
    // The price on the button of COST_YES_NO.
    GameData::COST_TYPE cost_type = GameData::COST_TYPE::DIA;
    int cost = 0;
    // Either may be empty. OK counts as yes.
    std::function<void()> on_yes{};
    std::function<void()> on_no{};
};

// The strip that tells of a quest whose term is reached.
struct QuestNotice {
    GameData::QuestType type{};
    std::string title;
    std::string message;
};

// Everything works just the same when nobody listens.
struct StateNotices {
    // GOLD, DIA, GACHA_CHAR or P_CHAR: the currencies of the top bar.
    HandlerList<GameData::ItemCategory> on_currency_changed;
    // Stamina was given or taken as an item. Recharging is silent.
    HandlerList<> on_stamina_changed;
    // The player has a new level, and with it a new stamina limit.
    HandlerList<> on_level_changed;

    HandlerList<const QuestNotice&> on_quest_notice;
    // The guide step that is next to collect has been done.
    HandlerList<> on_guide_step_done;
    // A line to show for a moment, at once.
    HandlerList<const std::string&> on_toast;
    HandlerList<const DialogNotice&> on_dialog;

    HandlerList<> on_go_to_daily_quests;
    // To the tab that sells diamonds.
    HandlerList<> on_go_to_shop;
    // An expedition has come home: state/explore_result.h.
    HandlerList<const ExploreResult&> on_explore_result;
    HandlerList<> on_guild_left;

    // The crusade's opponent is chosen; its game state is to build the enemy party.
    HandlerList<> build_crusade_enemy_party;
};

// They outlast every login, and are emptied with the application's root.
StateNotices& Notices();
