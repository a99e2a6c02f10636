// The menu from which stories are told again.
#pragma once

#include "data/tables/guide_tables.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class Label;
class UICustomWrap;

// One story, under the name of its stage. It is covered until that stage is cleared.
class SiStoryMainWdgt : public AssistantWidget {
public:
    COMPONENT(SiStoryMainWdgt, AssistantWidget);

    void UpdateView(const GameData::StoryData& story, int index);

private:
    HANDLER(OnClick_btn_basic)();

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Sprite> NODE(m_picture, "spr_image");
    Ref<Node> NODE(m_cover, "grp_modal");
    Ref<Node> NODE(m_button, "btn_basic");

    int m_n_wdgt_idx = 0;
};

// Shows one chapter at a time, with its stories.
class StoryMainPanel : public AssistantPanel {
public:
    COMPONENT(StoryMainPanel, AssistantPanel);

    // Begins at the first chapter.
    void UpdateView();
    // Tells the story in a row of the list, and comes back to that row.
    void Replay(int index) { Start(*this, CoReplay(index)); }

    std::string GetPanelTitle() const override;

private:
    void Init() override;
    Routine CoEnter() override;
    Routine CoLeave() override;
    void ShowChapter(int chapter_id);
    Routine CoReplay(int index);

    HANDLER(OnClick_btn_prev)() { ShowChapter(m_n_chapter_id - 1); }
    HANDLER(OnClick_btn_next)() { ShowChapter(m_n_chapter_id + 1); }

    Ref<UICustomWrap> NODE(m_wrap, "scv_list/grid");
    Ref<Sprite> NODE(m_picture, "spr_chapter");
    Ref<Label> NODE(m_title, "grp_chapter/lbl_title");
    Ref<Label> NODE(m_description, "lbl_contents");
    Ref<Label> NODE(m_number, "lbl_have");
    Ref<Label> NODE(m_last_number, "lbl_max");
    Ref<Node> NODE(m_previous, "btn_prev");
    Ref<Node> NODE(m_next, "btn_next");

    std::vector<GameData::StoryData> m_l_chapter_data;
    int m_n_chapter_id = 0;
    int m_n_selected_wdgt_idx = 0;
};
