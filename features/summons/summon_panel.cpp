/*
 * Moves a summon screen between its main view, the reveal and the result view, while a SummonPane
 * supplies the offers and a SummonReveal plays the prizes. SetPane has to come before the panel is
 * shown, since enabling, sliding and leaving all go through m_pane. m_b_result_view is set before
 * a reveal begins and cleared by ResetToMainView; it decides what the back key does and whether
 * leaving slides groups out. m_figure_shown holds the loading of the figure, which the slide in
 * waits for.
 */
#include "features/summons/summon_panel.h"

#include <algorithm>

#include "battle/view/figure/u_char_mgr.h"
#include "core/sound_mgr.h"
#include "features/summons/summon_pane.h"
#include "platform/routine/finished_job.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/texture_widget.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"

REGISTER_COMPONENT(SummonPanel);

using enum GAME_PANEL_TYPE;
using Kiln::SoundMgr;

namespace {

constexpr UiText HAS_ENDED{3021};

constexpr std::string_view SUMMON_MUSIC = "snd_bgm_summon_main";
constexpr std::string_view LOBBY_MUSIC = "snd_bgm_lobby";

// The player comes back from these, so the screen keeps its assets for them. They lose theirs when it does.
constexpr GAME_PANEL_TYPE VISITS[] = {GACHA_PREVIEW_LIST, GACHA_PROBABILITY, CHAR_INFO, INVENTORY, SHOP};

void ShowBackButton(bool shown) {
    if (const Ref<CommonTopBarPanel> bar = FindPanel<CommonTopBarPanel>()) bar->ToggleBackBtn(shown);
}

}  // namespace

void SummonPanel::Init() {
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
}

// The groups of a hidden pane can't move, so they must not be waited for.
void SummonPanel::SetPane(SummonPane& pane) {
    m_pane = pane;
    pane.OnEnter();
    m_reveal->opens_details = true;
    // The list is replaced and not extended, so the tweens of an earlier pane drop out before
    // those of the figure's group are appended.
    m_l_basic_tween = NodeTween::InGroupBelow(pane.GetNode(), BASIC_TWEEN_GROUP);
    std::ranges::copy(NodeTween::InGroup(*m_char_pack, BASIC_TWEEN_GROUP), std::back_inserter(m_l_basic_tween));
    SoundMgr::inst()->PreSpawnBgmSound(SUMMON_MUSIC);
}

void SummonPanel::OnEnableProcess() {
    SoundMgr::inst()->PlayBgm(SUMMON_MUSIC, 0, false);
    // The release gives the viewer another texture, so UpdateMainTexture has to follow it; the
    // other way round the pictures would keep the old one.
    UCharMgr::inst()->Release();
    UpdateMainTexture();
    ResetBasicTween();
    ResetToMainView();
    // Reset before UpdateView, which may call ShowFigure or ShowHost. After it, this would
    // overwrite their job, and the slide in would no longer wait for the figure.
    m_figure_shown = FinishedJob();
    m_pane->UpdateView();
}

void SummonPanel::OnDisableProcess() {
    // inst() can be null here, so the music changes only while there is a manager.
    if (SoundMgr::inst()) SoundMgr::inst()->PlayBgm(LOBBY_MUSIC);
}

void SummonPanel::UnloadAssets(AssistantPanel* next_panel) {
    // With one of VISITS next, nothing is unloaded. A null next_panel doesn't count as a visit and
    // goes on to unload.
    if (next_panel && std::ranges::count(VISITS, next_panel->Kind()) > 0) return;
    for (const GAME_PANEL_TYPE kind : VISITS) {
        if (const Ref<AssistantPanel> panel = FindPanel(kind)) panel->UnloadAssets(next_panel);
    }
    if (!IsShown()) m_picture->SetTexture({});
    AssistantPanel::UnloadAssets(next_panel);
}

void SummonPanel::UpdateMainTexture() {
    m_picture->SetTexture(UCharMgr::inst()->renderTexture());
    SetUi3DCharForBrokenAndroid(*m_picture, *m_char_pack, nullptr);
    const Widget& result = m_reveal->ResultPicture();
    SetUi3DCharForBrokenAndroid(result, *result.GetNode().Parent(), nullptr);
}

void SummonPanel::ShowFigure(int id) {
    m_figure_shown = m_reveal->Figures().Show(
        id, m_pane->ShowsCharacters() ? FigureCache::Keep::AS_MAIN : FigureCache::Keep::WHILE_ROOM);
}

void SummonPanel::ShowHost(int preview_id) {
    m_figure_shown = m_reveal->Figures().ShowHost(preview_id);
}

Routine SummonPanel::CoEnter() {
    {
        // Held for this block only: the manual below is for the player to read, and CoSlideIn
        // takes a hold of its own.
        const InputHold hold;
        co_await Job<>(m_figure_shown);
        co_await Wait::NextFrame();
    }
    const std::optional<GameData::TutorialType> manual = m_pane->Manual();
    if (manual) co_await Stories::PlayManualOnce(*manual);
    co_await CoSlideIn();
    m_pane->AfterIntro();
}

