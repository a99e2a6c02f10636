/*
 * Plays short motions on widgets made for the purpose: a text that rises and fades, and item
 * thumbs that fly or change size. The gathering methods start Gather as a routine, which creates a
 * thumb for each source in turn and passes it to the chosen animation. Each animation hands its
 * tween to DespawnAfter, which removes the widget on completion, so callers have nothing to clean
 * up.
 */
#include "ui/dormant/gui_motion_mgr.h"

#include <numbers>

#include "platform/tween/tweens.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(GuiMotionMgr);

namespace {

constexpr float SHORT_PAUSE = 0.02f;
constexpr float STAGING_SCALE = 0.51f;
constexpr float STAGING_SECONDS = 0.3f;
constexpr Vec3 WIND_UP{-0.4f, 0.2f, 0};
constexpr int ARC_STEPS = 3;

class FlyMotionTextWdgt : public UiBase {
public:
    COMPONENT(FlyMotionTextWdgt, UiBase);

    Ref<Label> NODE(m_label, "lbl_fly_motion_text");
};
REGISTER_COMPONENT(FlyMotionTextWdgt);

void DespawnAfter(Tween motion, UiBase& widget) {
    motion.OnCompleted(&widget, [&widget] {
        // A motion may leave another scale behind, such as 0.51 after the staging. It is put back
        // to 1 in case the widget is used again.
        widget.GetNode().SetLocalScale(Vec3::All(1));
        DespawnWidget(&widget);
    });
}

}  // namespace

void GuiMotionMgr::ShowSkillReinforceText(std::string text, const Node& above, Vec3 offset, int font_size) {
    const Ref<FlyMotionTextWdgt> widget = CreateWidget<FlyMotionTextWdgt>("wdgt_fly_motion_text", &GetNode());
    if (!widget) return;
    const Ref<Label> label = widget->m_label;
    Node* const mover = &label->GetNode();
    widget->GetNode().SetWorldPosition(above.WorldPosition() + offset);
    // The label moves within its widget, so an offset left by an earlier motion has to be cleared.
    mover->SetLocalPosition({});
    label->SetText(text);
    label->SetColor(m_f_inc_color);
    label->SetFontSize(font_size);
    SetShown(widget, true);

    // Inserted times count from the start of the sequence, so the delay runs from the start of the
    // first move, not from its end. A delay of 0.5 starts the second move at 0.52, and the fade
    // later by its own delay.
    const float fades_at = SHORT_PAUSE + m_f_inc_delay_disappear;
    DespawnAfter(
        Sequence::Create()
            .Insert(SHORT_PAUSE, Tweens::MoveLocal(mover, Axis::Y, m_f_inc_before_motion_move_y,
                                                   m_f_inc_before_motion_move_duration))
            .Insert(fades_at, Tweens::MoveLocal(mover, Axis::Y, m_f_inc_disappear_move_y, m_f_inc_disappear_duration))
            .Insert(fades_at + m_f_inc_disappear_alpha_delay,
                    Tweens::Fade(label, m_f_inc_inc_disappear_to_scale, m_f_inc_disappear_alpha_duration)),
        *widget);
}

void GuiMotionMgr::DoGatheringMotion(std::vector<Source> sources, Vec3 target, float scale, float seconds) {
    // Gather goes on after this call has returned, so it takes over the sources, and the lambda
    // holds copies of the target, scale and time.
    Start(*this, Gather(std::move(sources), scale,
                        [=, this](ThumbBasicWdgt& thumb) { AnimateLinearFly(thumb, target, scale, seconds); }));
}

void GuiMotionMgr::DoGatheringStagingMotion(std::vector<Source> sources, float scale) {
    Start(*this, Gather(std::move(sources), scale, [this](ThumbBasicWdgt& thumb) { AnimateStaging(thumb); }));
}

