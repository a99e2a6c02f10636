// The details of the raid's boss.
#pragma once

#include <vector>

#include "platform/math/color.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class AreaGrid;
class DragSpin;
class SkillBlock;
class TextureWidget;
struct NPoint;

// One skill of the boss: an active one with its area, a passive one with the boss's level that opens it.
class BossSkillSlot : public AssistantWidget {
public:
    COMPONENT(BossSkillSlot, AssistantWidget);

    // Both hide it for the skill 0.
    void ShowActive(int skill_id, int aoe_id);
    void ShowPassive(int skill_id, int needed_level, int boss_level);

private:
    Ref<SkillBlock> NODE(m_block, "grp_skill");
    Ref<AreaGrid> OPTIONAL_NODE(m_area, "grp_area");
    Ref<Label> OPTIONAL_NODE(m_needed_level, "lbl_needed_level");
};

// Shows the season's boss at the level that is to be fought: its figure, where it strikes and can be hit, and its
// skills. It takes the viewer from the screen below, and closes under a cover, which that screen takes away.
class BossInfoPanel : public AssistantPanel {
public:
    COMPONENT(BossInfoPanel, AssistantPanel);

    void UpdateView();

private:
    Routine CoEnter() override;
    Routine CoLeave() override;
    void OnDisableProcess() override;

    void UpdateViewBossHitAoe(const std::vector<NPoint>& points);
    Job<> LoadChar();

    HANDLER(OnClick_btn_confirm)() { Close(); }
    HANDLER(OnClick_btn_boss_info_add)();
    HANDLER(OnClick_btn_open_illust)();
    HANDLER(OnClick_btn_spin_char)();

    Color FIELD(m_hit_color);
    Color FIELD(m_idle_color);

    Ref<Label> NODE(m_name, "lbl_boss_name");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<TextureWidget> NODE(m_picture, "spr_3d_char");
    Ref<DragSpin> NODE(m_spin, "btn_spin_char");
    Ref<AreaGrid> NODE(m_attack_area, "grp_attack_area");
    // Column by column, from the bottom left.
    std::vector<Ref<Sprite>> NODE(m_hit_cells, "grp_area_35/spr_*");
    std::vector<Ref<BossSkillSlot>> NODE(m_actives, "grp_active/grp_skill_*");
    std::vector<Ref<BossSkillSlot>> NODE(m_passives, "grp_passive/grp_skill_*");
};
