// The state of the lobby, and the checks before a content is entered.
#include <algorithm>

#include "base/utility_time.h"
#include "core/sound_mgr.h"
#include "features/common/lessons.h"
#include "features/common/shared_texts.h"
#include "features/common/states/game_state_mgr.h"
#include "features/common/states/passage.h"
#include "features/crusade/door.h"
#include "features/lobby/door.h"
#include "features/stage/door.h"
#include "flow/door.h"
#include "net/http_req_mgr.h"
#include "net/lobby/lobby_requests.h"
#include "platform/content/bundle.h"
#include "platform/device/random.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/content_checks.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

using GameData::ContentsType;
using GameData::TutorialType;

// The hub between the contents. It leads from the title into the lobby or the first tutorials, and from a battle back
// to the pending content.
class LobbyState : public AssistantGameState {
public:
    COMPONENT(LobbyState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE prevState) override;
    // Whether the player is to hear now that the day has turned. The first call only draws a delay, so that not all
    // players ask the server for their new day at once.
    bool IsDayOverDue();

private:
    static void ReturnFromBattle();
    static Routine CoEnterFromTitleProcess();
    static Routine CoBeginTutorial();
    static Routine CoReplaceTitle();

    RoutineHandle m_entering;
    // 0 while none is drawn.
    int m_n_random_day_over_min = 0;
};

REGISTER_COMPONENT(LobbyState);

namespace {

constexpr UiText RUNE_DUNGEON_CLOSED{1831};
constexpr UiText DAY_HAS_TURNED{2724};
constexpr UiText NO_PACT{3397};
constexpr UiText NO_FIGHTER{3415};
constexpr std::string_view RUMBLE = "snd_efx_content_cru_shaking";
constexpr int LONGEST_DELAY_MINUTES = 29;

GameStates::Lobby& LobbyRecord() {
    return GameStates::Get().lobby;
}

// The lobby's next showing is the first after the title: what the server has just sent is fresh.
void NoteFirstEntry() {
    LobbyRecord().m_b_request_quick = false;
}

bool OwnsFighter() {
    return std::ranges::any_of(Player().roster.m_l_own_char_info,
                               [](const CharRef& owned) { return owned->m_char_type == GameData::CharType::NORMAL; });
}

bool HoldsOrTell(bool holds, UiText reason) {
    if (!holds) Dialog::Tell(NOTICE_TITLE, reason);
    return holds;
}

bool MeetsTermsOf(ContentsType content) {
    using enum ContentsType;
    switch (content) {
        case CHAR_MAIN:
        case CHAR_RUNE:
        case CHAR_FATE:
        case CHAR_ARTIFACT:
        case CHAR_ARTI_LV_UP:
        case CHAR_ARTI_STAR_UP:
        case ARTI_WPN_EQUIP:
        case ARTI_ARM_EQUIP: return HoldsOrTell(OwnsFighter(), NO_FIGHTER);
        case EVENT_DUNGEON: return HoldsOrTell(!CheckEventDungeonEmpty(), EVENT_HAS_ENDED);
        case PACT: return HoldsOrTell(Player().m_pacts.m_b_active_pact_btn, NO_PACT);
        case WHITE_RUNE_DUNGEON:
        case BLACK_RUNE_DUNGEON: return HoldsOrTell(content == Stage::GetOpenRundungeon(), RUNE_DUNGEON_CLOSED);
        case CRUSADE: return Crusades::CheckEnterCrusade();
        default: return true;
    }
}

// Whoever has idled in the lobby makes no return to it, but has a new day to ask for.
Routine CoGoToNewDay() {
    LobbyRecord().m_b_request_quick = LobbyRecord().m_b_enable_lobby_quick = true;
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    if (GameStates::Get().CurState != GAME_STATE_TYPE::LobbyState) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
    GotoPanel(GAME_PANEL_TYPE::LOBBY);
}

}  // namespace

void LobbyState::OnEnter(GAME_STATE_TYPE prevState) {
    if (prevState == GAME_STATE_TYPE::TitleState) {
        m_entering.Stop();
        m_entering = Start(*this, CoEnterFromTitleProcess());
    } else if (prevState == GAME_STATE_TYPE::StageState) {
        ReturnFromBattle();
        PlayLobbyMusic();
    } else {
        GotoPanel(GAME_PANEL_TYPE::LOBBY);
    }
}

