// The row of stages across the chapter map.
#pragma once

#include <optional>

#include "features/stage/si_stage_wdgt.h"
#include "ui/input_lock.h"

class RowCentering;

// The selected stage is the one in the middle. A drag or a tap brings another there, and a tap on the one that rests
// there enters it.
class StageListPane : public AssistantWidget {
public:
    COMPONENT(StageListPane, AssistantWidget);

    void UpdateView(const GameData::JoChapterMasterRow& chapter, const ChapterInfo& progress, int selected);
    int Selected() const { return m_n_cur_stage_idx; }
    // Selects a stage where it stands, so that the next tap on it enters.
    void ReadyStage(int index);

    // It has come to rest after the player has moved it.
    std::function<void()> on_rest;
    std::function<void()> on_enter;

private:
    void Init() override;
    void OnDisableProcess() override { m_tap_hold.reset(); }

    void Tap(int index);
    void Select(int index);
    void Rest();

    Ref<RowCentering> NODE(m_centering, "scv_stage_list");
    std::vector<Ref<SiStageWdgt>> NODE(m_cards, "grp_stage_*");
    std::vector<Ref<Node>> NODE(m_places, "grp_stage_*");

    int m_n_cur_stage_idx = 0;
    bool m_b_done_move_to_stage = true;
    // From a tap until its card is in the middle.
    std::optional<InputHold> m_tap_hold;
};
