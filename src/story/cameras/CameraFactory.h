// Builds the rig of a location camera: a top node that moves and turns, and below it the camera,
// which may sway.
#pragma once
#include "ICameraFactory.h"

class CameraFactory final : public ICameraFactory {
public:
    static constexpr int drawOrder = -1;  // before all views
    // Picture: for small scenes in views. They need no BaseViewCamera.
    enum class For { Window, Picture };

    explicit CameraFactory(For use = For::Window) : use_(use) {}
    Node& CreateCamera() override;

private:
    const For use_;
};
