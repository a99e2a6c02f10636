// The battles for the stages of a chapter: the story's, a rune dungeon's and an event's.
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/lessons.h"
#include "features/common/shared_texts.h"
#include "features/common/tutorials_done.h"
#include "features/party/door.h"
#include "features/stage/door.h"
#include "net/modes/dungeon_requests.h"
#include "protocol/result_codes.h"
#include "state/party/stage_enemy.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/screen.h"

namespace {

using namespace GameData;
using BattleEngine::BATTLE_TYPE;
using enum GAME_STATE_TYPE;

constexpr UiText RETRY{1438};
constexpr UiText TO_LOBBY{1635};
constexpr UiText NEXT_STAGE{2042};
constexpr UiText TO_EVENT{2820};
constexpr UiText TO_RUNE_DUNGEON{3234};

constexpr ResultOffer RETRY_ONLY{.main_label = RETRY, .main_action = GoToType::RETRY};
constexpr ResultOffer RETRY_OR_NEXT{.retry = true, .main_label = NEXT_STAGE};

// The first stages lead the player by the hand: after these the way goes to the lobby, and up to this one straight on.
constexpr int STAGES_BEFORE_LOBBY[] = {2, 4};
constexpr int LAST_GUIDED_STAGE = 10;
// The story offers automatic play once a later stage is cleared.
constexpr int LAST_MANUAL_STAGE = 2;
// So many characters, or runes, fill the inventory.
constexpr int CAPACITY = 500;
// The real time between the end of a battle with stories and its report.
constexpr float BREATH_SECONDS = 0.5f;

// What the three have in common. The chapter map has chosen the stage.
class StageMode : public BattleMode {
public:
    // The look is all that a mode is given. What concerns the chosen stage is read from the game
    // states at each call.
    explicit constexpr StageMode(const BattleLook& look) : BattleMode(look) {}

    std::string Map() const override { return Stage() ? Stage()->m_stage_prf_name : ""; }

    // A stage that the tables don't know costs 0. That is not the same as no value, which
    // EventMode gives for a chapter that isn't entered with stamina.
    std::optional<int> StaminaCost() const override { return Stage() ? Stage()->m_n_enter_stamina : 0; }
    bool IsFirstAttempt() const override;
    bool MayRepeat() const override;
    std::optional<int> MostRepeats() const override;
    Routine CoStart() const override;

    Routine CoFinish(bool is_win) const override;
    Routine CoNextOfSeries(Job<bool> made) const override;

    ResultOffer Offer(bool is_win) const override;
    void Retry() const override;

protected:
    // The mode's state picks the choice that belongs to it, so the shared methods work on the
    // story's, the rune dungeon's or the event's without telling them apart.
    GameStates::Dungeon& Choice() const { return GameStates::Get().DungeonOf(state); }
    const JoChapterStageRow* Stage() const { return Tables().GetChapterStageData(Choice().m_n_current_stage_id); }
    const ChapterInfo* Progress() const { return Player().m_dungeons.GetChapterInfo(Choice().m_n_current_chapter_id); }
};

// The story's and an event's stages may have stories, which are told before the report.
class StoriedMode : public StageMode {
public:
    using StageMode::StageMode;

    Routine CoFinish(bool is_win) const override;
};

class StoryMode : public StoriedMode {
public:
    constexpr StoryMode()
        : StoriedMode({.state = WorldState,
                       .party = PartyType::NORMAL_DUNGEON,
                       .type = BATTLE_TYPE::NORMAL_DUNGEON,
                       .is_stage = true,
                       .is_story = true,
                       .has_tips = true,
                       .counts_stars = true}) {}

    bool HasRoom() const override { return Player().roster.GetOwnCharCount() < CAPACITY; }

    bool IsFirstAttempt() const override;
    // Each stage up to the last cleared one may be repeated, whatever its stars, where the base
    // asks for at least one star.
    bool MayRepeat() const override { return !IsFirstAttempt(); }

    bool OffersAutoPlay() const override { return Player().m_dungeons.m_n_last_dungeon_stage_id > LAST_MANUAL_STAGE; }

    ResultOffer Offer(bool is_win) const override;
    void GoOn(bool is_win) const override;

private:
    static ResultOffer OfferAfterWin();
};

// A rune dungeon is open on certain days only, so both Retry and GoOn pass MayLeave before they
// close the result. Room is counted in runes here, not in characters.
class RuneMode : public StageMode {
public:
    constexpr RuneMode()
        : StageMode({.state = RuneState,
                     .party = PartyType::RUNE_DUNGEON,
                     .type = BATTLE_TYPE::RUNE_DUNGEON,
                     .is_stage = true,
                     .leave_label = TO_RUNE_DUNGEON,
                     .drops_runes = true}) {}

