// Short motions above the panels: a text that floats away, and thumbnails that fly.
#pragma once

#include <string>
#include <vector>

#include "core/single_ton.h"
#include "platform/routine/routine.h"

class ThumbBasicWdgt;

// Each motion owns its widget until its end, and then gives it back to the pool. Places are those of the world.
class GuiMotionMgr : public Kiln::SingleTon<GuiMotionMgr> {
public:
    COMPONENT(GuiMotionMgr, SingleTon);

    // An item, and the node from which it sets out.
    struct Source {
        Ref<Node> node;
        std::string rcode;
    };

    void ShowSkillReinforceText(std::string text, const Node& above, Vec3 offset, int font_size);
    // One thumbnail for each source, shortly after one another: they fly straight to a target, or shrink where they
    // are.
    void DoGatheringMotion(std::vector<Source> sources, Vec3 target, float scale, float seconds);
    void DoGatheringStagingMotion(std::vector<Source> sources, float scale);

    // Straight, on an arc, after a wind-up, and not at all.
    void AnimateLinearFly(ThumbBasicWdgt& thumb, Vec3 target, float scale, float seconds);
    void AnimateSplineFly(ThumbBasicWdgt& thumb, Vec3 target, float seconds);
    void AnimateAccelLinearFly(ThumbBasicWdgt& thumb, Vec3 target, float scale, float seconds);
    void AnimateStaging(ThumbBasicWdgt& thumb);
    // The points of an arc that rises by one unit, both ends included.
    static std::vector<Vec3> GetParabolaPath(Vec3 source, Vec3 destination, int steps);

private:
    Routine Gather(std::vector<Source> sources, float scale, std::function<void(ThumbBasicWdgt&)> set_off);

    Color FIELD_DEFAULT(m_f_inc_color, Color::White());
    // The text's first rise; when the second begins, and its own; the fade within that.
    float FIELD_DEFAULT(m_f_inc_before_motion_move_y, 40);
    float FIELD_DEFAULT(m_f_inc_before_motion_move_duration, 0.5f);
    float FIELD_DEFAULT(m_f_inc_delay_disappear, 0.3f);
    float FIELD_DEFAULT(m_f_inc_disappear_move_y, 50);
    float FIELD_DEFAULT(m_f_inc_disappear_duration, 0.3f);
    float FIELD_DEFAULT(m_f_inc_inc_disappear_to_scale, 0.5f);
    float FIELD_DEFAULT(m_f_inc_disappear_alpha_duration, 0.3f);
    float FIELD_DEFAULT(m_f_inc_disappear_alpha_delay, 0.01f);
    // Before a flight on an arc.
    float FIELD_DEFAULT(m_f_fly_before_motion_scale_delay, 0.26f);
};
