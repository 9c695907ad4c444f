#include "CameraSlave.h"

#include "ILumoraCamera.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "story/cameras/rig/CustomCameraProjection.h"

void CameraSlave::Follow(ILumoraCamera& master) {
    master_ = &master;
    aboutToDraw_ = Camera::AboutToDraw.Connect([this](Camera& drawn) {
        if (!camera_) camera_ = Owner().FindBelow<Camera>(Search::All);
        if (&drawn == camera_.Get()) Copy(drawn);
    });
}

void CameraSlave::Copy(Camera& camera) const {
    Camera* const master = master_->TryGetCamera();
    if (!master) return;
    if (auto* const lens = CustomCameraProjection::Of(*master)) lens->Apply();
    camera.Owner().SetWorldPosition(master->Owner().WorldPosition());
    camera.Owner().SetWorldRotation(master->Owner().WorldRotation());
    camera.perspective = master->perspective;
    camera.fieldOfView = master->fieldOfView;
    camera.near = master->near;
    camera.far = master->far;
    camera.ownProjection = master->ownProjection;
}
