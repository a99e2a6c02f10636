// Fitting cameras to screens that are not 16:9. Each component stands on a camera's node, and fits anew whenever the
// screen has another size.
#pragma once

#include "platform/draw/camera.h"
#include "platform/scene/node.h"

// The screen was more than twice as wide as high at the boot. Panels, map and grid then scale what is in their middle.
inline bool applySafeArea = false;
// By how much they do: 1 while the interface is at most twice as wide as high, as it always is between bars.
float SafeAreaWidthScale();

namespace Kiln {

// The base of the three ways to fit.
class CameraFitter : public Component {
public:
    COMPONENT(CameraFitter, Component);

    // The shape of the screen that the game is laid out for.
    static constexpr float REFERENCE_RATIO = 1.7777778f;

    Ref<Camera> curCamera() const { return GetNode().Get<Camera>(); }
    // Fits, unless the screen is as it was at the last fit.
    void Refit();

protected:
    virtual void Fit(Camera& camera) = 0;
    void OnFrame() override { Refit(); }

private:
    int ScreenSizeX = 0;
    int ScreenSizeY = 0;
};

// Shrinks the viewport to the largest 16:9 rectangle in the middle of the screen.
class AdjustCameraAspectRatio : public CameraFitter {
public:
    COMPONENT(AdjustCameraAspectRatio, CameraFitter);

    // A NORMAL camera paints the bars black. A GUI camera draws over others, and so must not.
    NESTED_ENUM(CameraType, GUI, NORMAL);

    CameraType FIELD_DEFAULT(m_cam_type, CameraType::NORMAL);

private:
    void OnWake() override;
    void OnStart() override { Refit(); }
    void Fit(Camera& camera) override;
    void PaintBars();
};

// Scales one measure of the camera so that it shows as much from side to side as it would at 16:9. The value that the
// camera has when the component is enabled counts as the one for 16:9.
class CameraScaler : public CameraFitter {
public:
    COMPONENT(CameraScaler, CameraFitter);

private:
    virtual float& MeasureOf(Camera& camera) const = 0;
    void OnEnable() override;
    void Fit(Camera& camera) override;

    float m_f_org_measure = 0;
};

// Scales the field of view of a perspective camera.
class AdjustCameraFovByAspectRatio : public CameraScaler {
public:
    COMPONENT(AdjustCameraFovByAspectRatio, CameraScaler);

private:
    float& MeasureOf(Camera& camera) const override { return camera.field_of_view; }
};

}  // namespace Kiln

namespace Larch::Essential::Media {

// Scales the size of a camera without perspective.
class AdjustCameraOrthoSizeByAspectRatio : public Kiln::CameraScaler {
public:
    COMPONENT(AdjustCameraOrthoSizeByAspectRatio, CameraScaler);

private:
    float& MeasureOf(Camera& camera) const override { return camera.size; }
};

}  // namespace Larch::Essential::Media

// Empties the texture that its camera draws into before each drawing, so that nothing of the last one shows through.
class CameraRender : public Component {
public:
    COMPONENT(CameraRender, Component);

private:
    void OnStart() override;
    void ReleaseTexture();

    AssetRef<RenderTexture> m_cam_rendertexture;
};