// Tree order is draw order, so each lies above the one before it.
Routine GuiMotionMgr::Gather(std::vector<Source> sources, float scale, std::function<void(ThumbBasicWdgt&)> set_off) {
    for (const Source& source : sources) {
        const Ref<ThumbBasicWdgt> thumb = CreateWidget<ThumbBasicWdgt>("wdgt_thumb_basic", &GetNode());
        // One widget that can't be created ends the whole row; the sources after it get no thumb.
        if (!thumb) co_return;
        // The position is read when the source's turn comes, so one that has moved meanwhile is
        // still met.
        if (source.node) thumb->GetNode().SetWorldPosition(source.node->WorldPosition());
        thumb->GetNode().SetLocalScale(Vec3::All(scale));
        thumb->UpdateViewForItem({source.rcode, 0});
        SetShown(thumb, true);
        // The pause lets a thumb rest where it appears and also spaces the row: the third sets off
        // after about 0.06 seconds.
        co_await Wait::Seconds(SHORT_PAUSE);
        set_off(*thumb);
    }
}

void GuiMotionMgr::AnimateLinearFly(ThumbBasicWdgt& thumb, Vec3 target, float scale, float seconds) {
    Node* const node = &thumb.GetNode();
    // The shrinking runs alongside the move, but its ease does most of it early. A scale of 0.5
    // ends at 0.4.
    DespawnAfter(Sequence::Create()
                     .Append(Tweens::Move(node, target, seconds))
                     .Join(Tweens::Scale(node, 0.8f * scale, seconds).SetEase(Ease::ExpoOut)),
                 thumb);
}

void GuiMotionMgr::AnimateSplineFly(ThumbBasicWdgt& thumb, Vec3 target, float seconds) {
    Node* const node = &thumb.GetNode();
    // The path is fixed now, from where the thumb stands; the delay holds back only the flight.
    DespawnAfter(Tweens::Path(node, GetParabolaPath(node->WorldPosition(), target, ARC_STEPS), seconds)
                     .SetEase(Ease::Linear)
                     .SetDelay(m_f_fly_before_motion_scale_delay),
                 thumb);
}

void GuiMotionMgr::AnimateAccelLinearFly(ThumbBasicWdgt& thumb, Vec3 target, float scale, float seconds) {
    Node* const node = &thumb.GetNode();
    // Two of the three stages last `seconds` each, so 0.5 makes 1.02 in all, with the first
    // swelling. The scale goes to 1.1, 0.8 and 0.6 times the given one.
    DespawnAfter(Sequence::Create()
                     .Append(Tweens::Scale(node, 1.1f * scale, SHORT_PAUSE))
                     .Append(Tweens::Move(node, target + WIND_UP, seconds))
                     .Join(Tweens::Scale(node, 0.8f * scale, seconds))
                     .Append(Tweens::Move(node, Vec3(), seconds).SetEase(Ease::ExpoIn))
                     .Join(Tweens::Scale(node, 0.6f * scale, seconds)),
                 thumb);
}

void GuiMotionMgr::AnimateStaging(ThumbBasicWdgt& thumb) {
    // This end scale is absolute, whatever scale Gather gave the thumb.
    DespawnAfter(Tweens::Scale(&thumb.GetNode(), STAGING_SCALE, STAGING_SECONDS), thumb);
}

std::vector<Vec3> GuiMotionMgr::GetParabolaPath(Vec3 source, Vec3 destination, int steps) {
    std::vector<Vec3> points;
    for (int step = 0; step < steps; ++step) {
        // With 3 steps the shares are 0, 1/3 and 2/3, and the sine lifts these points by 0, 0.87
        // and 0.87. The lift doesn't grow with the distance.
        const float share = static_cast<float>(step) / steps;
        points.push_back(source + (destination - source) * share +
                         Vec3(0, std::sin(std::numbers::pi_v<float> * share), 0));
    }
    // The end is added as it is, free of rounding, which makes four points for 3 steps. With no
    // steps it is the only point.
    points.push_back(destination);
    return points;
}
