// The steps of a crusade.
#pragma once

#include <span>

#include "net/request.h"
#include "protocol/battle_summary.h"
#include "protocol/deltas.h"
#include "state/modes/crusade.h"

// Fetches how today's run stands.
Request<> ReqCrusadeInfo();
// Fetches the step that the run has reached. In the middle of an encounter it sends nothing and keeps the step.
Request<> ReqCrusadeContinue();

// Turns a card, and pays diamonds for a second opening. Both answer with drops that are NOT applied yet: the screen
// does that when it has shown them.
Request<Optional<protos::InventoryDelta>> ReqCrusadeSelectCard(int n_selected_card_index);
Request<Optional<protos::InventoryDelta>> ReqCrusadeMoreLoot();

// Reports a won battle with the mana and the allies that are left, and answers with its drops, which are applied. A
// lost one sends and changes nothing. The summary is that of the player's side.
Request<Optional<protos::InventoryDelta>> ReqCrusadeBattle(bool b_win, int n_mana,
                                                           std::span<const Crusade::CharHealth> allies,
                                                           protos::BattleSummary summary);
