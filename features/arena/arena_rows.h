// The rows of the arena's histories and of its tiers.
#pragma once

#include <vector>

#include "data/local_game_data.h"
#include "state/modes/arena.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class Button;
class PlayerPlate;
class ThumbBasicWdgt;

// One past battle, with the button that replays it.
class SiArenaAtkDefWdgt : public AssistantWidget {
public:
    COMPONENT(SiArenaAtkDefWdgt, AssistantWidget);

    void UpdateView(const Arena::BattleHistory& battle, TapAction<> on_replay);

private:
    HANDLER(OnClick_btn_replay)() { m_on_replay(); }

    Ref<Label> NODE(m_result, "lbl_result");
    Ref<PlayerPlate> NODE(m_opponent, "grp_player");
    Ref<Label> NODE(m_change, "lbl_change");
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Button> NODE(m_replay, "btn_replay");
    Ref<Label> NODE(m_replay_label, "btn_replay/lbl_text");

    TapAction<> m_on_replay;
};

// One tier, with what earns it and what it pays at the end of a week.
class SiRewardWdgt : public AssistantWidget {
public:
    COMPONENT(SiRewardWdgt, AssistantWidget);

    void UpdateViewArena(const GameData::JoArenaRewardRow& tier, bool is_own);

private:
    Ref<Sprite> NODE(m_badge, "spr_tier");
    Ref<Label> NODE(m_name, "lbl_tier");
    Ref<Label> NODE(m_terms, "lbl_score");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_items, "dummy_item_*");
    Ref<Node> NODE(m_own_mark, "spr_select");
};
