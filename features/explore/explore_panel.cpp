/*
 * Runs the expedition screen: the chosen tab picks an area, the wrap draws its expeditions as
 * rows, and a one-second timer refreshes the countdowns and collects a party whose time is up. The
 * timer stops itself once nobody is searching. Rows therefore report a change through
 * UpdateParties, which redraws them and starts it again.
 */
#include "features/explore/explore_panel.h"

#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "features/explore/door.h"
#include "features/explore/explore_rules.h"
#include "features/explore/si_explore_wdgt.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ExplorePanel);

using GameData::TutorialType;
using Kiln::SoundMgr;

namespace {

constexpr UiText TITLE{2237};
constexpr UiText AREA{2443};

constexpr char EXPLORE_MUSIC[] = "snd_bgm_explore_main";
constexpr char LOBBY_MUSIC[] = "snd_bgm_lobby";

}  // namespace

void ExplorePanel::Init() {
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    m_wrap_explore->Initialize<SiExploreWdgt>([this](SiExploreWdgt& row, int index) {
        // The row reads the list by index when it is drawn, so m_l_explore_info must be replaced
        // before the wrap is refreshed.
        row.UpdateView(m_l_explore_info[index], index, [this] { UpdateParties(); });
    });
}

std::string ExplorePanel::GetPanelTitle() const {
    return TITLE;
}

void ExplorePanel::OnEnableProcess() {
    SoundMgr::inst()->PlayBgm(EXPLORE_MUSIC);
    for (size_t i = 0; i < m_tab_names.size(); ++i) SetText(m_tab_names[i], AREA(i + 1));
    SelectTab(*m_tabs.front());
    UpdateSearchingPartyCount();
}

void ExplorePanel::OnDisableProcess() {
    if (SoundMgr::inst()) SoundMgr::inst()->PlayBgm(LOBBY_MUSIC);
    m_explore_timer.Stop();
}

Routine ExplorePanel::CoEnter() {
    co_await CoArrive();
    co_await Stories::PlayManualOnce(TutorialType::EXPLORE);
    co_await CoSlideIn();
    // Started last, so that no result comes up over the manual or the slide-in.
    m_explore_timer.Start();
}

void ExplorePanel::OnToggle_rdb_tab_(int number, bool on) {
    // Only the toggle that goes on loads a list. Toggle 0 asks for area 1, and an area without a
    // row gives an empty list.
    if (!on) return;
    const GameData::JoExploreRow* area = Tables().GetExploreInfo(number + 1);
    m_l_explore_info = area ? area->m_l_explore : std::vector<GameData::ExploreInfo>();
    m_wrap_explore->Refresh(m_l_explore_info.size(), true);
}

void ExplorePanel::UpdateSearchingPartyCount() const {
    SetText(m_parties_away, CountPartiesAway());
    SetText(m_party_limit, ExploreSlots::explorePartyMaxCount());
}

void ExplorePanel::UpdateSearchingTime() const {
    for (const Ref<SiExploreWdgt> row : m_wrap_explore->ShownRows<SiExploreWdgt>()) row->UpdateSearchingTime();
}

// While the input is locked the screen is leaving, or a pop-up is on its way: no result may come between.
void ExplorePanel::UpdateExploreTime() {
    if (!Player().m_explore.existSearchingExplore()) return m_explore_timer.Stop();
    // This return skips the countdowns too; they catch up on the first tick that gets past it.
    if (m_is_collecting || CurrentPanelType() != Kind() || KUCamera::ignoreAllEvents()) return;
    if (ExploreSlots::Slot* due = Player().m_explore.FirstDue()) {
        // Set before the request, since the next tick comes a second later and would ask for the
        // same party again while the answer is pending.
        m_is_collecting = true;
        Explore::Collect(due->party_id).Then(this, [this](bool is_collected) {
            m_is_collecting = false;
            if (is_collected && IsShown()) UpdateParties();
        });
    }
    UpdateSearchingTime();
}

void ExplorePanel::UpdateParties() {
    UpdateSearchingPartyCount();
    m_wrap_explore->Redraw();
    m_explore_timer.Start();
}
