// The kind of screen that arena, raid and expeditions are. content/common/hosted.style has its pieces.
#pragma once

#include "core/view_timer.h"
#include "ui/assistant_panel.h"

class HostFigure;
class Toggle;

// A screen with tabs on the left, the secretary on the right and a clock that ticks every second. Its parts wait off
// the screen until all is ready, and then slide in with the top bar; the way back slides them out. A screen
// that needs all its width does without her.
class HostedPanel : public AssistantPanel {
public:
    COMPONENT(HostedPanel, AssistantPanel);

    // Shows the secretary again, after a pop-up has had the viewer.
    void LoadChar() const;

protected:
    // A screen with more to do, such as a manual, writes its own around this step and CoSlideIn.
    Routine CoEnter() override;
    // Waits for the secretary, and takes away a loading screen that has been left up.
    Routine CoArrive();
    Routine CoSlideIn() final;
    Routine CoSlideOut() final;

    // When it is shown, and every second while it is.
    virtual void OnSecond() {}
    // Once this holds the clock stops, and the player is warned and sent to the lobby.
    virtual bool IsSeasonOver() const { return false; }
    struct Warning {
        TextKey title;
        TextKey message;
    };
    // The words of that warning.
    virtual Warning SeasonEndWarning() const;

    // Switches a tab on so that its handler runs, also when it is on already.
    static void SelectTab(Toggle& tab);

private:
    void Appear() final;
    Routine CoLeave() final;
    void Tick();
    void EndSeason();

    Ref<HostFigure> OPTIONAL_NODE(m_host, "grp_char_pack");

    ViewTimer m_clock{1, this, &HostedPanel::Tick};
    // No dialog comes up before.
    bool m_has_arrived = false;
};
