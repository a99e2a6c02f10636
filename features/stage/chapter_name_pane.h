// The chapter's name, and the list of chapters that drops from it.
#pragma once

#include "ui/widgets/folding_widget.h"

class UICustomWrap;
namespace GameData {
struct JoChapterMasterRow;
}

// One chapter of the story in that list.
class SiChptListWdgt : public AssistantWidget {
public:
    COMPONENT(SiChptListWdgt, AssistantWidget);

    void UpdateView(int chapter_id, bool is_locked, bool is_shown);

    std::function<void()> on_tap;

private:
    HANDLER(OnClick_btn_chapter)() { on_tap(); }

    Ref<Label> NODE(m_number, "lbl_chapter");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Node> NODE(m_mark, "spr_on");
    Ref<Node> NODE(m_lock, "grp_lock");
};

// Only the story has the list. It holds the chapters of the shown difficulty.
class ChapterNamePane : public FoldingWidget {
public:
    COMPONENT(ChapterNamePane, FoldingWidget);

    void UpdateView(const GameData::JoChapterMasterRow& chapter);
    bool IsUnfolded() const override { return m_drop && m_drop->IsActive(); }
    void Fold() const override { SetShown(m_drop, false); }

    std::function<void(int chapter_id)> on_pick;

private:
    void Init() override;
    void OnDisableProcess() override { Fold(); }
    void DrawRow(SiChptListWdgt& row, int chapter_id);

    HANDLER(OnClick_btn_chapter_select)();
    HANDLER(OnClick_btn_closed)() { Fold(); }

    Ref<Label> NODE(m_title, "lbl_chapter_title");
    Ref<Label> NODE(m_name, "lbl_chapter_name");
    Ref<Node> NODE(m_select_button, "btn_chapter_select");
    Ref<Node> NODE(m_drop, "pnl_chapters");
    Ref<UICustomWrap> NODE(m_list, "scv_chpt_list/grid");

    std::vector<int> m_chapter_ids;
    int m_shown_id = 0;
    int m_last_open_id = 0;
};
