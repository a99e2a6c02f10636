// One text that floats over a figure.
#pragma once

#include <string_view>
#include <vector>

#include "battle/engine/skill_desc.h"
#include "data/enums.h"
#include "platform/tween/tween.h"
#include "ui/base/ui_base.h"

class Label;
class Widget;

// A number with its caption, the mark of a status, or a few words. DamageTextMgr takes, fills and moves it. Colours
// are letters in the text: its font draws "r7" as a red seven.
class DamageTextWdgt : public UiBase {
public:
    COMPONENT(DamageTextWdgt, UiBase);
    NESTED_ENUM(DmgTextType, DAMAGE, DOT, ALTEREDSTATUS, STRING);

    // Makes it a blank text at a place over a target, so many steps in front of the template's depths.
    void Take(Node* target, Vec3 spawn_position, int depth_delta);
    // Stops and hides it, and makes it free again.
    void Free();
    bool isShowing() const { return m_is_taken; }
    // The room that a number needs, with "CRITICAL" over it or without.
    float Height() const;

    void ShowForBattleDamage(const BattleEngine::MDamageDesc& damage);
    void ShowForDotDamage(const BattleEngine::MDamageDesc& damage);
    void ShowForExtraMotion(const BattleEngine::MExtraDesc& extra);
    void ShowForAlteredStatus(BattleEngine::AlteredStatusType type, BattleEngine::AlteredStatusCategory category);
    void ShowForString(std::string_view text);

    // Makes way for a newer text, as the index-th newest of its target.
    void RootMoveY(float step, int index);
    // What its motions move, and what they fade.
    Node* Group() const { return m_group; }
    Widget* Fading() const;

    // From its entry to its exit.
    Tween motion;

private:
    enum class Ink { WHITE, RED, GREEN };

    void Init() override;
    void ShowDamage(const BattleEngine::MDamageDesc& damage, float scale, Ink ink);
    void ShowMain(float scale);
    static void ShowNumber(Label& label, int number, Ink ink);

    float FIELD_DEFAULT(m_scale_normal, 1.3f);
    float FIELD_DEFAULT(m_scale_dot, 0.7f);
    float FIELD_DEFAULT(m_scale_alteredstatus, 1.3f);
    float FIELD_DEFAULT(m_f_extra_scale_critical, 1.15f);

    Ref<Node> NODE(m_group, "grp_dmg_text");
    Ref<Label> NODE(m_main, "lbl_dmg_text");
    Ref<Label> NODE(m_caption, "lbl_sub");
    Ref<Label> NODE(m_critical, "lbl_cri");
    Ref<Label> NODE(m_second, "lbl_add");
    Ref<Sprite> NODE(m_burst, "spr_bg");
    Ref<Sprite> NODE(m_mark, "spr_altered_status");

    // Its six parts, each with the template's depth.
    std::vector<std::pair<Ref<Widget>, int>> m_parts;
    Tween m_root_move_tweener;
    bool m_is_taken = false;
};
