// Gives the camera below this node the position, rotation and lens of another camera.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class Camera;
struct ILumoraCamera;

class CameraSlave final : public Component {
public:
    void Follow(ILumoraCamera& master);

private:
    void Copy(Camera& camera) const;

    ILumoraCamera* master_ = nullptr;
    Ref<Camera> camera_;
    Connection aboutToDraw_;  // by then the other camera has moved for this frame
};
