// What a story's figures stand before.
#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "ui/assistant_widget.h"

class KUEffect;
class PositionTween;
class Sprite;

// On the root of an animated scene's template, beside its drawing panel.
class StoryPrfData : public Component {
public:
    COMPONENT(StoryPrfData, Component);

    float FIELD(m_f_duration);
    // They are played when it begins.
    std::vector<Ref<KUEffect>> FIELD(m_l_ku_effect);
};

// The middle of the story panel: the background, the dimming layer, effects, and the story's one animated scene.
class StoryStage : public AssistantWidget {
public:
    COMPONENT(StoryStage, AssistantWidget);

    // Throws a node from side to side, if it is shown.
    static void Shake(Node& node, float seconds, bool is_strong = false);

    // Makes it dark and still.
    void SettingDefault() const;
    // Lets go of all that a story has loaded.
    void Release();

    void PreloadBackground(int n_bg_id);
    void BackgroundOnMotion(int n_bg_id) const;
    void BackgroundOffMotion() const;
    void ShakeBackground() const;
    // Starts the background's long sway, or puts it back.
    void Sway(bool on) const;
    void ModalMotion(bool on, float alpha = 1) const;

    // With `b_auto_end` it plays alone, on a dark ground, and is taken away when its time is up.
    void EffectCreate(const std::string& name, Vec2 position, float duration, bool b_auto_end);
    // Takes such an effect away now.
    void StopEffCorutine();

    // A later scene replaces an earlier one.
    void PreloadScene(const std::string& name);
    Ref<Node> Scene() const { return m_go_scene; }
    // Shows it for as long as it lasts.
    Routine PlayScene();

private:
    void Init() override;
    void OnDisableProcess() override { StopEffCorutine(); }
    Ref<Node> PlayEffect(const std::string& name, Vec2 position, float duration);
    Routine CoWaitEff(std::string name, Vec2 position, float duration);
    int PanelDepth() const;

    Ref<Node> NODE(m_black, "spr_black_bg");
    Ref<Sprite> NODE(m_left_half, "spr_bg");
    Ref<Sprite> NODE(m_right_half, "spr_bg_sub");
    Ref<PositionTween> NODE(m_sway, "spr_bg");
    Ref<Sprite> NODE(m_modal, "spr_modal");

    Vec3 m_f_start_bg_pos;
    std::vector<AssetRef<Atlas>> m_backgrounds;
    // The templates of the effects and scenes that have been asked for.
    std::set<std::string> m_l_effect;
    Ref<Node> m_go_scene;
    // The effect that plays alone, and the wait for its end.
    Ref<Node> m_timed_effect;
    std::optional<RoutineHandle> m_co_eff;
};
