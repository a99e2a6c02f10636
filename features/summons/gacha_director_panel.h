// The summon's reveal for what the player has got elsewhere: out of a box, or in a battle.
#pragma once

#include <vector>

#include "features/summons/prize.h"
#include "ui/assistant_panel.h"

class SummonReveal;

// Reveals its prizes over the panel that asked for it, and stays on the last until the player confirms. Skip and the
// back key close it. Its figures, effects and sounds stay loaded while the player is where the next may come from.
class GachaDirectorPanel : public AssistantPanel {
public:
    COMPONENT(GachaDirectorPanel, AssistantPanel);

    // Loads the director of a kind and what it will show, and pushes it. It ends when that is closed. Common prizes
    // and characters who are only fodder are passed over, and without any other it doesn't open.
    static RoutineHandle Present(GAME_PANEL_TYPE kind, std::vector<Prize> prizes);

    void UnloadAssets(AssistantPanel* next_panel = nullptr) override;

private:
    static Routine CoPresent(GAME_PANEL_TYPE kind, std::vector<Prize> prizes);

    void Init() override;
    Routine CoEnter() override;
    bool KeepsAssetsFor(GAME_PANEL_TYPE next) const;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<SummonReveal> NODE(m_reveal, "grp_reveal");
    Ref<Node> NODE(m_confirm, "grp_btn_confirm");

    std::vector<Prize> m_prizes;
};

// The two differ in their templates.
class GachaCharDirectorPanel : public GachaDirectorPanel {
public:
    COMPONENT(GachaCharDirectorPanel, GachaDirectorPanel);
};

class GachaArtiDirectorPanel : public GachaDirectorPanel {
public:
    COMPONENT(GachaArtiDirectorPanel, GachaDirectorPanel);
};
