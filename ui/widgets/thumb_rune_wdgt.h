// The small picture of a rune. In a template: `dummy_rune :rune_thumb`.
#pragma once

#include "ui/assistant_widget.h"

namespace Own {
struct Rune;
}
namespace protos {
struct Rune;
}

// A rune as a thumbnail tells of it.
struct RuneLook {
    static RuneLook Of(const Own::Rune& rune);
    static RuneLook Of(const protos::Rune& rune);

    int rune_no = 0;
    // From 1.
    int socket = 0;
    int enchant = 0;
    int awaken = 0;
    // For a reward, which shows this in place of its growth.
    int quantity = 0;
};

// A rune's sign in the frame of its socket, 144 units wide. Holding it shows its tooltip.
class ThumbRuneWdgt : public AssistantWidget {
public:
    COMPONENT(ThumbRuneWdgt, AssistantWidget);

    // It is drawn without lock and cover.
    void UpdateView(const RuneLook& rune);
    void UpdateLockState(bool on);
    void SetModal(bool on);
    // Off, touches pass through it.
    void EnableHoldButton(bool on);

private:
    HANDLER(OnHoldPress_hdb_basic)();
    HANDLER(OnHoldRelease_hdb_basic)();

    std::vector<Ref<Node>> NODE(m_sockets, "grp_rune_frame_*");
    Ref<Sprite> NODE(m_sign, "spr_rune");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Label> NODE(m_awaken, "lbl_awaken");
    Ref<Node> NODE(m_lock, "spr_lock");
    Ref<Node> NODE(m_modal, "spr_modal");
    Ref<Node> NODE(m_hold_button, "hdb_basic");

    RuneLook m_rune;
};
