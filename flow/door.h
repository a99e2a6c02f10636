// What the other rooms may ask of the game's flow. The plain values of the states stand in state/game_states.h, the
// rules of chapters in state/progress/chapters.h, and the ways to the contents in the lobby's door.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "platform/routine/job.h"
#include "protocol/result_code.h"
#include "state/account/sign_in_types.h"
#include "state/game_state_type.h"

class BattleMode;
namespace BattleEngine {
struct BattleOpenParam;
}
namespace GameData {
enum class ContentsType : int32_t;
}

namespace Flow {

// Leaves the present state and enters another, both inside the call. StageState opens the battle that the state before
// it has prepared; whoever forwards there starts it once it is loaded.
void ForwardState(GAME_STATE_TYPE state);

// Enters StageState with a mode other than the usual one of the present state.
void EnterBattle(const BattleMode& mode);

// Whether a content may be entered now. If not, the player is told why and no content is pending.
bool CheckContents(GameData::ContentsType content);
// Whether the game day has turned and the player is being told so; the caller then stops. The dialog's OK runs the
// action, or leads to the lobby. Unless forced, the news is put off by some minutes.
bool CheckDaySpan(std::function<void()> act_on_confirm = {}, bool b_force_lobby = false);

// Whether a stage of the world, rune or event state may be entered; if not, the player is told why or offered what is
// missing. When the dungeon has closed, the dialog's OK runs the action, which learns whether another event is open.
// The short form asks the present state, or during a battle the one that follows it.
using OnClosed = std::function<void(bool has_other_event)>;
bool VerifyEnterDungeon(GAME_STATE_TYPE state, OnClosed on_closed = {});
bool VerifyEnterDungeon(OnClosed on_closed = {});
// Today's rune dungeon: WHITE_RUNE_DUNGEON or BLACK_RUNE_DUNGEON.
GameData::ContentsType GetOpenRundungeon();

// Whether the raid may be fought now; if not, the player is told why.
bool VerifyRaidTicket();

// Whether the crusade may be entered; if not, the player is told why.
bool CheckEnterCrusade();
// As CheckDaySpan; a fight that could have been continued is forgotten.
bool CheckCrusadeDaySpan(std::function<void()> act_on_confirm = {});
// Both go on with the crusade's screen, and give false when the request has failed. The first fetches the step that the
// run has reached and runs the action before the screen moves; the second turns a card, unless one is turned already.
Job<bool> ContinueCrusade(std::function<void()> act_on_next = {});
Job<bool> SelectCrusadeCard(int n_selected_card_index, bool b_skip_move_motion);

// Whether the arena may be entered; if not, the player is told of the season break or offered a ticket.
bool VerifyEnterArena();
// Whether to go on: in the last minutes before the break the player is asked.
Job<bool> CheckTimeArenaClosed();
// These two give false once the player has been told why not. The first finds an opponent, and takes the caller's
// loading screen away.
Job<bool> FindArenaMatch();
// The second computes the battle and reports it; then it is to be played back. A failure leads out of the party editor,
// if that is on top.
Job<bool> FightArenaMatch();
// The record that plays the reported battle back, on automatic play.
BattleEngine::BattleOpenParam ArenaPlayback();
// Shows a past battle between the two sides of the arena's replay record.
void StartReplayBattle(int rand_seed, bool is_defence);

// Plays the motion with which the title gives way to the lobby, or to the first tutorial.
RoutineHandle PlayTitleTweens(bool b_tutorial);
// Shows the operator's notices.
void ShowNotices();
// The same by itself: only when there are any. It ends when they are closed.
Routine CoShowNews();
// Has the logos and the title follow the device's two sound switches from the next start on.
void MirrorSoundSwitches();

// How a link has ended: with the service's sign-in, or after a good one with the server's answer.
struct LinkResult {
    AuthCode sign_in = AuthCode::SUCCESS;
    protos::ResultCode server{};
};

bool IsGuestAccount();
bool IsSignedIn(PlatformServiceType service);
// Ties one more service to the account; the next start signs in with it silently. Telling the player is up to the
// caller. No link can be undone.
Job<LinkResult> LinkAccount(PlatformServiceType service);
LinkResult UnlinkAccount(PlatformServiceType service);
// The next login asks for the terms again.
void ForgetTerms();
// The address of one of the service's web pages: "policy", "privacy" or "contact".
std::string WebPageUrl(std::string_view page);

}  // namespace Flow
