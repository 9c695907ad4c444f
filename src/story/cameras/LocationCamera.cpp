/*
 * Works on whichever camera shows the story at the moment: the temporary one if it is set, else
 * the camera of a rig built on demand, else the first camera that draws into the window.
 * TryGetCamera makes that choice, and position, rotation and lens go through it, so a plain getter
 * may be what builds the rig. Transform picks the node to move, and SetLens writes the values of
 * the lens. Setters that change something raise ValuesChanged last. The functions for swaying look
 * only at an existing rig.
 */
#include "LocationCamera.h"

#include "ICameraFactory.h"
#include "RenderLayers.h"
#include "engine/draw/cameras/camera.h"
#include "story/cameras/rig/CustomCameraProjection.h"
#include "story/cameras/rig/HandHeldJitter.h"
#include "story/cameras/rig/LookAtTransform.h"

#include <algorithm>

// The first camera that draws into the window.
static Camera* MainCamera() {
    const std::vector<Camera*> all = Camera::AllInOrder();
    // A camera with a target draws into a texture, so it's skipped here.
    const auto main =
        std::ranges::find_if(all, [](const Camera* camera) { return !camera->target; });
    return main == all.end() ? nullptr : *main;
}

LocationCamera::LocationCamera(ICameraFactoryRegistry& factoryRegistry)
    : LocationCameraBase(factoryRegistry, RenderLayers::Default, RenderLayers::Characters) {}

Camera* LocationCamera::TryGetCamera() {
    if (temporaryCamera_) return temporaryCamera_.Get();
    if (currentCamera_) return currentCamera_.Get();
    // The mask has layers 0 and 9, so it's 1 | 512 = 513. Only a rig's camera gets a
    // CustomCameraProjection. The fallback below keeps its own layers and lens, and if it's null
    // too, the next call tries everything again.
    if (BuildRig(RenderLayers::Mask(PrimaryLayer()) | RenderLayers::Mask(RenderLayers::Characters)))
        currentCameraRoot_->Add<CustomCameraProjection>().SetCamera(*currentCamera_);
    else
        currentCamera_ = MainCamera();
    return currentCamera_.Get();
}

Node* LocationCamera::Transform() {
    Camera* const camera = TryGetCamera();
    // TryGetCamera must run before currentCameraRoot_ is read below, because it may be what
    // creates the root.
    if (!camera) return nullptr;
    // Moving the root carries the camera along and leaves the camera's pose within the rig alone.
    // The root belongs to the real camera, so a temporary one is moved by its own node.
    return temporaryCamera_ || !currentCameraRoot_ ? &camera->Owner() : currentCameraRoot_.Get();
}

Vector3 LocationCamera::WorldToViewportPoint(Vector3 worldPosition) {
    Camera* const camera = TryGetCamera();
    if (!camera) return worldPosition;
    // The window may have been resized.
    if (CustomCameraProjection* const lens = ProjectionOf(camera)) lens->Apply();
    return camera->WorldToViewport(worldPosition);
}

// ---------------------------------------------------------------- position and rotation
Vector3 LocationCamera::Position() {
    const Node* const transform = Transform();
    return transform ? transform->WorldPosition() : Vector3();
}

void LocationCamera::SetPosition(Vector3 position) {
    Node* const transform = Transform();
    if (!transform) return;
    transform->SetWorldPosition(position);
    // Raised even if the position is the same as before, but not if there is no camera.
    ValuesChanged.Raise();
}

Quaternion LocationCamera::Rotation() {
    const Node* const transform = Transform();
    return transform ? transform->WorldRotation() : Quaternion();
}

void LocationCamera::SetRotation(const Quaternion& rotation) {
    Node* const transform = Transform();
    if (!transform) return;
    transform->SetWorldRotation(rotation);
    ValuesChanged.Raise();
}

// ---------------------------------------------------------------- the lens
// Null if the camera has no CustomCameraProjection. Of its lens, only the field of view can be set
// then.
CustomCameraProjection* LocationCamera::ProjectionOf(Camera* camera) const {
    return camera ? CustomCameraProjection::Of(*camera) : nullptr;
}

