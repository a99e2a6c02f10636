/*
 * Draws one banner of the event list. UpdateView sets what all banners share, then tells packages
 * from events by their type and passes icon, hot mark and reward dot to DrawMarks.
 */
#include "features/events/si_event_list_wdgt.h"

#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiEventListWdgt);

namespace {

constexpr std::string_view ICON_ATL_NAME = "atl_event_icon";

// The flag is tested first, so ids are read only for a level-up package, which must have at least
// one.
bool HasReward(const PackageBanner& banner) {
    return banner.m_b_lvup_package &&
           Player().m_levelup_packages.GetLevelUpPackageProgress(banner.m_l_package_id.front()).m_b_rewardable;
}

bool HasReward(const EventBanner& banner) {
    return std::ranges::any_of(Player().m_missions.m_l_total_mission_infos, [&](const EventEntry& mission) {
        return mission.m_n_banner_id == banner.m_n_id && mission.m_state == EventEntry::EventState::RECEIVE;
    });
}

}  // namespace

void SiEventListWdgt::UpdateView(const Banner& banner, bool is_chosen, TapAction<> on_choose) {
    m_on_choose = std::move(on_choose);
    SetText(m_title, banner.m_title);
    SetShown(m_chosen, is_chosen);
    if (const auto* package = dynamic_cast<const PackageBanner*>(&banner))
        return DrawMarks(package->m_icon_spr_name, package->m_b_use_hot_icon, HasReward(*package));
    // A cast to a reference throws std::bad_cast when it fails, so a third kind of banner needs
    // its own branch before this.
    const auto& event = dynamic_cast<const EventBanner&>(banner);
    DrawMarks(event.m_icon_spr_name, event.m_b_use_hot_icon, HasReward(event));
}

void SiEventListWdgt::DrawMarks(const std::string& icon, bool is_hot, bool has_reward) {
    SetAtlasToSprite(*m_icon, ICON_ATL_NAME, icon);
    SetShown(m_hot, is_hot);
    SetShown(m_dot, has_reward);
}
