// The list of every screen that scrolls through rows of one kind.
//
//     scv_list  :list 900x720
//       grid  UICustomWrap row=wdgt_si_quest item_size=132 empty=grp_empty
//     grp_empty  :empty Caption key=2010
//
//     Ref<UICustomWrap> NODE(m_list, "scv_list/grid");
//     m_list->Initialize<SiQuestWdgt>([this](SiQuestWdgt& row, int index) { row.UpdateView(m_quests[index]); });
//     m_list->Refresh(m_quests.size());
#pragma once

#include <functional>

#include "platform/controls/row_container.h"
#include "platform/routine/job.h"
#include "ui/base/ui_base.h"

class ScrollView;

// Has few rows, which are drawn anew as they scroll: as many as fill the view, and one more, each made when there is an
// item for it. It places itself at the start of the scroll view above it; across the axis it stays where the template
// has put it. A row's root is a widget about its middle. Everything works while the list is hidden.
class UICustomWrap : public RowContainer {
public:
    COMPONENT(UICustomWrap, RowContainer);

    // Once, in Init. The second function gets each row when that has just been made.
    template <class Row, class Draw>
    void Initialize(Draw draw, std::function<void(Row&)> on_made = {}) {
        m_draw = [draw](UiBase& row, int index) { draw(dynamic_cast<Row&>(row), index); };
        if (on_made) m_on_made = [on_made](UiBase& row) { on_made(dynamic_cast<Row&>(row)); };
        Begin();
    }
    // Shows so many items and draws those in view. It keeps its place as far as there are items for it.
    void Refresh(size_t count, bool b_need_move_to_first = false);
    // Draws the rows in view again.
    void Redraw() { Refresh(m_n_count); }
    // Scrolls until an item stands at the view's start, or the list at its end. The job ends when it is there.
    Job<> SpringToWdgtIndex(int index);
    // The same at once.
    void JumpToIndex(int index);

    // The row that shows an item now, or none.
    template <class Row>
    Ref<Row> RowOf(int index) const {
        return RowAt(index).template As<Row>();
    }
    // The rows that show an item, in the order of their making.
    template <class Row>
    std::vector<Ref<Row>> ShownRows() const {
        std::vector<Ref<Row>> rows;
        for (const Ref<UiBase> row : m_l_uibases) {
            if (row->GetNode().IsActiveSelf()) rows.push_back(row.template As<Row>());
        }
        return rows;
    }

    int WrapDataCount() const { return m_n_count; }
    // The most rows that it makes.
    int wrapItemCount() const { return m_most_rows; }
    // How many whole rows fit into the view, and whether the items need more than that.
    int viewMinItemCount() const;
    bool shouldMove() const { return Overhang() > 0; }
    Ref<ScrollView> scrollView() const;

private:
    void Begin();
    void MakeMissingRows();
    void Sort(std::vector<Ref<Node>>&) const override {}
    void OnClipMoved() override;
    void DrawRow(Node& row) const;
    Ref<UiBase> RowAt(int index) const;
    int IndexOf(const Node& row) const;

    // The way in which the items follow one another, as a unit vector.
    Vec2 Heading() const;
    float ViewLength() const;
    float Overhang() const { return m_n_count * item_size - ViewLength(); }
    float Scrolled() const;
    float ScrollOf(int index) const;
    void ScrollTo(float distance) const;
    void PlaceItself() const;

    // The template of a row.
    std::string FIELD(m_row);
    // The items run leftward or upward.
    bool FIELD(m_inverted);
    // Items that all fit stand in the middle of the view.
    bool FIELD(m_centers_few);
    // Shown while there are no items.
    Ref<Node> FIELD(m_empty);

    std::function<void(UiBase&, int)> m_draw;
    std::function<void(UiBase&)> m_on_made;
    std::vector<Ref<UiBase>> m_l_uibases;
    int m_most_rows = 0;
    Vec2 m_rest_offset;
    int m_n_count = 0;
    // Rows that move meanwhile are drawn once, at its end.
    bool m_is_refreshing = false;
};
