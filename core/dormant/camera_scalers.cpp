/*
 * Changes a camera's measure in inverse proportion to its aspect ratio.
 */
#include "core/dormant/camera_scalers.h"

namespace Kiln {

REGISTER_COMPONENT(CameraScaler);
REGISTER_COMPONENT(AdjustCameraFovByAspectRatio);

void CameraScaler::OnEnable() {
    m_f_org_measure = MeasureOf(*curCamera());
    Refit();
}

void CameraScaler::Fit(Camera& camera) {
    const Rect area = camera.PixelArea();
    // Twice the reference ratio halves the measure. Starting from the stored value keeps repeated
    // fits from adding up.
    MeasureOf(camera) = m_f_org_measure * REFERENCE_RATIO / (area.width / area.height);
}

}  // namespace Kiln

namespace Larch::Essential::Media {

REGISTER_COMPONENT(AdjustCameraOrthoSizeByAspectRatio);

}  // namespace Larch::Essential::Media
