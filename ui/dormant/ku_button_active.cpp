// A button that needs no handler:
//
//     btn_details  :button KUButtonActive target=grp_details
#include "base/log.h"
#include "platform/controls/button.h"

namespace Kiln {

// Shows or hides a node when the button beside it is clicked.
class KUButtonActive : public Component {
public:
    COMPONENT(KUButtonActive, Component);

    Ref<Node> FIELD(target);
    bool FIELD_DEFAULT(state, true);

private:
    void OnCreate() override {
        Button* button = GetNode().Get<Button>();
        if (!button) return Log::Error("KUButtonActive must stand on a node with a button: {0}", GetNode().Name());
        // A copy has brought the handler along.
        button->on_click.Remove(this);
        button->on_click.Add(this, &KUButtonActive::Active);
    }

    void Active() {
        if (target) target->SetActive(state);
    }
};

REGISTER_COMPONENT(KUButtonActive);

}  // namespace Kiln
