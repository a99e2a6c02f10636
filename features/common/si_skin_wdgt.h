// One row of a list of skins.
#pragma once

#include "platform/math/color.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class Button;

// A skin's picture and name. Its host tells what taps do.
class SiSkinWdgt : public AssistantWidget {
public:
    COMPONENT(SiSkinWdgt, AssistantWidget);

    // Draws it as one that can only be tried on.
    void UpdateView(int char_id, int skin_id, bool is_selected, TapAction<> on_preview);
    // After that, adds the button that puts it on or takes it off; or its lock, and the button that claims it.
    void ShowOwned(bool is_worn, bool is_in_effect, TapAction<> on_apply);
    void ShowLocked(bool is_earned, TapAction<> on_claim);

private:
    void Init() override;

    // Each calls a copy, as the host draws the row anew.
    HANDLER(OnClick_btn_basic)() { m_on_preview(); }
    HANDLER(OnClick_btn_status)() { m_on_button(); }
    HANDLER(OnClick_btn_get)() { m_on_button(); }

    Ref<Label> NODE(m_name, "lbl_skin_name");
    Ref<Sprite> NODE(m_picture, "spr_skin_thumb");
    Ref<Node> NODE(m_another, "spr_another");
    Ref<Node> NODE(m_selection, "spr_select");
    Ref<Node> NODE(m_lock, "spr_lock");
    Ref<Node> NODE(m_in_effect, "lbl_status");
    Ref<Node> NODE(m_apply, "btn_status");
    Ref<Label> NODE(m_apply_word, "btn_status/lbl_text");
    Ref<Button> NODE(m_claim, "btn_get");
    Ref<Label> NODE(m_claim_word, "btn_get/lbl_text");

    Color m_org_lbl_name_color;
    TapAction<> m_on_preview;
    TapAction<> m_on_button;
};
