/*
 * Sends tutorial progress and skin choices, and changes the player's save points and skins after
 * the server's OK, so a refusal leaves both as they were.
 */
#include "net/progress/progress_requests.h"

#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/progress.h"
#include "state/remote_save_data.h"

using namespace protos;

Request<> ReqTutorialInfo() {
    return Send(TutorialInfoRequest(), [](TutorialInfoResponse& reply) {
        // A reply without a tutorial part is applied as one with empty flags.
        Player().m_save_points.UpdateManualPoint(OrEmpty(reply.tutorial).flags);
    });
}

Request<> ReqTutorialComplete(int save_point) {
    return Send(TutorialCompleteRequest{.id = save_point},
                [=](TutorialCompleteResponse&) { Player().m_save_points.UpdateManualPoint(save_point); });
}

Request<> ReqSkinApply(int char_no, int skin_id, bool b_want_dis_apply) {
    // Taking a skin off sends id 0, but ApplySkin still gets the real id: for skin 5 the server
    // sees 0 and the local call gets 5 with the flag set.
    return Send(SkinSelectRequest{.char_no = char_no, .skin_id = b_want_dis_apply ? 0 : skin_id},
                [=](SkinSelectResponse&) { Player().skins.ApplySkin(char_no, skin_id, b_want_dis_apply); });
}

Request<> ReqSkinReward(int64_t char_inst_id, int skin_id) {
    return Send(SkinRewardRequest{.skin_id = skin_id, .char_id = char_inst_id},
                [](SkinRewardResponse& reply) { ApplyDeltas(reply, reply.reward); });
}
