// A choice of one text among several:
//
//     pop_order  Sprite 320x64 $atl_common:box  HitBox
//                + PopupList items=[Name Level] value=Name label=lbl_value menu=pnl_menu row=spr_row
//       lbl_value  Label $fnt_main
//       pnl_menu   Panel depth=50  Sprite 320x80 pivot=Top $atl_common:box @0,-40 hidden
//         spr_row  Sprite 304x64 @0,-40 $atl_common:box  HitBox  Button
//           lbl    Label $fnt_main depth=1
#pragma once

#include <string>
#include <vector>

#include "platform/input/input_listener.h"
#include "platform/scene/handler_list.h"
#include "platform/widgets/label.h"

// Shows its value in a label, and opens a menu when it is tapped. The menu is authored with room for one row; it gets a
// copy of that row for each item and grows downward. A tap on a row chooses it, and one anywhere else only closes.
class PopupList : public Component, public InputListener {
public:
    COMPONENT(PopupList, Component);

    const std::string& Value() const { return m_value; }
    void SetValue(std::string value);

    bool IsOpen() const { return !m_opened.nodes.empty(); }
    void Open();
    void Close();

    std::vector<std::string> FIELD(items);
    // Runs for every new value, by hand or by code, but never from inside itself.
    HandlerList<PopupList&> FIELD(on_changed);

private:
    // What opening has added to the menu. A copy takes it along, but no template can set it.
    struct Additions {
        void FollowCopies(const CopyMap& copies);

        std::vector<Ref<Node>> nodes;
        int height = 0;
    };

    void OnCreate() override;
    void OnDisable() override { Close(); }
    void OnClick() override;

    void AddBackdrop();
    void AddRow(const std::string& item, int drop);
    void Grow(int units);

    std::string FIELD(m_value);
    Ref<Label> FIELD(m_label);
    Ref<Node> FIELD(m_menu);
    Ref<Widget> FIELD(m_row);
    Additions FIELD(m_opened);
};
