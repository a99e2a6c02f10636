// The inventory shows one of three pages, from its opening to its closing: items, artifacts or runes.
#pragma once

#include "data/enums.h"
#include "ui/assistant_widget.h"

// What a tap on a list's cell does.
ENUM(InventoryState, NONE, RECYCLE, LOCK);

// A pane of InventoryPanel with its own tabs, lists and buttons, laid out with the styles of inventory.style. Its
// tweens of the basic group bring it in and out. What was new on it is so no longer once it is hidden.
class InventoryPage : public AssistantWidget {
public:
    COMPONENT(InventoryPage, AssistantWidget);

    // The cells in a row of its lists.
    static constexpr int COLUMN_COUNT = 6;

    // Starts afresh, on the tab that a content asks for; with any other on its first.
    virtual void Open(GameData::ContentsType) {}
    // It has slid in, and may bring up a pop-up of its own.
    virtual void OnArrived() {}
    // It is on top again, and the player may own other things: it shows them, and keeps its place.
    virtual void Refresh() {}
    // A guide quest leads to one of its contents while it is open.
    virtual void GoTo(GameData::ContentsType) {}
    // Ends the state of choosing. False when it was in none.
    virtual bool LeaveState() { return false; }
};