// The member pointer picks the field of CameraLens, so all lens setters share this path. Apply
// comes before the event, so listeners run after the new lens has been applied. Without a
// projection nothing is stored and no event is raised.
template <class T> void LocationCamera::SetLens(T CameraLens::* value, T to) {
    CustomCameraProjection* const projection = ProjectionOf(TryGetCamera());
    if (!projection) return;
    projection->lens.*value = to;
    projection->Apply();
    ValuesChanged.Raise();
}

float LocationCamera::FieldOfView() {
    const Camera* const camera = TryGetCamera();
    const CustomCameraProjection* const projection = ProjectionOf(TryGetCamera());
    // The projection's value comes first, then the camera's own field of view, and 0 if there is
    // no camera.
    return projection ? projection->lens.fieldOfView : camera ? camera->fieldOfView : 0;
}

void LocationCamera::SetFieldOfView(float degrees) {
    Camera* const camera = TryGetCamera();
    // A missing camera also takes this path, where SetLens finds no projection and does nothing.
    // Only a camera without a projection gets the value directly, and then the event must be
    // raised here.
    if (!camera || ProjectionOf(camera)) return SetLens(&CameraLens::fieldOfView, degrees);
    camera->fieldOfView = degrees;
    ValuesChanged.Raise();
}

CameraFOVAxis LocationCamera::FOVAxis() {
    const CustomCameraProjection* const projection = ProjectionOf(TryGetCamera());
    return projection ? projection->lens.fovAxis : CameraFOVAxis::Vertical;
}
void LocationCamera::SetFOVAxis(CameraFOVAxis axis) { SetLens(&CameraLens::fovAxis, axis); }

float LocationCamera::Shift() {
    const CustomCameraProjection* const projection = ProjectionOf(TryGetCamera());
    return projection ? projection->lens.shift : 0;
}
void LocationCamera::SetShift(float shift) { SetLens(&CameraLens::shift, shift); }

float LocationCamera::HorizontalShift() {
    const CustomCameraProjection* const projection = ProjectionOf(TryGetCamera());
    return projection ? projection->lens.horizontalShift : 0;
}
void LocationCamera::SetHorizontalShift(float shift) {
    SetLens(&CameraLens::horizontalShift, shift);
}

// ---------------------------------------------------------------- motion
HandHeldJitter* LocationCamera::Jitter() const {
    // Doesn't call TryGetCamera, so this is null until something else has built the rig. Until
    // then, the setters for swaying have no effect and aren't remembered.
    return currentCameraRoot_ ? currentCameraRoot_->FindBelow<HandHeldJitter>(Search::All)
                              : nullptr;
}

bool LocationCamera::Handheld() {
    const HandHeldJitter* const jitter = Jitter();
    return jitter && jitter->Enabled();
}

void LocationCamera::SetHandheld(bool handheld) {
    if (HandHeldJitter* const jitter = Jitter()) jitter->SetEnabled(handheld);
}

void LocationCamera::SetHandheldPaused(bool still) {
    if (HandHeldJitter* const jitter = Jitter()) jitter->isPaused = still;
}

void LocationCamera::SetLookAtTarget(Node* target, std::optional<Vector3> customOffset,
                                     LookAtStart start) {
    const Node* const transform = Transform();
    // Looks on the node that Transform returns. With a temporary camera that is the camera's own
    // node, so the rig's LookAtTransform isn't touched.
    if (auto* const lookAt = transform ? transform->Find<LookAtTransform>() : nullptr)
        lookAt->SetLookAt(target, customOffset, start);
}

void LocationCamera::SetActive(bool isActive) {
    // Switches the camera's own node, not the root of the rig. IsActive reads the same node. Both
    // may build the rig, even to switch it off.
    if (const Camera* const camera = TryGetCamera()) camera->Owner().SetActive(isActive);
}

bool LocationCamera::IsActive() {
    const Camera* const camera = TryGetCamera();
    return camera && camera->Owner().ActiveSelf();
}