    bool IsClosed() const override { return !Chapters::CheckTodayEntrance(Choice().m_n_current_chapter_id); }
    bool HasRoom() const override { return std::ssize(Player().runes.m_l_own_rune) < CAPACITY; }

    bool MayLeave() const override;
    void Retry() const override;
    void GoOn(bool is_win) const override;
};

// An event can end while its battle is still being fought, so Retry and GoOn check the entrance
// again. Its chapters form a schedule of rising difficulty, which IsFirstAttempt takes into
// account.
class EventMode : public StoriedMode {
public:
    constexpr EventMode()
        : StoriedMode({.state = EventState,
                       .party = PartyType::EVENT_DUNGEON,
                       .type = BATTLE_TYPE::EVENT_DUNGEON,
                       .is_stage = true,
                       .has_tips = true,
                       .counts_stars = true,
                       .reports_party = false,
                       .leave_label = TO_EVENT}) {}

    bool IsClosed() const override { return !Chapters::CheckEventEntrance(false); }

    std::optional<int> StaminaCost() const override;
    bool IsFirstAttempt() const override;
    // The base gives no value when the stamina doesn't suffice for one entry. For an event that
    // becomes 0.
    std::optional<int> MostRepeats() const override { return StageMode::MostRepeats().value_or(0); }

