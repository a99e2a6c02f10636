// For the screens that a game state shows.
#pragma once

#include "ui/gui_mgr.h"
#include "ui/panels.h"

// Has a panel made if need be, and calls its UpdateView without showing it. False when there is none.
template <class T>
Job<bool> PreparePanel() {
    const Job<bool> prepared;
    GuiMgr::inst()->PreRegistPanel(KindOf<T>()).Then([prepared] {
        const Ref<T> panel = FindPanel<T>();
        if (panel) panel->UpdateView();
        prepared.Finish(static_cast<bool>(panel));
    });
    return prepared;
}
