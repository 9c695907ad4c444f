// Builds the rig of a location camera: a top that is moved and looks at things, and below it the
// camera, which may sway.
#pragma once
#include "ICameraFactory.h"

class CameraFactory final : public ICameraFactory {
public:
    static constexpr int drawOrder = -1;  // views begin with 0
    enum class For { Window, Picture };   // pictures are no concern of the views in the window

    explicit CameraFactory(For use = For::Window) : use_(use) {}
    Node& CreateCamera() override;

private:
    const For use_;
};