// From a result there is nothing to slide out.
Routine SummonPanel::CoLeave() {
    if (!m_b_result_view) co_await Slide(false);
    co_await CoverWayOut();
    // The figures go only after the way out is covered, or the player would see them vanish.
    Reveal().Figures().Clear();
}

Routine SummonPanel::CoSlideIn() {
    const InputHold hold;
    co_await Job<>(m_figure_shown);
    co_await Slide(true);
}

Job<> SummonPanel::Slide(bool in) {
    return PlayBasicTween({.forward = in, .with_top_bar = true, .summon_stone = m_pane->ShowsCharacters()});
}

Routine SummonPanel::CoReveal(std::vector<Prize> prizes, bool is_single, bool is_replay) {
    if (prizes.empty()) {
        // An empty list means that there is nothing to reveal. In the main view that needs no
        // change; from a result, folded or not, it leads back there.
        if (m_b_result_view) ExitResultState();
        co_return;
    }
    // Set before Play, so that a back key during the reveal gets to the IsPlaying check in
    // OnClickBack and doesn't close the screen.
    m_b_result_view = true;
    // A replay starts from a result, so the result is folded; otherwise the main view slides out.
    // If the caller has folded it already, FoldResult gives a finished job and the reveal goes on
    // at once.
    const auto clear_screen = [this, is_replay] { return is_replay ? FoldResult() : ClearMainView(); };
    co_await m_reveal->Play(std::move(prizes),
                            {.is_single = is_single, .is_replay = is_replay, .clear_screen = clear_screen});
    ShowResultControls();
}

Routine SummonPanel::CoShowAgain(std::vector<Prize> prizes) {
    const InputHold hold;
    m_b_result_view = true;
    // Neither the slide out nor that of the buttons is waited for. Both run while the reveal shows
    // its thumbnails, and the hold lasts until the reveal's job has ended.
    ClearMainView();
    ShowResultControls();
    co_await m_reveal->ShowAgain(std::move(prizes));
}

// The figure's picture must be gone before the reveal draws into the same texture.
Job<> SummonPanel::ClearMainView() {
    const Job<> gone = Slide(false);
    gone.Then(this, [this] { SetShown(m_char_pack, false); });
    return gone;
}

void SummonPanel::ShowResultControls() {
    m_is_folded = false;
    m_pane->SlideResultButtons(true);
    if (!m_pane->HasTopBarOverResult()) return;
    ShowBackButton(false);
    m_b_enable_topbar = true;
    ShowTopBar({.clears_hides = true, .summon_stone = m_pane->ShowsCharacters()});
}

Job<> SummonPanel::FoldResult() {
    // The exchange marks the result as folded and tells whether it was so before, so a second call
    // neither slides the buttons nor hides the bar again.
    if (std::exchange(m_is_folded, true)) return FinishedJob();
    m_reveal->ShowResult(false);
    if (std::exchange(m_b_enable_topbar, false)) HideTopBar();
    return m_pane->SlideResultButtons(false);
}

void SummonPanel::UnfoldResult() {
    if (!m_is_folded) return;
    m_reveal->ShowResult(true);
    ShowResultControls();
}

void SummonPanel::ResetToMainView() {
    // Clearing m_is_folded as well makes a later UnfoldResult do nothing, so it can't bring a
    // result back over the main view.
    m_b_result_view = m_is_folded = false;
    m_reveal->Idle();
    m_pane->HideResultButtons();
    SetShown(m_char_pack, true);
    ShowBackButton(true);
}

// The artifacts' screen doesn't speak of an end that the player hasn't run into.
void SummonPanel::ExitResultState() {
    // m_b_result_view is still set here, so PopupTimeoutAndRefresh does the folding, the reset and
    // the slide in itself.
    if (m_pane->CheckTimeExpired()) return PopupTimeoutAndRefresh(m_pane->ShowsCharacters());
    // Its job isn't waited for, since ResetToMainView hides the buttons right after. The call
    // still matters for the top bar.
    FoldResult();
    ResetToMainView();
    m_pane->Resume();
    Start(*this, CoSlideIn());
}

void SummonPanel::PopupTimeoutAndRefresh(bool with_notice) {
    // Read before ResetToMainView clears it. Only when coming from a result are the main view's
    // groups slid away and in need of sliding in again.
    const bool was_in_result = m_b_result_view;
    if (was_in_result) {
        FoldResult();
        ResetToMainView();
    }
    // Stale data has to go before UpdateView, or the view would be built from it once more.
    m_pane->DropStale();
    m_pane->UpdateView();
    if (was_in_result) Start(*this, CoSlideIn());
    if (with_notice) Dialog::Tell(NOTICE_TITLE, HAS_ENDED);
}

void SummonPanel::OnClickBack() {
    if (!m_b_result_view) return Close();
    if (!m_reveal->IsPlaying()) ExitResultState();
}

Ref<Node> SummonPanel::GetPanelBackground() const {
    return m_reveal->Backdrop();
}

void SummonPanel::OnUncovered() {
    m_pane->OnUncovered();
}
