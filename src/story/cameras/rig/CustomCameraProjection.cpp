#include "CustomCameraProjection.h"

#include "CameraProjectionCalculator.h"
#include "engine/draw/camera.h"
#include "engine/node/node.h"

#include <algorithm>

CustomCameraProjection* CustomCameraProjection::Of(const Camera& camera) {
    auto* const projection = camera.Owner().FindAbove<CustomCameraProjection>(Search::All);
    return projection && projection->camera_.Get() == &camera ? projection : nullptr;
}

void CustomCameraProjection::SetCamera(Camera& camera) {
    camera_ = camera;
    lens.fieldOfView = camera.fieldOfView;
    Apply();
    aboutToDraw_ = Camera::AboutToDraw.Connect([this](const Camera& drawn) {
        if (camera_.Get() == &drawn) Apply();
    });
}

// In a wide window an angle that holds across is that of a tablet: more of the place is seen on both
// sides, not less above and below.
void CustomCameraProjection::Apply() {
    namespace Lens = CameraProjectionCalculator;
    static constexpr float widestThatHolds = 0.75f;
    if (!camera_) return;
    Camera& camera = *camera_;
    const float aspect = Aspect(camera.Look().Pixels().Size());
    const float held = std::min(aspect, widestThatHolds);
    camera.fieldOfView = Lens::ConvertFieldOfView(lens.fovAxis, CameraFOVAxis::Vertical,
                                                  camera.near, lens.fieldOfView, held);
    const float shift = lens.fovAxis == CameraFOVAxis::Vertical ? lens.shift : held * lens.shift;
    camera.ownProjection = Lens::RecalculatePerspectiveMatrix(
        camera.near, camera.far, camera.fieldOfView, aspect, CameraFOVAxis::Vertical, shift,
        lens.horizontalShift);
}
