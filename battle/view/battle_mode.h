// What sets the modes of battle apart: the story, a rune dungeon, an event, the arena, the raid, the crusade.
//
// Each mode is one constant object in its own room. The party editor, the battle's view and the result screen ask it
// and know none by name, so whoever changes or adds a mode reads one place:
//
//     Party::OpenPartyEdit(ModeOf(GAME_STATE_TYPE::CrusadeState), &opponent);   // the editor hands it to the battle
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/engine/battle_types.h"
#include "battle/view/result_offer.h"
#include "net/request.h"
#include "platform/routine/job.h"
#include "platform/routine/routine.h"
#include "state/characters/char_info.h"
#include "state/game_states.h"
#include "state/party/party_type.h"

class Node;
namespace BattleEngine {
struct BattleOpenParam;
}

// What differs in a value only.
struct BattleLook {
    // The state that the game returns to, the saved party that fights, and the kind of battle.
    GAME_STATE_TYPE state = GAME_STATE_TYPE::None;
    PartyType party = PartyType::NONE;
    BattleEngine::BATTLE_TYPE type{};
    // It is a stage of a chapter, with a term, drops and stars; and one of the story.
    bool is_stage = false;
    bool is_story = false;
    // The enemies are another player's party.
    bool is_pvp = false;

    // The party editor: its music, and whether the lobby's begins on the way back; the word on its start button, and
    // whether that takes one of the tickets; and the title and the question before it is left, if that loses something.
    std::string_view editor_music = "snd_bgm_battle_party";
    bool plays_lobby_music = true;
    UiText start_label{1090};
    bool takes_ticket = false;
    std::optional<std::pair<UiText, UiText>> leave_question{};
    // The party is only set up. There is nobody to fight.
    bool is_set_up_only = false;
    bool takes_presets = true;
    bool has_tips = false;
    // Wounds show, and whoever has no health left stays behind.
    bool carries_wounds = false;
    // Of the opponents: they come without an attack order, or keep it secret; their strength means nothing beside that
    // of the party; and their speed counts but isn't told.
    bool orders_enemies = false;
    bool hides_order = false;
    bool compares_strength = true;
    bool hides_speed = false;

    // The battle: its music; whether its screen counts toward a stage's stars; the warning before the last round.
    std::string_view music = "snd_bgm_battle_normal";
    bool counts_stars = false;
    UiText last_round_warning{1521};
    // Both players are presented before it, and named while it lasts.
    bool names_players = false;
    // It has been decided on automatic play, and is shown as it went.
    bool plays_itself = false;
    // It was fought before: it begins at once and has no result.
    bool is_replay = false;
    // The player may begin it anew, in the place of a pause; and may give it up.
    bool can_reset = false;
    bool can_give_up = true;
    // Its report names the party.
    bool reports_party = true;

    // The result: the words on the button that leaves it, the delays of its contents and of its buttons, and the
    // seconds from its music to the end of its motion.
    UiText leave_label{2231};
    float contents_delay = 1;
    float buttons_delay = 1.2f;
    float motion_seconds = 3;
    // Among the drops only runes, gold and rune points are told.
    bool drops_runes = false;
};

// The rules of a mode. It has no fields of its own: what changes stands in the player's state. Its routines are awaited
// by the screen that asks, and end with it.
class BattleMode : public BattleLook {
public:
    explicit constexpr BattleMode(const BattleLook& look) : BattleLook(look) {}
    // A copy would be of this class, and know no rule.
    BattleMode(const BattleMode&) = delete;
    BattleMode& operator=(const BattleMode&) = delete;

    // The record that opens the battle. With none the game's state makes it.
    virtual std::optional<BattleEngine::BattleOpenParam> MakeBattle() const;
    // The battlefield, over which the party is edited too. Empty for a row that is missing.
    virtual std::string Map() const;
    // The entries that a battle takes, if it takes any.
    virtual std::optional<BattleTickets> Tickets() const { return std::nullopt; }
    // Whether nobody may enter at this time; and whether there is room for what a battle brings.
    virtual bool IsClosed() const { return false; }
    virtual bool HasRoom() const { return true; }

