/*
 * Plays a crusade run step by step against the server and keeps its state in the player's crusade
 * record, which Run() reaches. ReqCrusadeInfo sets up the run, ReqCrusadeContinue brings the
 * current step with its cards, and ReqCrusadeSelectCard turns one of them and brings the step that
 * follows. If the card is an opponent, the battle's outcome goes out through ReqCrusadeBattle.
 * Watch points from cards and battles are added to the same total.
 */
#include "net/modes/crusade_requests.h"

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"

using namespace protos;
using Card = protos::CrusadeState::Card;

namespace {

Crusade& Run() {
    return Player().m_crusade;
}

void AddWatchPoints(int points) {
    Run().m_user.watch_point = WrapAdd(Run().m_user.watch_point, points);
}

// Reads the cards of the stored step, so the reply's step has to be stored first. A position
// outside the list counts as a hidden card and does nothing; a negative index becomes a huge
// size_t and ends up there too.
void ActOnTurnedCard(size_t position) {
    const std::vector<Card>& cards = Run().m_step.cards;
    const Card card = position < cards.size() ? cards[position] : Card::Hidden;
    if (card == Card::Clear) {
        Run().NoteCleared();
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_CRUSADE_CLEAR, false);
    } else if (card == Card::EncounterUser) {
        Run().SetOpponentsStat();
    }
}

}  // namespace

Request<> ReqCrusadeInfo() {
    return Send(CrusadeInfoRequest(), [](CrusadeInfoResponse& reply) {
        Crusade& run = Run();
        run.UpdateContinueInfoReset(true);
        run.m_b_clear = reply.clear;
        // A cleared run keeps neither step nor user. Dropping the user from the reply makes the
        // lines below store an empty one and apply an empty party.
        if (reply.clear) {
            run.m_step = {};
            reply.user.reset();
        }
        run.m_user = OrEmpty(reply.user);
        run.m_n_last_info_time = SecondsOf(reply.when);
        Crusade::ApplyCrusadeParty(OrEmpty(run.m_user.party));
    });
}

Request<> ReqCrusadeContinue() {
    if (Run().IsInEncounter()) {
        // The cards can be chosen from again, while the step and the opponent stay as they were.
        Run().m_process_type = Crusade::ProcessType::SELECTABLE;
        return Request<>::Done();
    }
    return Send(CrusadeContinueRequest(), [](CrusadeContinueResponse& reply) {
        Crusade& run = Run();
        run.m_step = OrEmpty(reply.step);
        run.m_process_type = Crusade::ProcessType::SELECTABLE;
        // Whoever went elsewhere after the last win has not been shown its points, and won't be.
        run.m_n_get_watch_point = 0;
        // Comes after the new step is stored, as in ActOnTurnedCard.
        run.SetOpponentsStat();
        ApplyDelta(reply.quest);
        run.m_b_crusade_red_dot = false;
    });
}

Request<Optional<InventoryDelta>> ReqCrusadeSelectCard(int n_selected_card_index) {
    return Send(CrusadeSelectCardRequest{.card = n_selected_card_index}, [=](CrusadeSelectCardResponse& reply) {
        Crusade& run = Run();
        run.m_step = OrEmpty(reply.step);
        run.m_f_card_param = reply.param;
        run.m_process_type = Crusade::ProcessType::SELECTED;
        // The party is replaced only when the reply brings one; otherwise the run keeps the party
        // it has.
        if (reply.party) {
            run.m_user.party = reply.party;
            Crusade::ApplyCrusadeParty(*reply.party);
        }
        ActOnTurnedCard(n_selected_card_index);
        AddWatchPoints(reply.watch_point);
        // A mana of 0 in the reply leaves the run's mana unchanged.
        if (reply.mana != 0) run.m_user.mana = reply.mana;
        ApplyDelta(reply.quest);
        return std::move(reply.drops);
    });
}

Request<Optional<InventoryDelta>> ReqCrusadeMoreLoot() {
    const CrusadeMoreLootRequest request{.dia = Tables().ConstData().crusade_watch_dia_open_cost,
                                         .has_dia = Player().wallet().diamondTotal()};
    return Send(request, [](CrusadeMoreLootResponse& reply) {
        // The diamonds are settled here at once, although the drops are left to the caller.
        Player().wallet().ApplyRemainDia(reply.dia);
        return std::move(reply.drops);
    });
}

Request<Optional<InventoryDelta>> ReqCrusadeBattle(bool b_win, int n_mana, std::span<const Crusade::CharHealth> allies,
                                                   BattleSummary summary) {
    if (!b_win) return Request<Optional<InventoryDelta>>::Done();

    // Has to come before the report is built, because its user_party is taken from the run that
    // this line changes.
    Run().UpdateUserPartyChar(allies);
    const CrusadeBattleReportRequest report{.win = true,
                                            .mana = n_mana,
                                            .user_party = Run().ChangedSinceSnapshot(),
                                            .summary = std::move(summary),
                                            .opponent = Run().m_n_opponent_idx};
    return Send(report, [n_mana](CrusadeBattleReportResponse& reply) {
        Crusade& run = Run();
        // The same points are kept twice, as the last gain and within the total: with 40 held and
        // 15 won, the gain is 15 and the total 55.
        run.m_n_get_watch_point = reply.watch_point;
        AddWatchPoints(reply.watch_point);
        Crusade::ApplyCrusadeParty(OrEmpty(run.m_user.party));
        // The reply isn't asked for the mana; the value that was reported becomes the run's.
        run.m_user.mana = n_mana;
        // The drops are applied before the last line moves them out of the reply.
        ApplyDelta(reply.drops);
        run.m_n_opponent_idx = Crusade::NONE_CHOSEN;
        return std::move(reply.drops);
    });
}
