// One way of summoning, as a part of its screen.
#pragma once

#include <optional>

#include "data/enums.h"
#include "net/request.h"
#include "state/characters/summons.h"
#include "ui/assistant_widget.h"

class NodeTween;
class SummonPanel;

// The base of the banners, the previews and the pacts. A pane holds the groups of its main view, which slide with the
// screen's basic tweens, and in "grp_result" the buttons below a result. It checks and sends its own requests, and
// hands the prizes to the screen.
class SummonPane : public AssistantWidget {
public:
    COMPONENT(SummonPane, AssistantWidget);

    // The player comes from elsewhere, not back from the shop.
    virtual void OnEnter() {}
    // Builds the main view and selects what it begins with: whenever the screen is shown, and after a refresh.
    virtual void UpdateView() = 0;
    // The player is back from a result; what was selected stays so.
    virtual void Resume() = 0;
    // Whether what it shows belongs to a period that is over, and forgetting that.
    virtual bool CheckTimeExpired() const { return false; }
    virtual void DropStale() {}
    // The screen is on top again, and the player may own other things.
    virtual void OnUncovered() {}

    // False for artifacts, which cost the other kind of stones.
    virtual bool ShowsCharacters() const { return true; }
    virtual bool HasTopBarOverResult() const { return false; }
    // What a newcomer reads before the groups slide in, and what follows when they have.
    virtual std::optional<GameData::TutorialType> Manual() const { return {}; }
    virtual void AfterIntro() {}

    // The job ends with their motion.
    Job<> SlideResultButtons(bool in);
    void HideResultButtons();

protected:
    SummonPanel& Screen() const;
    // Opens the odds of a summon when they have come. A refusal means that it has ended.
    Routine CoShowOdds(Request<Summons::Odds> request, GameData::GachaType type);
    virtual void UpdateResultButtons() {}

private:
    Ref<NodeTween> NODE(m_result_buttons, "grp_result");
};
