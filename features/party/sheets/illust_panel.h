// The full illustration of a character or of the raid's boss.
#pragma once

#include <vector>

#include "platform/tween/tween.h"
#include "ui/assistant_panel.h"

// The picture stands beside its story. A tap turns it sideways to fill the screen, and a second one closes the panel.
class IllustPanel : public AssistantPanel {
public:
    COMPONENT(IllustPanel, AssistantPanel);

    // The type is CHAR_ILLUST, or BOSS_ILLUST for the id of a boss.
    void UpdateView(int id, int skin_id, GameData::SpriteType type);
    // It stays while the picture turns.
    void OnClickBack() override;

private:
    void Init() override;
    void OnDisableProcess() override { m_turn.Kill(); }

    void UpdateInfo(int id);
    void RotationToVertical();
    void RotationToHorizontal();

    HANDLER(OnClick_btn_illust)();
    HANDLER(OnClick_btn_close)() { OnClickBack(); }

    Ref<Sprite> NODE(m_picture, "btn_illust");
    Ref<NodeTween> NODE(m_story, "grp_story");
    // Number, name, origin and class.
    std::vector<Ref<Label>> NODE(m_facts, "grp_fact_*/lbl_value");
    Ref<Node> NODE(m_facts_and_tales, "grp_told");
    Ref<Label> NODE(m_first_tale, "lbl_info_1");
    Ref<Label> NODE(m_second_tale, "lbl_info_2");

    Vec3 m_upright_place;
    float m_f_aspect = 1;
    bool m_b_is_clicked = false;
    Tween m_turn;
};
