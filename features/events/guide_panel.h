// The guide to the game.
#pragma once

#include <span>

#include "data/tables/guide_tables.h"
#include "ui/assistant_panel.h"

class Toggle;
class UICustomWrap;

// Three tabs list topics, and a topic lists pages. A choice always chooses the first of what lies below it. A page may
// play a manual and, over the lobby, lead to the content that it explains.
class GuidePanel : public AssistantPanel {
public:
    COMPONENT(GuidePanel, AssistantPanel);

    void UpdateView(int major_tab);

private:
    void Init() override;
    HANDLER(OnToggle_rdb_major_)(int number, bool on);
    HANDLER(OnClick_btn_playing)();
    HANDLER(OnClick_btn_short_cut)();
    HANDLER(OnClick_btn_closed)() { Close(); }

    // Those of the chosen tab and topic; none where the table has no row.
    std::span<const GameData::GuideData> Topics() const;
    std::span<const GameData::GuideMinorData> Pages() const;

    void ChooseTab(int tab);
    void ChooseTopic(int topic);
    void ChoosePage(int page);
    void DrawPage(const GameData::GuideMinorData& page);

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_major_*");
    Ref<UICustomWrap> NODE(m_wrap, "scv_guide/grid");
    Ref<UICustomWrap> NODE(m_minor_wrap, "scv_guide_minor/grid");
    Ref<Node> NODE(m_contents, "grp_contents");
    Ref<Label> NODE(m_title, "grp_contents/lbl_title");
    Ref<Label> NODE(m_text, "lbl_contents");
    Ref<Sprite> NODE(m_picture, "spr_image");
    Ref<Node> NODE(m_play, "btn_playing");
    Ref<Node> NODE(m_short_cut, "btn_short_cut");

    int m_tab = 0;
    int m_topic = 0;
    int m_page = 0;
    bool m_b_lobby_panel = false;
};