void LobbyState::ReturnFromBattle() {
    const bool is_tutorial = std::exchange(LobbyRecord().m_b_tutorial, false);
    const ContentsType content = is_tutorial ? ContentsType::GACHA_SELECT : LobbyRecord().m_goto_content_type;
    const bool is_gone = content == ContentsType::GUILD && !Player().m_guilds.IsGuildExist();
    EmptyHistory(GAME_PANEL_TYPE::LOBBY);
    // A pop-up needs the lobby below it, which then leads on.
    if (!is_gone && Lobby::KeepsHistory(content)) return GotoPanel(GAME_PANEL_TYPE::LOBBY);
    Lobby::Route(is_gone ? ContentsType::LOBBY : content, {.shows_loading = false});
}

Routine LobbyState::CoEnterFromTitleProcess() {
    InputHold hold;
    if (!LoadingImgMgr::inst()->isLoadingImgActive()) co_await ShowLoading();
    if (!co_await LoadPanel(GAME_PANEL_TYPE::LOBBY) || !co_await LoadPanel(GAME_PANEL_TYPE::RECEIVE_REWARD_1)) {
        // The player is being told. The start fetches again what is missing or damaged.
        co_await Wait::Until([] { return !Dialog::OnTop(); });
        co_return HttpReqMgr::inst()->GotoLogin();
    }

    // After a failure the requests lead the player on. Only a refused refresh can be done without.
    if (HttpReqMgr::inst()->m_b_req_full_lobby) {
        if ((co_await RequestLobbyQuick()).IsGivenUp()) co_return;
    } else {
        LobbyRecord().m_b_tutorial = DueLesson(LessonPlace::TITLE).has_value();
        if (!co_await RequestLobby()) co_return;
        if (LobbyRecord().m_b_tutorial) {
            hold.Release();
            co_await CoBeginTutorial();
            co_return;
        }
    }
    co_await CoReplaceTitle();
}

// The tutorial leads on from here.
Routine LobbyState::CoBeginTutorial() {
    co_await HideLoading();
    const TutorialType lesson = DueLesson(LessonPlace::TITLE).value_or(TutorialType::STORY_1_2);
    Stories::PlayTutorial(lesson);
    if (lesson == TutorialType::LOGIN) {
        Kiln::SoundMgr::inst()->PlayEfx(RUMBLE);
        co_await Wait::Until([] { return !GameStates::Get().IsTutorialPlaying(); });
    }
    NoteFirstEntry();
    Bundle::ReleaseUnused();
    LobbyRecord().m_b_tutorial = false;
}

Routine LobbyState::CoReplaceTitle() {
    // A retry's dialog may have cleared the first hold.
    const InputHold hold;
    NoteFirstEntry();
    Lobby::Refresh();
    co_await HideLoading();
    Kiln::SoundMgr::inst()->PlayEfx(RUMBLE);
    co_await Flow::PlayTitleTweens(false);

    const Ref<AssistantPanel> lobby = FindPanel(GAME_PANEL_TYPE::LOBBY);
    PushPanel(GAME_PANEL_TYPE::LOBBY, As::OVERLAY);
    co_await Wait::Until([&] { return !lobby || lobby->IsShown(); });
    PlayLobbyMusic();
    EmptyHistory(GAME_PANEL_TYPE::LOBBY, GAME_PANEL_TYPE::LOBBY);
    Bundle::ReleaseUnused();
}

bool LobbyState::IsDayOverDue() {
    if (m_n_random_day_over_min == 0) {
        m_n_random_day_over_min = Random::Whole(1, LONGEST_DELAY_MINUTES + 1);
        return false;
    }
    if (UtilityTime::GetMinuteSpan(Player().m_attendance.m_n_attend_last_date) < m_n_random_day_over_min) return false;
    m_n_random_day_over_min = 0;
    return true;
}

bool Lobby::CheckContents(ContentsType content) {
    if (content == ContentsType::NONE) content = LobbyRecord().m_goto_content_type;
    if (CheckContentOpenAndPopup(content) && MeetsTermsOf(content)) return true;
    LobbyRecord().m_goto_content_type = ContentsType::NONE;
    return false;
}

bool Lobby::CheckDaySpan(std::function<void()> act_on_confirm) {
    if (!UtilityTime::CheckDaysOver(Player().m_attendance.m_n_attend_last_date)) return false;
    if (!TheState<LobbyState>().IsDayOverDue()) return false;
    if (!act_on_confirm) act_on_confirm = [] { StartFlow(CoGoToNewDay()); };
    Dialog::Show({.msg = DAY_HAS_TURNED, .act_yes = std::move(act_on_confirm)});
    return true;
}
