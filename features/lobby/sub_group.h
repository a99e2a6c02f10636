// A button of the lobby that unfolds into several.
#pragma once

#include "ui/assistant_widget.h"

// Stands on the unfolded buttons, and takes the place of the button that they belong to. Its `btn_contents_closed`
// covers all else, so only one is open at a time.
class SubGroup : public AssistantWidget {
public:
    COMPONENT(SubGroup, AssistantWidget);

    // Shows it in place of its button, and the other way round.
    void Unfold() const { SetActiveUpperAndSubGroup(true); }
    void Fold() const { SetActiveUpperAndSubGroup(false); }
    bool IsUnfolded() const { return GetNode().IsActiveSelf(); }

private:
    void SetActiveUpperAndSubGroup(bool is_open) const;
    HANDLER(OnClick_btn_contents_closed)() { Fold(); }

    Ref<Node> FIELD(m_button);
};
