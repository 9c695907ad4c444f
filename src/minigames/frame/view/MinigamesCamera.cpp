/*
 * Copies the pose, lens settings and scene of a placement onto one shared camera, which is created
 * in the persistent scene. A placement hands itself to Set once in Init and again in each update,
 * so later changes to the placement's node or lens carry over as well.
 */
#include "MinigamesCamera.h"

#include "engine/assets/asset_loader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"

Camera& MinigamesCamera::VellumCamera() const { return *Owner().Find<Camera>(); }

void MinigamesCamera::Set(const IMinigameCameraPlacement& placement) {
    Camera& camera = VellumCamera();
    const Camera& lens = placement.VellumCamera();
    Owner().SetWorldPosition(placement.Position());
    Owner().SetWorldRotation(placement.Rotation());
    camera.fieldOfView = lens.fieldOfView;
    camera.perspective = lens.perspective;
    camera.height = lens.height;
    camera.near = lens.near;
    camera.far = lens.far;
    camera.background = lens.background;
    camera.clear = lens.clear;
    camera.SetRootNode(placement.Scene());
}

Camera& MinigameCameraPlacement::VellumCamera() const { return *Owner().Find<Camera>(); }

void MinigameCameraPlacement::OnCreated() {
    // This camera only supplies settings to copy. It's switched off so that it doesn't draw the
    // scene beside the shared camera.
    VellumCamera().SetEnabled(false);
    ComponentLifecycleBroadcaster::OnCreated();
}

void MinigameCameraPlacement::Init(IMinigamesCamera& minigamesCamera) {
    minigamesCamera_ = &minigamesCamera;
    minigamesCamera.Set(*this);
}

void MinigameCameraPlacement::OnUpdate() {
    // The pointer is null until Init has run, so earlier updates do nothing.
    if (minigamesCamera_) minigamesCamera_->Set(*this);
}

IMinigamesCamera& MinigamesFrameworkAssetModel::CreateMinigamesCamera() {
    return Assets::Create<IMinigamesCamera>("MinigamesFramework/MinigamesCamera",
                                            NodeTree::Current().PersistentScene());
}
