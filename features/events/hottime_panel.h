// The bonuses that are running now.
#pragma once

#include "state/events/hot_times.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class UICustomWrap;

// One bonus: its picture, what it gives, and its hours by the server's clock.
class SiHottimeWdgt : public AssistantWidget {
public:
    COMPONENT(SiHottimeWdgt, AssistantWidget);

    void UpdateView(const HotTimes::HotTime& hot_time, std::string_view atlas_name);

private:
    Ref<Sprite> NODE(m_picture, "spr_bg");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Label> NODE(m_hours, "lbl_cnt");
};

// Lists the hot times as they are when it is opened.
class HottimePanel : public AssistantPanel {
public:
    COMPONENT(HottimePanel, AssistantPanel);

    void UpdateView();

private:
    void Init() override;
    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Sprite> NODE(m_banner, "spr_title");
    Ref<Label> NODE(m_count, "grp_date/lbl_cnt");
    Ref<UICustomWrap> NODE(m_wrap, "scv_contents/grid");

    std::vector<HotTimes::HotTime> m_l_hot_time;
    // Of the banner and the rows.
    std::string m_atlas_name;
};
