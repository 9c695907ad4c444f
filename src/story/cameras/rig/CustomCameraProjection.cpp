#include "CustomCameraProjection.h"

#include "CameraProjectionCalculator.h"
#include "engine/draw/cameras/camera.h"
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

// The fraction of the width between the main screen's two columns of buttons. The screen's canvas
// is never smaller than 1080 × 1920. The columns are "Left" and "Right" in
// content/MainFlow/MainView.json. If they're wider than here, they cover what a task has changed.
static float FractionBetweenButtons(float aspect) {
    constexpr float width = 1080, height = 1920, column = 170;
    return 1 - 2 * column / std::max(width, height * aspect);
}

// In windows wider than a tablet, a horizontal angle stays that of a tablet: the window shows more
// on both sides, not less above and below. On phones longer than 9:16, a vertical angle shows as
// much width as on 9:16, or people would be cut off at the sides.
void CustomCameraProjection::Apply() {
    namespace Lens = CameraProjectionCalculator;
    static constexpr float narrowestThatHolds = 9.0f / 16, widestThatHolds = 0.75f;
    if (!camera_) return;
    Camera& camera = *camera_;
    const float aspect = aspectRatio > 0 ? aspectRatio : Aspect(camera.GetView().Pixels().Size());
    CameraLens seen = lens;
    if (lens.fovAxis == CameraFOVAxis::Vertical && aspect < narrowestThatHolds) {
        seen.fovAxis = CameraFOVAxis::Horizontal;
        seen.fieldOfView = Lens::ConvertFieldOfView(lens.fovAxis, seen.fovAxis, camera.near,
                                                    lens.fieldOfView, narrowestThatHolds);
        seen.shift = lens.shift / narrowestThatHolds;
    }
    const float across = lens.fovAxis == CameraFOVAxis::BetweenButtons
                             ? aspect * FractionBetweenButtons(aspect)
                             : aspect;
    const float held = std::min(across, widestThatHolds);
    camera.fieldOfView = Lens::ConvertFieldOfView(seen.fovAxis, CameraFOVAxis::Vertical,
                                                  camera.near, seen.fieldOfView, held);
    const float shift = seen.fovAxis == CameraFOVAxis::Vertical ? seen.shift : held * seen.shift;
    camera.ownProjection =
        Lens::RecalculatePerspectiveMatrix(camera.near, camera.far, camera.fieldOfView, aspect,
                                           CameraFOVAxis::Vertical, shift, lens.horizontalShift);
}
