// One of the two modes of the power-up pop-up.
#pragma once

#include <vector>

#include "features/growth/characters/filling.h"
#include "platform/routine/routine.h"
#include "state/characters/char_info.h"
#include "ui/assistant_widget.h"

class PowerupPanel;
class SiPowerupWdgt;

// The materials at the pop-up's right. It knows what each row of the list at the left is to get, and carries that out.
class PowerupPane : public AssistantWidget {
public:
    // Starts with a row for each character, and nothing chosen.
    virtual void Open(const std::vector<CharRef>& characters) = 0;
    // Shows the materials for the selected row; from the first of them when that row is a new one.
    virtual void Draw(bool is_new_row) = 0;
    virtual void DrawRow(SiPowerupWdgt& row, int index) = 0;
    virtual int Cost() const = 0;
    // Chooses for all rows, the upper ones first.
    virtual void FillAll() = 0;
    // Checks, asks and sends. After a success it plays the effects and closes the pop-up.
    virtual Routine Confirm() = 0;

protected:
    PowerupPanel& Host() const;
    // Draws what was added, or tells why nothing was.
    void Report(Filling filling) const;
};
