// Cameras that show as much from side to side on every screen.
#pragma once

#include "core/screen_fitting.h"

namespace Kiln {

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