    void Retry() const override;
    void GoOn(bool is_win) const override;
};

// One constant of each mode serves all its battles, and it lives as long as the program. Callbacks
// may therefore keep a pointer to it, as the one in StageMode::Retry does.
constexpr StoryMode STORY;
constexpr RuneMode RUNE;
constexpr EventMode EVENT;
REGISTER_BATTLE_MODE(STORY);
REGISTER_BATTLE_MODE(RUNE);
REGISTER_BATTLE_MODE(EVENT);

void LeaveForLobby() {
    BattleScreens::CloseResult(LobbyState);
}

// The party editor.

bool StageMode::IsFirstAttempt() const {
    // The index counts from 0: with 3 stages cleared, index 3 is a first attempt and index 2 is
    // not. Without any progress the limit is 0, so the first stage counts as new too.
    return Choice().m_n_current_stage_index >= (Progress() ? Progress()->m_n_clear_stage_num : 0);
}

bool StoryMode::IsFirstAttempt() const {
    // Compares stage ids instead of indexes, because the story's progress is one id that runs on
    // through the chapters.
    return Choice().m_n_current_stage_id > Player().m_dungeons.m_n_last_dungeon_stage_id;
}

bool EventMode::IsFirstAttempt() const {
    // Once a chapter with a higher id has been reached, the chosen one counts as done, whatever
    // its own progress says. With 12 as the last chapter and 11 chosen, no stage is a first
    // attempt; with 12 chosen, the base decides.
    const bool has_harder_open =
        GameStates::Get().event.m_n_last_event_dungeon_chapter_id > Choice().m_n_current_chapter_id;
    return !has_harder_open && StageMode::IsFirstAttempt();
}

bool StageMode::MayRepeat() const {
    // As an unsigned number, an index of -1 becomes huge, so the size test below turns it away
    // along with those past the end.
    const size_t index = Choice().m_n_current_stage_index;
    return Progress() && index < Progress()->m_arr_star_count_each_stage.size() &&
           Progress()->m_arr_star_count_each_stage[index] != 0;
}

std::optional<int> StageMode::MostRepeats() const {
    // With 25 stamina and a cost of 6 the result is 4, and with 5 stamina there is no value. A
    // cost of 0, or none, gives 0, which also keeps the division from a zero divisor.
    const int stamina = Player().stamina().value(), cost = StaminaCost().value_or(0);
    if (stamina < cost) return std::nullopt;
    return cost > 0 ? stamina / cost : 0;
}

std::optional<int> EventMode::StaminaCost() const {
    const auto* chapter = Tables().GetChapterMasterData(Choice().m_n_current_chapter_id);
    // Only a chapter that is entered with stamina has such a cost. MostRepeats then reckons with
    // 0.
    if (!chapter || chapter->m_enter_type != EnterType::STAMINA) return std::nullopt;
    return StageMode::StaminaCost();
}

// Takes the player from the party editor into battle: the entrance is checked, the party is
// committed, the server is asked, and only its consent opens the battle.
Routine StageMode::CoStart() const {
    // A rune dungeon that has closed, and an event that is gone, have no map to go back to.
    if (!Stage::VerifyEnterDungeon(state, [](bool has_map) { Party::LeavePartyEdit(!has_map); })) co_return;
    // Done after the check, so a refused entry commits nothing, and before the request, which
    // names the party to enter with.
    Party::CommitParty();
    const auto entered = co_await Busy(ReqDungeonEnterRequest(Choice().m_n_current_stage_id, party));
    // The check above can pass and the server still find the dungeon closed. This answer gets its
    // own notice, whose button leaves the editor; a failed request starts no battle in any case.
    if (entered.Take(ResultCode::DUNGEON_NOT_NOW)) {
        Dialog::Show({.title = NOTICE_TITLE, .msg = DUNGEON_IS_CLOSED, .act_yes = [] { Party::LeavePartyEdit(); }});
    }
    if (entered) co_await Party::EnterBattle();
}

// The end of the battle.

// The first battle of all has no result: a tutorial goes on.
bool HasResult() {
    return IsDone(TutorialType::LOGIN);
}

// Gathers what the server is told about the battle. The chain's options count only while a chain
// is active; otherwise NONE is sent, whatever options are still set.
StageReport ReportOfStage() {
    const BattleMgr& battle = *BattleMgr::inst();
    return {.stage_id = Caster().m_n_stage_db_id(),
            .seed = Caster().RandomSeed(),
            .stars = Caster().GetStarCount(),
            .summary = battle.GetBattleSummary(),
            .chain_options = battle.chainBattle.active ? battle.chainBattle.m_options : ChainOption::NONE};
}

// Reports the battle and then goes one of four ways: the event has ended, the report has failed,
// the result is shown, or the first battle hands over to its tutorial. The result is filled in by
// the callback and shown only after the wait, so the two steps share the HasResult test.
Routine StageMode::CoFinish(bool is_win) const {
    const Request<StageResult> request = ReqDungeonExitRequest(ReportOfStage());
    // Only at the very moment of the answer is the experience still as it was.
    request.Then(BattleMgr::inst().Get(), [is_win](const Answer<StageResult>& answer) {
        if (answer && BattleMgr::inst()->m_b_is_opened && HasResult()) BattleScreens::FillStageResult(is_win, *answer);
    });
    const Answer<StageResult> answer = co_await Busy(request);
    if (answer.Take(ResultCode::DUNGEON_NOT_NOW)) {
        co_await Dialog::Tell(EVENT_HAS_ENDED);
        // Leaving waits until the player has closed the message.
        co_await CoLeaveBattle();
    } else if (!answer) {
        co_await CoLeaveUnreported(answer);
    } else if (HasResult()) {
        co_await BattleScreens::ShowResult(answer->reply.character_verbose);
    } else {
        MMapMgr::inst()->TogglePostProcess(false);
        GameStates::Get().m_b_first_battle_reported = true;
    }
}

// Stories are told only after a win, while the pause follows a defeat as well. The report goes out
// last, so the server hears of the battle after the stories.
Routine StoriedMode::CoFinish(bool is_win) const {
    if (is_win) co_await Stories::PlayStoriesOfVictory(state);
    co_await Wait::RealSeconds(BREATH_SECONDS);
    co_await StageMode::CoFinish(is_win);
}

// Enters the same stage again for the next battle of a series. The job is finished on success and
// on failure alike, with true only when a seed has come, so that whoever waits for it learns of
// both.
Routine StageMode::CoNextOfSeries(Job<bool> made) const {
    const auto seed = co_await Busy(ReqDungeonEnterRequest(Choice().m_n_current_stage_id, party));
    if (seed) {
        // The last battle's parameters are changed in place: only the seed and the allies are new,
        // and all else carries over.
        BattleEngine::BattleOpenParam& next = BattleMgr::inst()->m_last_battle_param;
        next.randomSeed = *seed;
        // Somebody may have gained a level.
        next.l_allies_param = BattleEngine::Share(Player().parties.GetPartyInfo(party).GetPartyBCharOpemParams());
    } else if (seed.Take(ResultCode::DUNGEON_NOT_NOW)) {
        BattleMgr::inst()->chainBattle.Recycle();
        Dialog::Show({.title = NOTICE_TITLE, .msg = DUNGEON_IS_CLOSED, .act_yes = BattleScreens::LeaveResult});
    }
    made.Finish(static_cast<bool>(seed));
}

// The result.

ResultOffer StageMode::Offer(bool is_win) const {
    // The last stage of a chapter has no next one to offer here, and a defeat never leads on.
    return is_win && !Chapters::IsLastOfChapter(Choice()) ? RETRY_OR_NEXT : RETRY_ONLY;
}

ResultOffer StoryMode::Offer(bool is_win) const {
    ResultOffer offer = is_win ? OfferAfterWin() : RETRY_ONLY;
    // Applied after the offer is chosen, so it holds for whichever one that was.
    if (Choice().m_b_first_clear) offer.back_action = GoToType::LOBBY;
    return offer;
}

// The first case that fits decides, so the order counts. After the first clear of stage 4 with no
// lesson due, the second case sends the player to the lobby, although the third would fit as well,
// since 4 is not above 10. Stage 7 falls through to the third and gets only the way to the next
// stage.
ResultOffer StoryMode::OfferAfterWin() {
    const GameStates::World& world = GameStates::Get().world;
    const auto lesson = DueLesson(LessonPlace::RESULT, world.m_n_current_stage_id);
    if (lesson && world.m_b_first_clear) {
        return {.leave = false, .lobby = false, .top_bar = false, .lesson = lesson};
    }
    // This looks at the progress and not at the stage just played: while the last cleared stage is
    // 4, a win on stage 3 leads to the lobby too.
    if (std::ranges::count(STAGES_BEFORE_LOBBY, Player().m_dungeons.m_n_last_dungeon_stage_id)) {
        return {
            .leave = false, .lobby = false, .main_label = TO_LOBBY, .main_action = GoToType::LOBBY, .top_bar = false};
    }
    if (world.m_b_first_clear && world.m_n_current_stage_id <= LAST_GUIDED_STAGE)
        return {.leave = false, .lobby = false, .main_label = NEXT_STAGE};
    return Chapters::HasNextStage(world.m_n_current_stage_id) ? RETRY_OR_NEXT : RETRY_ONLY;
}

void StageMode::Retry() const {
    // The player stays on this stage. If the flag were left standing, the story's and the event's
    // states would take it for a first clear when next entered and move the choice on.
    BattleScreens::CloseResult([this] {
        Choice().m_b_first_clear = false;
        Party::OpenPartyEdit(*this, &EnemyPartyOfStage(Choice().m_n_current_stage_id), Party::Entry::GO_TO);
    });
}

// The next stage is simply the id one higher, also across the end of a chapter.
void StoryMode::GoOn(bool) const {
    // After a first clear the map moves on by itself.
    if (!Choice().m_b_first_clear) Chapters::ReserveStage(Choice().m_n_current_stage_id + 1);
    BattleScreens::CloseResult();
}

// The map of a dungeon that has closed can't be shown.
bool RuneMode::MayLeave() const {
    // The check runs only for a dungeon that has closed, since going back to the map needs neither
    // stamina nor room. It then brings the notice, whose button leads to the lobby.
    return !IsClosed() || Stage::VerifyEnterDungeon(state, [](bool) { LeaveForLobby(); });
}

void RuneMode::Retry() const {
    if (MayLeave()) StageMode::Retry();
}

void RuneMode::GoOn(bool) const {
    if (!MayLeave()) return;
    // Raised after a first clear as well: RuneState::OnEnter leaves the index alone after a
    // battle, while EventState's raises it itself.
    ++Choice().m_n_current_stage_index;
    BattleScreens::CloseResult();
}

void EventMode::Retry() const {
    // With another event open there is still a map to go back to; otherwise only the lobby is
    // left.
    const auto on_closed = [](bool has_other_event) {
        has_other_event ? BattleScreens::CloseResult() : LeaveForLobby();
    };
    if (Stage::VerifyEnterDungeon(state, on_closed)) StageMode::Retry();
}

void EventMode::GoOn(bool) const {
    // When the event has closed, the index stays as it is and the notice's button closes the
    // result.
    if (!Stage::VerifyEnterDungeon(state, [](bool) { BattleScreens::CloseResult(); })) return;
    // After a first clear the map moves on by itself.
    if (!Choice().m_b_first_clear) ++Choice().m_n_current_stage_index;
    BattleScreens::CloseResult();
}

}  // namespace
