// Makes its node visible to both cameras of the story: right before one of them draws, the node and
// everything below it move to that camera's layer.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"

class Camera;
struct ICameraEventsRegistry;

class RevealAttachment : public ComponentLifecycleBroadcaster {
public:
    // Called by IRevealAttachmentController. Includes cameras that are registered later.
    void SetCameras(ICameraEventsRegistry& cameras);

protected:
    virtual void LumoraCameraOnCameraAppliedLayerMask(int layer, Camera& camera);

private:
    Connection appliedLayerMask_;
};
