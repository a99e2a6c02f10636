// The big moment of a summon, for both screens and both directors. In a template, before all else:
//
//     grp_reveal  :char_reveal        // or :arti_reveal
//
// It fills the screen. What follows it belongs in a `:layer depth=8`, or the stage's effects lie over it.
#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "features/summons/figure_cache.h"
#include "features/summons/prize.h"
#include "ui/assistant_widget.h"

class NodeTween;
class SummonResultView;
class SummonStage;
class Widget;

// How a reveal runs.
struct RevealOptions {
    // It ends on the one prize, not on thumbnails.
    bool is_single = false;
    // It comes out of the result view, so the stage is open already.
    bool is_replay = false;
    // Takes the screen's own groups away, once the figures are loaded. The reveal waits for it.
    std::function<Job<>()> clear_screen{};
};

// Holds the backdrop, the stage, the figures and the result view, and shows prizes one after the other. It answers the
// taps on these and on the skip button itself. The buttons below a result and the top bar are the screen's.
class SummonReveal : public AssistantWidget {
public:
    COMPONENT(SummonReveal, AssistantWidget);

    // The screen's own picture of a figure draws the viewer's texture, and takes its figures from here.
    FigureCache& Figures() const { return *m_figures; }

    // Hides the result and lets the stage wait: for the main view, at its building and on the way back to it.
    void Idle();
    // Loads the figures and reveals the prizes. The input is locked until the skip button comes; the hold of the tap
    // that led here ends then too. The job ends in the result view, also after a skip; without prizes, at once.
    Job<> Play(std::vector<Prize> prizes, RevealOptions options);
    // Shows the thumbnails of a roll that was revealed before, while the stage opens. The input is locked meanwhile.
    Job<> ShowAgain(std::vector<Prize> prizes);
    // Folds the result away before another pull, and brings it back when that is refused.
    void ShowResult(bool shown);
    // The back key is to do nothing meanwhile.
    bool IsPlaying() const { return m_ended.has_value(); }

    // Loads the figures and the sounds of a reveal ahead. It need not be shown.
    Job<> Preload(const std::vector<Prize>& prizes);
    // Lets go of both.
    void Unload();
    Ref<Node> Backdrop() const { return m_backdrop; }
    // What draws the figure of a single prize.
    const Widget& ResultPicture() const;

    // Takes the place of the skip, for a director.
    std::function<void()> on_skip;
    // Off, a tap on a character of the result opens no details.
    bool opens_details = true;
    // Off, its figures and sounds go whenever it is hidden.
    bool FIELD(keeps_assets);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    Routine CoReveal(RevealOptions options);
    Routine CoCharge(Prize prize);
    Routine CoAwaitTap(Prize prize);
    Routine CoShowAgain();
    Job<> Begin(std::vector<Prize> prizes, bool is_single);
    float Present(const Prize& prize);
    void OfferSkip();
    void Finish();

    void PreloadSound(std::string_view name);
    void PlaySound(std::string_view name);
    void UnloadSounds();

    HANDLER(OnClick_btn_skip)();
    HANDLER(OnClick_btn_hold)() { m_b_need_holding = false; }

    Ref<FigureCache> NODE(m_figures, "grp_figures");
    Ref<SummonStage> NODE(m_stage, "grp_bg");
    Ref<SummonResultView> NODE(m_result, "grp_result_view");
    Ref<Node> NODE(m_backdrop, "grp_bg/spr_bg");
    Ref<Node> NODE(m_touch, "grp_touch");
    Ref<NodeTween> NODE(m_skip, "btn_skip");

    std::vector<Prize> m_prizes;
    bool m_b_single_result = false;
    bool m_b_need_holding = false;
    // Of the reveal that is running.
    std::optional<Job<>> m_ended;
    std::set<std::string> m_l_loaded_sound_name;
};
