// For the screens that a game state shows.
#pragma once

#include "platform/scene/guarded.h"
#include "ui/panels.h"

// Has a panel made if need be, and calls its UpdateView without showing it. False when there is none.
template <class T>
Job<bool> PreparePanel() {
    const Job<bool> prepared;
    LoadPanel(KindOf<T>()).Then([prepared] {
        const Ref<T> panel = FindPanel<T>();
        prepared.Finish(panel && Guarded([&] { panel->UpdateView(); }));
    });
    return prepared;
}
