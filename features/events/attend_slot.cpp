/*
 * Draws one reward of an attendance board together with its stamp. SetReceived puts the stamp's
 * tweens at rest, at their end or their start, while Stamp shows it and plays them again.
 */
#include "features/events/attend_slot.h"

#include "features/common/item_name.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(AttendSlot);

void AttendSlot::UpdateView(std::string_view caption, const ItemInfo& reward, std::function<void()> on_tap) {
    SetText(m_caption, caption);
    // Whether there is an action must be read here, before the next line moves it away.
    m_thumb->UpdateViewForItem(reward, {.tooltip = on_tap != nullptr});
    m_thumb->EnableClickButton(std::move(on_tap));
    SetText(m_name, GetItemName(reward.m_rcode));
}

void AttendSlot::SetReceived(bool is_received) {
    SetShown(m_received, is_received);
    for (const Ref<NodeTween> tween : StampTweens()) is_received ? tween->StopAtEnd() : tween->StopAtStart();
}

void AttendSlot::Stamp() {
    SetShown(m_received, true);
    for (const Ref<NodeTween> tween : StampTweens()) tween->Replay();
}

std::vector<Ref<NodeTween>> AttendSlot::StampTweens() const {
    std::vector<Ref<NodeTween>> tweens = GetNode().GetAllBelow<NodeTween>(Among::All);
    // Tweens of other groups below this node don't belong to the stamp and must be left alone.
    std::erase_if(tweens, [](Ref<NodeTween> tween) { return tween->group != STAMP_TWEEN_GROUP; });
    return tweens;
}
