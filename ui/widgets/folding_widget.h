// The base of widgets that unfold something over their panel, such as a menu.
#pragma once

#include "ui/assistant_widget.h"

// The back key folds what is open before it reaches the panel.
class FoldingWidget : public AssistantWidget {
public:
    COMPONENT(FoldingWidget, AssistantWidget);

    virtual bool IsUnfolded() const { return false; }
    virtual void Fold() const {}
};
