// The treasure boxes of the crusade.
#pragma once

#include <vector>

#include "features/crusade/crusade_cards.h"
#include "platform/routine/job.h"
#include "protocol/deltas.h"

class ClipPlayer;
class NodeTween;
class ThumbBasicWdgt;

// Drops a box over the screen, opens it at a touch and shows what was in it. A watch box can be opened a second time,
// for diamonds. The loot becomes the player's when it is shown, or when the screen goes first.
class CrusadeChest : public AssistantWidget {
public:
    COMPONENT(CrusadeChest, AssistantWidget);

    // Takes the drops of a card, which are not applied yet.
    void SetLoot(Optional<protos::InventoryDelta> loot);
    // Applies them, if that is still to do.
    void UpdateRsdInvenDelta();

    Routine CoWaitTreasure(CrusadeCardKind kind);
    // Answers the wait for a touch, if there is one; to the offer it says no.
    void Touch();

private:
    Routine CoArrive(CrusadeCardKind kind);
    Routine CoOpen(CrusadeCardKind kind);
    Routine CoOfferMore();
    void ShowClosed(CrusadeCardKind kind) const;
    Job<> WaitForTouch() { return m_touch = {}; }

    HANDLER(OnClick_btn_modal)() { Touch(); }
    HANDLER(OnClick_btn_cancel)() { Touch(); }
    CO_HANDLER(OnClick_btn_confirm)();

    Ref<NodeTween> NODE(m_shade, "spr_modal");
    Ref<Node> NODE(m_touch_area, "btn_modal");
    Ref<Label> NODE(m_caption, "lbl_clear");
    Ref<Node> NODE(m_hint, "lbl_touch");
    Ref<NodeTween> NODE(m_clear, "grp_text_image");
    Ref<ClipPlayer> NODE(m_box, "grp_box");
    Ref<Sprite> NODE(m_picture, "spr_box");
    Ref<Node> NODE(m_idle_effect, "efp_ui_crusade_idle");
    Ref<Node> NODE(m_open_effect, "efp_ui_crusade_open");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_rewards, "dummy_thumb_*");
    Ref<Node> NODE(m_offer, "grp_reward");
    Ref<Label> NODE(m_price, "lbl_amount");

    Optional<protos::InventoryDelta> m_trasure_reward;
    Job<> m_touch;
};
