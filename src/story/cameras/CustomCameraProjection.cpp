#include "CustomCameraProjection.h"

#include "CameraProjectionCalculator.h"
#include "engine/draw/camera.h"
#include "engine/node/node.h"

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

void CustomCameraProjection::Apply() {
    namespace Lens = CameraProjectionCalculator;
    if (!camera_) return;
    Camera& camera = *camera_;
    const float aspect = Aspect(camera.Look().Pixels().Size());
    camera.fieldOfView = Lens::ConvertFieldOfView(lens.fovAxis, CameraFOVAxis::Vertical,
                                                  camera.near, lens.fieldOfView, aspect);
    camera.ownProjection =
        Lens::RecalculatePerspectiveMatrix(camera.near, camera.far, lens.fieldOfView, aspect,
                                           lens.fovAxis, lens.shift, lens.horizontalShift);
}
