/*
 * Follows the cameras' event before drawing and gives the owner's whole subtree the layer it
 * reports, once SetCameras has connected it.
 */
#include "RevealAttachment.h"

#include "ICameraEventsRegistry.h"
#include "engine/node/node.h"

void RevealAttachment::SetCameras(ICameraEventsRegistry& cameras) {
    appliedLayerMask_ = cameras.CameraAppliedLayerMask.Connect([this](int layer, Camera& camera) {
        // The connection may outlast the component's destruction, when Owner must not be used.
        if (!IsDestroyed()) LumoraCameraOnCameraAppliedLayerMask(layer, camera);
    });
}

void RevealAttachment::LumoraCameraOnCameraAppliedLayerMask(int layer, Camera&) {
    Owner().SetLayerRecursively(layer);
}
