// What the summon screens of characters and of artifacts share.
#pragma once

#include "features/summons/summon_reveal.h"
#include "ui/assistant_panel.h"

class SummonPane;
class TextureWidget;

// The frame around one way of summoning, which is a SummonPane. It moves between the main view, the reveal and the
// result view, shows the figure at the right, and has the top bar follow.
class SummonPanel : public AssistantPanel {
public:
    COMPONENT(SummonPanel, AssistantPanel);

    SummonReveal& Reveal() const { return *m_reveal; }
    // Each puts a figure at the right: a character or the secretary, or the secretary as a preview's host.
    void ShowFigure(int id);
    void ShowHost(int preview_id);
    // Gives its picture the viewer's texture, which is another once the viewer has been released.
    void UpdateMainTexture();

    // Reveals prizes and ends in the result view; without any, in the main view.
    Routine CoReveal(std::vector<Prize> prizes, bool is_single, bool is_replay);
    // Goes straight to the result view of prizes that were revealed before.
    Routine CoShowAgain(std::vector<Prize> prizes);
    // Folds the result view away for another pull, and brings it back when that is refused.
    Job<> FoldResult();
    void UnfoldResult();
    void ExitResultState();
    // Throws away what has gone stale, and shows the main view on its first tab.
    void PopupTimeoutAndRefresh(bool with_notice = true);

    void OnClickBack() override;
    bool HidesBackButton() const override { return m_b_result_view; }
    Ref<Node> GetPanelBackground() const override;
    void OnUncovered() override;
    void UnloadAssets(AssistantPanel* next_panel = nullptr) override;

protected:
    // Before it is shown.
    void SetPane(SummonPane& pane);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    Routine CoEnter() override;
    Routine CoLeave() override;
    Routine CoSlideIn() override;

    Job<> Slide(bool in);
    Job<> ClearMainView();
    void ShowResultControls();
    void ResetToMainView();

    Ref<SummonReveal> NODE(m_reveal, "grp_reveal");
    Ref<Node> NODE(m_char_pack, "grp_front/grp_char_pack");
    Ref<TextureWidget> NODE(m_picture, "grp_front/grp_char_pack/spr_3d_char");

    Ref<SummonPane> m_pane;
    // Of the figure that was asked for last.
    Job<> m_figure_shown;
    // From the start of a reveal until the player leaves its result.
    bool m_b_result_view = false;
    bool m_is_folded = false;
};
