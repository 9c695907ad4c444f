// Gives a camera a lens that can be shifted, and whose angle holds along either side of the screen.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "story/cameras/ICameraPoint.h"

class Camera;

class CustomCameraProjection final : public Component {
public:
    CameraLens lens;
    float widthToHeight = 0;  // of what is seen; 0: that of the picture

    // The one that drives this camera, if any.
    static CustomCameraProjection* Of(const Camera& camera);
    void SetCamera(Camera& camera);
    void Apply();  // to be called after a change; before each drawing it happens by itself

private:
    Ref<Camera> camera_;
    Connection aboutToDraw_;  // with the size that the picture has right then
};
