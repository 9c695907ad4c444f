/*
 * Keeps the scene cameras in drawing order and reports when the first one changes.
 */
#include "BaseViewCamera.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"

#include <algorithm>

Camera* BaseViewCamera::VellumCamera() const { return Owner().Find<Camera>(); }

void BaseViewCameraCollection::Add(BaseViewCamera& camera) {
    cameras_.push_back(&camera);
    // Cameras with equal order stay in the order in which they were added. One without an engine
    // camera counts as 0.
    std::ranges::stable_sort(cameras_, {}, [](const BaseViewCamera* one) {
        const Camera* const engineCamera = one->VellumCamera();
        return engineCamera ? engineCamera->order : 0;
    });
    CheckTopCamera();
}

void BaseViewCameraCollection::Remove(BaseViewCamera& camera) {
    std::erase(cameras_, &camera);
    CheckTopCamera();
}

void BaseViewCameraCollection::CheckTopCamera() {
    BaseViewCamera* const before = topCamera_.Get();
    BaseViewCamera* const now = cameras_.empty() ? nullptr : cameras_.front();
    // Set before the event, so that listeners who ask for TopCamera() already get the new one.
    topCamera_ = now;
    if (before != now) TopCameraChanged.Raise(before, now);
}
