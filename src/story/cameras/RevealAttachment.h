// Both cameras of the story see what it's on: right before one of them draws, it goes to that one's
// layer, with all below it.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"

class Camera;
struct ICameraEventsRegistry;

class RevealAttachment : public ComponentLifecycleBroadcaster {
public:
    // Those that come later, too. Who is made by code is given them by IRevealAttachmentController.
    void SetCameras(ICameraEventsRegistry& cameras);

protected:
    virtual void LumoraCameraOnCameraAppliedLayerMask(int layer, Camera& camera);

private:
    Connection cameras_;
};
