// The menu with which a list is sorted. The style :sort_drop_down brings it; its radios are the host's:
//
//     grp_sorting  :sort_drop_down
//       grp_sort/grp_options
//         rdb_sort_0..2  :sort_both_ways Caption key=(3701|3702|3703)
//         rdb_sort_3..5  :sort_option Caption key=(1627|1626|1628)
#pragma once

#include <vector>

#include "ui/widgets/folding_widget.h"

class Toggle;

struct SortChoice {
    bool operator==(const SortChoice&) const = default;

    // The number of the radio.
    int option = 0;
    // Only an option with an arrow ever is.
    bool ascending = false;
};

// A button that names the present order and opens a group of radios. It knows nothing of what is sorted. An option
// with an arrow goes the other way each time that it is tapped. A tap anywhere else closes the group.
class SortDropDown : public FoldingWidget {
public:
    COMPONENT(SortDropDown, FoldingWidget);

    // Does what a tap does, but in a given direction.
    void Choose(SortChoice choice);
    // Only shows a choice; the next tap on its option goes the way that it would have gone.
    void Show(SortChoice choice);
    // Reverses the way that the next tap on each option goes, or on one.
    void FlipDirections();
    void FlipDirection(int option) { m_ascends_next.at(option).flip(); }
    // An option that is not available is greyed out, and takes no taps.
    void SetAvailable(int option, bool available);
    bool IsUnfolded() const override { return m_menu && m_menu->IsActive(); }
    void Fold() const override { SetShown(m_menu, false); }

    HandlerList<SortChoice> on_chosen;

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void OnAnyClick(Ref<Node> clicked);

    HANDLER(OnClick_btn_sort)() { SetShown(m_menu, !m_menu->IsActiveSelf()); }
    HANDLER(OnToggle_rdb_sort_)(int option, Toggle& radio);

    Ref<Label> NODE(m_name, "btn_sort/lbl_sort");
    Ref<Label> NODE(m_arrow, "btn_sort/lbl_sort_arrow");
    Ref<Node> NODE(m_menu, "grp_sort");
    std::vector<Ref<Toggle>> NODE(m_radios, "rdb_sort_*");
    // By option.
    std::vector<bool> m_ascends_next;
};
