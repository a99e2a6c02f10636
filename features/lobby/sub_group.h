// A button of the lobby that unfolds into several.
#pragma once

#include "ui/widgets/folding_widget.h"

// Stands on the unfolded buttons, and takes the place of the button that they belong to. Its `btn_contents_closed`
// covers all else, so only one is open at a time.
class SubGroup : public FoldingWidget {
public:
    COMPONENT(SubGroup, FoldingWidget);

    // Shows it in place of its button, and the other way round.
    void Unfold() const { SetActiveUpperAndSubGroup(true); }
    void Fold() const override { SetActiveUpperAndSubGroup(false); }
    bool IsUnfolded() const override { return GetNode().IsActive(); }

private:
    void SetActiveUpperAndSubGroup(bool is_open) const;
    HANDLER(OnClick_btn_contents_closed)() { Fold(); }

    Ref<Node> FIELD(m_button);
};
