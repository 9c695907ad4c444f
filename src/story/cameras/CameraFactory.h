// Builds the rig of a location camera: a top that is moved and looks at things, and below it the
// camera, which may sway.
#pragma once
#include "ICameraFactory.h"

class CameraFactory final : public ICameraFactory {
public:
    static constexpr int drawOrder = -1;  // views begin with 0

    Node& CreateCamera() override;
};
