// The column of tabs at the left of a summon screen.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/assistant_widget.h"

class Toggle;

// What a tab shows. An empty text leaves its line out.
struct BannerLook {
    std::string atlas;
    std::string sprite;
    std::string title;
    std::string subtitle{};
    std::string date{};
    bool is_locked = false;
    bool has_dot = false;
};

// One tab: a picture with its words.
class BannerTab : public AssistantWidget {
public:
    COMPONENT(BannerTab, AssistantWidget);

    void UpdateView(const BannerLook& look);

private:
    Ref<Sprite> NODE(m_picture, "spr_banner");
    Ref<Label> NODE(m_title, "lbl_title_1");
    Ref<Label> NODE(m_subtitle, "lbl_title_2");
    Ref<Label> NODE(m_date, "lbl_date");
    Ref<Node> NODE(m_lock, "grp_lock");
    Ref<Node> NODE(m_dot, "grp_dot");
};

// Shows its tabs one below the other, and tells its owner which the player taps.
class BannerStrip : public AssistantWidget {
public:
    COMPONENT(BannerStrip, AssistantWidget);

    static constexpr int NO_TAB = -1;

    // Shows so many tabs, and gives one its look.
    void SetCount(int count) { ShowFirst(m_tabs, count); }
    void Draw(int tab, const BannerLook& look) { m_tabs.at(tab)->UpdateView(look); }
    // Marks a tab as the selected one, or none. The owner is not told.
    void Mark(int tab);

    std::function<void(int tab)> on_tapped;

private:
    HANDLER(OnToggle_rdb_tab_)(int tab, bool on);

    std::vector<Ref<BannerTab>> NODE(m_tabs, "rdb_tab_*");
};