    // The party editor. Whom it offers, the mana that is carried over, and how many opponents are kept secret.
    virtual std::vector<CharRef> Candidates() const;
    virtual std::optional<int> Mana() const { return std::nullopt; }
    virtual int SecretOpponents() const { return 0; }
    // The stamina that a start takes, if it takes any; and whether the stage is still to be won.
    virtual std::optional<int> StaminaCost() const { return std::nullopt; }
    virtual bool IsFirstAttempt() const { return false; }
    // Whether it may be fought in a series, and how often now; none when not even once.
    virtual bool MayRepeat() const { return false; }
    virtual std::optional<int> MostRepeats() const { return std::nullopt; }
    // Start was tapped: checks, commits the party, asks the server, and enters the battle by the editor's door.
    virtual Routine CoStart() const;
    // Runs from the editor's opening until the start or the way back.
    virtual Routine CoWhileEditing() const;
    // Leads back to the screen that the editor was opened from, or to the lobby, behind a loading screen.
    virtual Routine CoBackFromEditor(bool to_lobby) const;

    // The battle. Presents its players, over the editor; runs while it is fought.
    virtual Routine CoPresentPlayers() const;
    virtual Routine CoWhileFighting() const;
    virtual bool OffersAutoPlay() const { return !plays_itself; }
    virtual void Reset() const {}
    // After the last blow: reports it and shows its result, or leaves.
    virtual Routine CoFinish(bool is_win) const;
    // Puts the next battle of a series into the manager's last record. On every way out it ends the job: with false
    // once the player has been told why the series can't go on.
    virtual Routine CoNextOfSeries(Job<bool> made) const;

    // The result. What it offers.
    virtual ResultOffer Offer(bool is_win) const;
    // Whether it can be left for the state after the battle. If not, the player is being told why.
    virtual bool MayLeave() const { return true; }
    // It is being left for elsewhere. What is still to be reported comes first, and may keep the player here.
    virtual void LeaveFor(std::function<void()> leave) const { leave(); }
    // It is being left by the button that does only that.
    virtual void GiveUp() const {}
    // The same battle once more, and the next one. Each makes the checks of the mode's entrance first.
    virtual void Retry() const {}
    virtual void GoOn(bool is_win) const;
};

// The mode of the battle on show, or of the last one. That of the tools' battles is empty.
const BattleMode& Mode();
// The mode that the battles of a state have, unless they are handed another. Empty for a state without battles.
const BattleMode& ModeOf(GAME_STATE_TYPE state);
bool RegisterBattleMode(const BattleMode& mode);
// Enters StageState with a mode other than the usual one of the present state.
void EnterBattle(const BattleMode& mode);

// Stands below the constant, and makes it the mode of its state.
#define REGISTER_BATTLE_MODE(mode) [[maybe_unused]] static const bool IS_REGISTERED_##mode = RegisterBattleMode(mode)

inline GAME_STATE_TYPE& StateAfterBattle() {
    return GameStates::Get().m_state_after_battle;
}
// Whether a series of battles is running.
bool IsChainActive();

// Plays the slide and the fade with which a node comes in, after so many seconds.
void SlideIn(const Node& node, float delay);
// Both bring the loading screen up and close the battle. A next step takes the place of the entry into the state after
// it: it opens a screen that takes the loading screen away, and holds nothing but its mode, since all else is gone.
Routine CoLeaveBattle();
void CloseBattleBehindLoading(std::function<void()> next_step = {});
// Whether the player knows of a report that has failed. A busy server is elsewhere passed over in silence, but nobody
// is to lose a battle to it without a word.
bool IsLossKnown(const Outcome& report);
// After a report that was refused or has not arrived. Of the latter the player has been told.
Routine CoLeaveUnreported(Outcome outcome);
