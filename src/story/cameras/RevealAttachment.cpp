#include "RevealAttachment.h"

#include "ICameraEventsRegistry.h"
#include "engine/node/node.h"

void RevealAttachment::SetCameras(ICameraEventsRegistry& cameras) {
    cameras_ = cameras.CameraAppliedLayerMask.Connect([this](int layer, Camera& camera) {
        if (!Gone()) LumoraCameraOnCameraAppliedLayerMask(layer, camera);
    });
}

void RevealAttachment::LumoraCameraOnCameraAppliedLayerMask(int layer, Camera&) {
    Owner().SetLayerBelow(layer);
}
