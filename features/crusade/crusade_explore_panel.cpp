#include "features/crusade/crusade_explore_panel.h"

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "features/crusade/crusade_chest.h"
#include "features/crusade/crusade_members.h"
#include "features/crusade/crusade_opponents.h"
#include "features/crusade/crusade_sounds.h"
#include "features/crusade/crusade_state.h"
#include "features/shop/door.h"
#include "net/modes/crusade_requests.h"
#include "platform/animation/clip_player.h"
#include "platform/controls/slider.h"
#include "platform/routine/finished_job.h"
#include "platform/tween/node_tween.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/screen.h"

REGISTER_COMPONENT(CrusadeExplorePanel);

using enum Crusade::ProcessType;

namespace {

constexpr UiText TITLE{1160};

Crusade& Run() {
    return Player().m_crusade;
}

bool IsGaugeFull() {
    return Run().m_user.watch_point >= Tables().ConstData().crusade_watch_get_box;
}

}  // namespace

void CrusadeExplorePanel::Init() {
    m_cards->on_chosen = [](int index) {
        if (CheckCrusadeDaySpan()) return;
        CrusadeSounds::Play(CrusadeSounds::CARD);
        SelectCrusadeCard(index, false);
    };
}

void CrusadeExplorePanel::UpdateView() const {
    UpdateStep();
    UpdateOwnWatchPoint();
    UpdateUserParty();
    Kiln::SoundMgr::inst()->PreSpawnBgmSound(CrusadeSounds::MUSIC);
}

void CrusadeExplorePanel::UpdateUserParty() const {
    m_members->UpdateView();
}

std::string CrusadeExplorePanel::GetPanelTitle() const {
    return TITLE;
}

bool CrusadeExplorePanel::HidesBackButton() const {
    return m_shows_chest;
}

void CrusadeExplorePanel::OnClickBack() {
    if (!m_shows_chest) return Close();
    m_chest->Touch();
}

// It was hidden in the middle of a card when the shop was opened over the choice of an opponent.
Routine CrusadeExplorePanel::CoEnter() {
    const InputHold hold;
    m_is_opening = true;
    Kiln::SoundMgr::inst()->PlayBgm(CrusadeSounds::MUSIC);
    co_await HideLoading();
    co_await PlayBasicTween({.with_top_bar = true});
    m_is_opening = false;
    if (Run().m_process_type == SELECTED) {
        Start(*this, CoGoOn(ContinueCrusade()));
    } else {
        NextProcess(true);
    }
    Stories::Teach(GameData::TutorialType::CRUSADE, GameData::HardCodingGuideQuest::GQ_CRUSADE);
}

Routine CrusadeExplorePanel::CoLeave() {
    PlayBasicTween({.forward = false, .with_top_bar = true});
    m_cards->Slide(false);
    co_await Wait::Seconds(m_cards->SlideSeconds());
    co_await CoverWayOut();
}

// Whoever has opened it, it is left for the lobby, which opens the selection of battles again.
void CrusadeExplorePanel::Pop(int) {
    Kiln::SoundMgr::inst()->PlayBgm("snd_bgm_lobby");
    CrusadeSounds::Unload();
    GameStates::Get().lobby.m_goto_content_type = GameData::ContentsType::MISSION;
    ForwardState(GAME_STATE_TYPE::LobbyState);
}

void CrusadeExplorePanel::OnDisableProcess() {
    const std::initializer_list<const Component*> PASSING{m_walk,     m_eye,       m_cards, m_notice,
                                                          m_stranger, m_opponents, m_dark,  m_chest};
    for (const Component* part : PASSING) SetShown(part, false);
    m_shows_chest = false;
    m_chest->UpdateRsdInvenDelta();
}

void CrusadeExplorePanel::NextProcess(bool b_skip_move_motion, const Optional<protos::InventoryDelta>& drops) {
    m_chest->SetLoot(drops);
    if (!IsShown() || m_is_opening) return m_chest->UpdateRsdInvenDelta();

    Crusade& run = Run();
    const int turned = run.m_step.selected_card;
    // What a battle has won is shown as if its card had been one of watch points.
    if (run.m_process_type == END && run.m_n_get_watch_point != 0 &&
        KindAt(run.m_step, turned) != CrusadeCardKind::Hidden) {
        run.m_step.cards[turned] = CrusadeCardKind::LootWatchPoint;
        run.m_process_type = SELECTED;
    }
    switch (run.m_process_type) {
        case SELECTABLE: UpdateUserParty(); return m_cards->Deal(run.m_step);
        case SELECTED: Start(*this, CoPlayCard(b_skip_move_motion)); return;
        case END: Start(*this, CoEndStep()); return;
    }
}

// A full gauge brings a step of its own, whose box is opened without a choice.
Routine CrusadeExplorePanel::CoEndStep() {
    if (!IsGaugeFull()) co_return co_await CoGoOn(ContinueCrusade());
    const bool has_step = static_cast<bool>(co_await Busy(ReqCrusadeContinue()));
    co_await CoGoOn(has_step ? SelectCrusadeCard(0, true) : FinishedJob(false));
}

// Without its next step the screen has nothing to offer, and is left once the player has read why.
Routine CrusadeExplorePanel::CoGoOn(Job<bool> request) {
    if (co_await request) co_return;
    do {
        co_await Wait::NextFrame();
    } while (CurrentPanelType() != Kind() || KUCamera::ignoreAllEvents());
    Close();
}

// A step whose card is still to be played again doesn't count yet.
void CrusadeExplorePanel::UpdateStep() const {
    const protos::CrusadeState::Step& step = Run().m_step;
    const bool is_pending = step.nth == 1 || step.selected_card != Crusade::NONE_CHOSEN;
    const int done = Run().m_process_type == SELECTABLE && is_pending ? step.nth - 1 : step.nth;
    const float share = static_cast<float>(done) / Tables().GetCrusadeTotalStepLength();
    SetText(m_progress, Text::Fill("{0}%", Truncate(share * 100)));
}

// What a battle has won joins the gauge only when it is shown.
void CrusadeExplorePanel::UpdateOwnWatchPoint() const {
    const int points = WrapSub(Run().m_user.watch_point, Run().m_n_get_watch_point);
    const int goal = Tables().ConstData().crusade_watch_get_box;
    SetText(m_watch_points, points);
    SetText(m_watch_goal, goal);
    m_gauge->SetValue(static_cast<float>(points) / std::max(goal, 1));
}

void CrusadeExplorePanel::OnClick_btn_shop() {
    if (!CheckCrusadeDaySpan()) Shop::Open(GameData::ShopType::SHOP_CRUSADE);
}
