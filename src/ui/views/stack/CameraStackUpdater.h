// Draws the cameras of the views in the order of the stack, in front of the scene's camera.
#pragma once
#include "foundation/events/event.h"

struct IBaseViewCameraCollection;
struct IViewStack;
struct IViewStackEvents;

class CameraStackUpdater {
public:
    CameraStackUpdater(const IViewStack& viewStack, IViewStackEvents& events,
                       IBaseViewCameraCollection& baseCameras);

private:
    void Organize() const;

    const IViewStack& viewStack_;
    const IBaseViewCameraCollection& baseCameras_;
    Connection stackChanged_, topCameraChanged_;
};
