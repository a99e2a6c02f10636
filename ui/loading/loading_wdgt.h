// The full loading screen.
#pragma once

#include "ui/base/ui_base.h"

class ProgressBar;

// One of twelve pictures, and a bar when there are steps to count. It holds its picture only while it is shown.
class LoadingWdgt : public UiBase {
public:
    COMPONENT(LoadingWdgt, UiBase);

    static constexpr int MAX_BG_COUNT = 12;

    // Starts with a new picture, and with an empty bar for several steps.
    void Open(int n_max_count = 1);
    // Shows the present step and counts on.
    void UpdateProgress();
    void UpdateLoadingImg();

private:
    void OnDisableProcess() override;

    Ref<Sprite> NODE(m_picture, "spr_bg");
    Ref<Sprite> NODE(m_emblem, "spr_bg/spr_bg_sub");
    Ref<ProgressBar> NODE(m_bar, "prg_catching_bf");

    int m_n_max_count = 1;
    int m_n_cur_progress = 0;
};
