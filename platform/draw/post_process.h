// The finishing touches on a camera's picture.
#pragma once

#include <array>
#include <functional>
#include <limits>

#include "platform/draw/canvas.h"
#include "platform/draw/layer_mask.h"
#include "platform/loop/clock.h"
#include "platform/math/color.h"
#include "platform/scene/component.h"

// How a place is to look. It counts for the cameras that draw its node's layer, as long as it is enabled.
class PostProfile : public Component {
public:
    COMPONENT(PostProfile, Component);

    // The last enabled one on these layers.
    static Ref<PostProfile> On(LayerMask layers);

    // The colour of the light.
    Color FIELD(tint);
    // The share of the light that the corners lose.
    float FIELD(vignette);
    // How strongly bright things glow.
    float FIELD(bloom);
    // The seconds in which an earlier frame fades while motion is blurred.
    float FIELD(motion_blur);

private:
    void OnEnable() override;
    void OnDisable() override;
};

// Stands beside a camera that clears, which then draws aside first, so that the whole can be put through the profile.
// Without shaders that is done by blending copies. What the interface draws above stays as it is.
class PostProcess : public Component {
public:
    COMPONENT(PostProcess, Component);

    // For the camera: sends drawing aside, to an area of that size from the top left on. False when the picture is to
    // stay plain.
    bool Begin(int width, int height, LayerMask layers);
    // Works out what the profile adds to that picture.
    void Develop();
    // Puts the finished picture into the area that is aimed at.
    void Show(PixelRect area);

    // Puts the picture into its area in a way of its own, such as bent. Without one it goes there as it is.
    std::function<void(const CanvasTexture& picture, PixelRect area)> place_picture;

    // For so many seconds from now, earlier frames fade under what moves.
    void BlurMotion(float seconds) { m_blur_end = Clock::GameTime() + seconds; }

    bool FIELD_DEFAULT(bloom, true);

private:
    void OnDisable() override { Resize(0, 0); }
    void Resize(int width, int height);
    void AimAt(int level) const;
    void AddLastFrame() const;
    void GatherGlow() const;
    void Grade(PixelRect area) const;

    Ref<PostProfile> m_profile;
    int m_width = 0;
    int m_height = 0;
    CanvasTexture m_picture;
    CanvasTexture m_last_picture;
    int64_t m_last_frame = 0;
    double m_blur_end = -std::numeric_limits<double>::infinity();
    // What glows, each half as large as the one before.
    std::array<CanvasTexture, 6> m_levels;
};
