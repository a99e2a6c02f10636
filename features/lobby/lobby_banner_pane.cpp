/*
 * Keeps the list of lobby banners and an index into it, and draws the banner the index points at.
 * UpdateView replaces the list and the timer moves the index; both end in Draw, which like the
 * click handler reads the banner through Shown. Shown needs a filled list, so the pane is hidden
 * and nothing is drawn while there are no banners.
 */
#include "features/lobby/lobby_banner_pane.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "features/lobby/door.h"
#include "features/lobby/entrances.h"
#include "flow/door.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyBannerPane);

using GameData::ContentsType;

namespace {

// The pictures have no words, so that they serve every language.
UiText CaptionOf(ContentsType content) {
    constexpr UiText FESTIVAL{3850}, EVENT_STORY{3851}, FEATURED_SUMMON{3852}, NEWS{3853};
    switch (content) {
        case ContentsType::OPEN_FESTIVAL: return FESTIVAL;
        case ContentsType::EVENT_DUNGEON: return EVENT_STORY;
        case ContentsType::GACHA_CHAR: return FEATURED_SUMMON;
        default: return NEWS;
    }
}

// The red dot flag is enough by itself. Otherwise the points must have reached the table's mark
// and the reward must not have been taken.
bool FestivalRewardWaits() {
    const OpenFestival& festival = Player().m_open_festival;
    if (festival.m_b_active_open_festival_red_dot) return true;
    return !festival.m_b_open_festival_reward &&
           festival.m_n_event_point >= Tables().GetFestivalPointReward(true).m_n_festival_point;
}

}  // namespace

void LobbyBannerPane::UpdateView() {
    // The old list is kept for a moment because the index still refers to it. Looking it up in the
    // new list could find another banner.
    const BannerList before =
        std::exchange(m_l_lobby_banner, Player().m_banners.GetAvailableBannerListByType(BannerType::LOBBY));
    SetShown(this, !m_l_lobby_banner.empty());
    if (m_l_lobby_banner.empty()) {
        // With the index back at -1, the next filled list begins at its first banner, and the
        // lookup below never reaches into an empty old list.
        m_n_banner_idx = -1;
        return;
    }
    ShowFirst(m_dots, static_cast<int>(m_l_lobby_banner.size()));
    SetShown(m_red_dot, FestivalRewardWaits());
    if (m_n_banner_idx >= 0) {
        // The banner on show is followed to its new place. If C was shown from A, B, C and the
        // list is now A, C, the index goes from 2 to 1; if C is gone, it becomes 0.
        const auto kept = std::ranges::find(m_l_lobby_banner, before[m_n_banner_idx]);
        m_n_banner_idx = kept == m_l_lobby_banner.end() ? 0 : static_cast<int>(kept - m_l_lobby_banner.begin());
    }
    Draw();
}

// Before the first turn it is the first.
const LobbyBanner& LobbyBannerPane::Shown() const {
    // The cast relies on the list having been asked for with BannerType::LOBBY.
    return static_cast<const LobbyBanner&>(*m_l_lobby_banner[std::max(m_n_banner_idx, 0)]);
}

void LobbyBannerPane::UpdateEventBanner() {
    if (m_l_lobby_banner.empty()) return;
    // From -1 the first turn leads to 0, and with three banners 2 leads back to 0.
    m_n_banner_idx = (m_n_banner_idx + 1) % static_cast<int>(m_l_lobby_banner.size());
    Draw();
}

void LobbyBannerPane::Draw() const {
    const GameData::LobbyBannerInfo& info = Shown().m_lobby_banner_info;
    m_picture->SetSpriteName(info.m_spr_name);
    SetText(m_caption, CaptionOf(info.m_goto_type));
    for (int i = 0; i < std::ssize(m_dots); ++i)
        m_dots[i]->SetColor(i == m_n_banner_idx ? ColorPreset::white : ColorPreset::gray);
}

// A banner asks for no stage.
void LobbyBannerPane::OnClick_btn_event_banner() {
    const ContentsType content = Shown().m_lobby_banner_info.m_goto_type;
    const bool is_available = Shown().IsAvailable();
    if (content == ContentsType::NOTICE) {
        Flow::ShowNotices();
    } else if (content == ContentsType::OPEN_FESTIVAL) {
        // An unavailable festival is reported as ended, an unavailable event dungeon as not ready.
        // Notices and the remaining destinations go ahead without regard to is_available.
        is_available ? Lobby::OpenFestival(GameData::EventSheetType::OPEN_FESTIVAL) : Lobby::TellEventEnded();
    } else if (content == ContentsType::EVENT_DUNGEON && !is_available) {
        Dialog::TellNotReady();
    } else {
        Lobby::Route(content);
    }
}
