// Bars that show a share, and those that let the player choose one:
//
//     sld_volume  Sprite 400x16 $atl_common:pill  HitBox 440x64  Slider value=0.5 fill=spr_fill thumb=spr_thumb
#pragma once

#include "platform/input/input_listener.h"
#include "platform/scene/handler_list.h"
#include "platform/widgets/sprite.h"

// Shows a value from 0 to 1 by how far a sprite is filled. A thumb, if it has one, stands where the filling ends.
class ProgressBar : public Component {
public:
    COMPONENT(ProgressBar, Component);

    float Value() const { return m_value; }
    // The value is clamped, and else reads back exactly as it is written.
    void SetValue(float value);

protected:
    virtual float NearestAllowed(float value) const { return value; }
    virtual void OnChanged() {}
    // The value at a point of the world; outside the bar it lies outside 0 to 1.
    float ValueAt(Vec3 point) const;
    Sprite* FillSprite() const { return m_fill ? m_fill : GetNode().Get<Sprite>(); }

    void OnCreate() override { Show(); }
    void OnEnable() override { Show(); }

private:
    void Show();

    float FIELD(m_value);
    // The sprite on its own node, unless another is named. Both stand on or below its node.
    Ref<Sprite> FIELD(m_fill);
    Ref<Node> FIELD(m_thumb);
};

// A progress bar that follows the finger.
class Slider : public ProgressBar, public InputListener {
public:
    COMPONENT(Slider, ProgressBar);

    // With two or more fixed positions, spread evenly from 0 to 1, every value goes to the nearest of them.
    void SetPositions(int count);

    // Runs for every new value, by hand or by code, but never from inside itself.
    HandlerList<float, Slider&> FIELD(on_changed);

private:
    float NearestAllowed(float value) const override;
    void OnChanged() override;
    void OnPress() override { FollowTouch(); }
    void OnDrag(Vec2) override { FollowTouch(); }
    void FollowTouch();

    int FIELD(m_positions);
};
