// Makes the camera below this node show exactly what another one shows.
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
