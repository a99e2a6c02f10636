// The picture that flies in with an active skill.
#pragma once

#include <span>
#include <vector>

#include "ui/assistant_panel.h"

class Label;
class Typewriter;
namespace BattleEngine {
class BattleCaster;
struct BattleOpenParam;
}  // namespace BattleEngine

// Shows the caster, the skill's name and a spoken line. It never enters the history: the battle's view keeps it under
// a root of its own. It also holds the pictures of a battle's characters, so that none is loaded in the middle of it.
class CutinPanel : public AssistantPanel {
public:
    COMPONENT(CutinPanel, AssistantPanel);

    struct Cast {
        int skill_id = 0;
        // An ally comes from the left.
        bool is_ally = false;
        int char_no = 0;
        int skin_no = 0;
        bool is_raid_boss = false;
    };

    // The seconds of its longest clip.
    float Duration() const;
    // Before each show. Without its picture it shows the words alone.
    void UpdateView(const Cast& cast);

    // Loads the pictures of a battle's characters, and lets go of those that the next battle doesn't need.
    void PreLoadCutinAtlas(const BattleEngine::BattleCaster& battle);
    void UnloadCutinAtlas(const BattleEngine::BattleOpenParam& next);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    Ref<Label> NODE(m_skill_name, "lbl_skill_name");
    Ref<Typewriter> NODE(m_typewriter, "lbl_skill_name");
    Ref<Label> NODE(m_line, "lbl_desc");
    // The layouts a, b and c of the left side, and then of the right.
    std::vector<Ref<Node>> m_layouts;
};
