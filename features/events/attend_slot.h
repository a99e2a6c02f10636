// A reward on an attendance board: that of a day, or of a whole week.
#pragma once

#include <functional>

#include "data/item_info.h"
#include "ui/assistant_widget.h"

class ThumbBasicWdgt;

// Shows its item and whether that was received. How the stamp comes down is up to the template's tweens of
// STAMP_TWEEN_GROUP.
class AttendSlot : public AssistantWidget {
public:
    COMPONENT(AttendSlot, AssistantWidget);

    static constexpr int STAMP_TWEEN_GROUP = 2;

    // Without an action the item takes no touches.
    void UpdateView(std::string_view caption, const ItemInfo& reward, std::function<void()> on_tap = {});
    // Shows or hides the stamp, at rest.
    void SetReceived(bool is_received);
    bool IsReceived() const { return m_received->IsActiveSelf(); }
    // Brings it down.
    void Stamp();

private:
    std::vector<Ref<NodeTween>> StampTweens() const;

    Ref<Label> NODE(m_caption, "lbl_day");
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_item_name");
    Ref<Node> NODE(m_received, "grp_get");
};
