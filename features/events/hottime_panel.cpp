/*
 * Fills a panel with the hot times that are active when it is drawn. UpdateView copies the
 * player's list, drops and sorts within the copy, then refreshes the wrap. The row callback set in
 * Init reads that copy and the atlas name by index, so both must be in place before the refresh.
 */
#include "features/events/hottime_panel.h"

#include <algorithm>

#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiHottimeWdgt);
REGISTER_COMPONENT(HottimePanel);

namespace {

constexpr std::string_view BANNER_SPRITE = "hottime_title";

struct BonusLook {
    std::string_view picture;
    UiText name;
};

// In the order of the kinds.
constexpr BonusLook LOOKS[] = {
    {"hottime_obj_3", UiText{5630}}, {"hottime_obj_2", UiText{5631}}, {"hottime_obj_0", UiText{5632}},
    {"hottime_obj_1", UiText{5633}}, {"hottime_obj_4", UiText{5634}}, {"hottime_obj_5", UiText{5635}},
};

}  // namespace

void SiHottimeWdgt::UpdateView(const HotTimes::HotTime& hot_time, std::string_view atlas_name) {
    // The kind's number is the index into LOOKS, so a new kind needs its entry at the same place
    // there.
    const BonusLook& look = LOOKS[NumberOf(hot_time.m_type)];
    SetAtlasToSprite(*m_picture, atlas_name, look.picture);
    SetText(m_name, look.name);
    // Both hours are padded to two digits: 9 and 21 give "09:00 - 21:00".
    SetText(m_hours, Text::Fill("{0:D2}:00 - {1:D2}:00", hot_time.m_n_start_hour, hot_time.m_n_end_hour));
}

void HottimePanel::Init() {
    m_wrap->Initialize<SiHottimeWdgt>(
        [this](SiHottimeWdgt& row, int index) { row.UpdateView(m_l_hot_time[index], m_atlas_name); });
}

void HottimePanel::UpdateView() {
    const auto schedules = Tables().GetEventScheduleInfos(GameData::EventType::HOT_TIME);
    m_atlas_name = schedules.empty() ? "" : schedules.front()->atlas_name;
    SetAtlasToSprite(*m_banner, m_atlas_name, BANNER_SPRITE);

    m_l_hot_time = Player().m_hot_times.m_l_hot_time;
    std::erase_if(m_l_hot_time, [](const HotTimes::HotTime& hot_time) { return !hot_time.m_b_active; });
    // Stable, so bonuses with equal table ids keep the player's order.
    std::ranges::stable_sort(m_l_hot_time, {},
                             [](const HotTimes::HotTime& hot_time) { return Tables().GetHotTimeid(hot_time.m_type); });
    SetText(m_count, m_l_hot_time.size());
    m_wrap->Refresh(m_l_hot_time.size(), true);
}
