// A character as it stands on a formation grid: in the party editor, and on the arena's match screen.
#pragma once

#include <optional>
#include <vector>

#include "data/enums.h"
#include "platform/math/color.h"
#include "platform/math/rect.h"
#include "ui/assistant_widget.h"

class HitArea;
class NodeTween;
class ProgressBar;

// All that a figure shows.
struct TokenLook {
    enum class Form { PLAIN, STAGE_BOSS, RAID_BOSS };

    // The character's number; for a raid's boss, the boss's.
    int char_no = 0;
    int skin_id = 0;
    GameData::Rarity rarity = GameData::Rarity::N;
    GameData::ClassType class_type = GameData::ClassType::NONE;
    // Its place in the attack order: -1 shows "?", none no badge.
    std::optional<int> attack_order = {};
    // Its row of the grid. Row 0 is drawn in front.
    int row = 0;
    Form form = Form::PLAIN;
    // An opponent who is not revealed.
    bool is_hidden = false;
    // In a crusade, the share of its HP that is left.
    std::optional<float> health = {};
};

// The template wdgt_char_partyedit, whose origin is the middle of its cell. It knows nothing of parties: its host tells
// it what to show, and hears of what the finger does.
class CharPartyeditWdgt : public AssistantWidget {
public:
    COMPONENT(CharPartyeditWdgt, AssistantWidget);

    NESTED_ENUM(State, NONE, ENTRANCE, SELECTED, BATCHED, FOCUS_MAIN, FOCUS_MAIN_ALLY, FOCUS_ENEMY_TARGET,
                FOCUS_ENEMY_BLOCKED_TARGET, FOCUS_ALLY_TARGET, LANDING);

    // Fills and shows it. Its state stays.
    void UpdateView(const TokenLook& look);
    // Hides it, at rest and whole.
    void Close();

    // Plays a state's motion. LANDING takes no other state until it has ended, in SELECTED.
    void UpdateState(State state, GameData::CharBattleType blocked_by = GameData::CharBattleType::NONE);
    State CurrentState() const { return m_cur_state; }
    // Whether it is the caster or a target of a preview.
    bool IsInFocus() const { return m_cur_state >= State::FOCUS_MAIN && m_cur_state <= State::FOCUS_ALLY_TARGET; }

    void SetTouchable(bool touchable);
    void SetDimmed(bool dimmed);
    // Leaves only the badge, for dragging a place in the attack order.
    void ShowOnlyBadge();
    // Where a band may touch it, in the world.
    Rect FrameInWorld() const;

    HandlerList<> on_press;
    HandlerList<> on_release;
    HandlerList<> on_click;
    HandlerList<> on_drag_start;

private:
    void Init() override;
    void OnDisableProcess() override;

    void ShowCard();
    void ShowBadge();
    void ShowMark();
    NodeTween* MotionOf(State state) const;
    void StopMotion();
    void OnLanded();

    HANDLER(OnHoldPress_hdb_battle_type)();
    HANDLER(OnHoldRelease_hdb_battle_type)();

    Color FIELD(m_selected_color);
    Color FIELD(m_ally_color);
    Color FIELD(m_enemy_color);
    Color FIELD(m_dealer_color);
    Color FIELD(m_tanker_color);
    Color FIELD(m_supporter_color);

    Ref<Widget> NODE(m_pack, "grp_thumb_pack");
    // A stage's boss is the plain card, larger.
    Ref<Node> NODE(m_card, "grp_char");
    Ref<Node> NODE(m_boss_mark, "spr_boss");
    Ref<Node> NODE(m_raid_boss, "grp_raid_boss");
    Ref<Sprite> NODE(m_face, "grp_char/grp_thumb/spr_thumb");
    Ref<Sprite> NODE(m_raid_face, "grp_raid_boss/spr_thumb");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Sprite> NODE(m_arrow, "spr_arrow");
    Ref<Node> NODE(m_question, "spr_question");
    Ref<Node> NODE(m_another, "spr_another");
    Ref<Node> NODE(m_battle_types, "grp_battle_type");
    std::vector<Ref<Sprite>> NODE(m_battle_type_icons, "spr_battle_type_*");
    Ref<ProgressBar> NODE(m_health, "prg_current_hp");
    Ref<Label> NODE(m_block, "lbl_block");
    Ref<Sprite> NODE(m_badge, "spr_order");
    Ref<Label> NODE(m_order, "lbl_order_num");
    Ref<Sprite> NODE(m_mark, "spr_target_frame");
    Ref<Widget> NODE(m_touch_area, "hdb_char");

    Ref<NodeTween> NODE(m_entrance, "grp_ani_batch_2");
    Ref<NodeTween> NODE(m_landing, "grp_ani_batch");
    Ref<NodeTween> NODE(m_selected, "grp_ani_selected");
    Ref<NodeTween> NODE(m_attacked, "grp_ani_attack");
    Ref<NodeTween> NODE(m_blocking, "grp_ani_block");
    Ref<Node> NODE(m_smoke, "spr_smoke");

    TokenLook m_look;
    State m_cur_state = State::NONE;
};
