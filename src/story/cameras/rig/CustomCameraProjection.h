// Gives a camera a lens that can be shifted, and whose angle can be measured along either side of
// the screen.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "story/cameras/ICameraPoint.h"

class Camera;

class CustomCameraProjection final : public Component {
public:
    CameraLens lens;
    float aspectRatio = 0;  // width / height; 0: that of the camera's view

    // Null if the camera has none.
    static CustomCameraProjection* Of(const Camera& camera);
    void SetCamera(Camera& camera);
    void Apply();  // shows changes at once; otherwise they show when the camera draws

private:
    Ref<Camera> camera_;
    Connection aboutToDraw_;  // the picture may have another size by then
};
