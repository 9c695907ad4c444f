/*
 * Puts the place on this camera's layer at the last moment, since another camera may have moved
 * the same nodes to its own layer earlier in the frame. The constructor connects to the event
 * before drawing, which leads to ApplyLayer and from there to MoveToLayer. SetExclusiveScene only
 * notes what is to be done.
 */
#include "LocationCameraBase.h"

#include "ICameraFactory.h"
#include "engine/draw/cameras/camera.h"

LocationCameraBase::LocationCameraBase(ICameraFactoryRegistry& factoryRegistry, int locationLayer,
                                       int ignoredLayer)
    : factoryRegistry_(factoryRegistry),
      locationLayer_(locationLayer),
      ignoredLayer_(ignoredLayer),
      aboutToDraw_(Camera::AboutToDraw.Connect([this](Camera& camera) {
          if (hasScene_ && &camera == currentCamera_.Get() && camera.Enabled()) ApplyLayer(camera);
      })) {}

void LocationCameraBase::SetExclusiveScene(Node* scene) {
    exclusiveScene_ = scene;
    // Kept apart from exclusiveScene_, so that CameraAppliedLayerMask is still raised if that
    // reference becomes empty.
    hasScene_ = scene;
    layerDirty_ = true;
}

bool LocationCameraBase::BuildRig(std::uint32_t layers) {
    ICameraFactory* const factory = factoryRegistry_.TryGetFactory();
    if (!factory) return false;
    if (!currentCameraRoot_) currentCameraRoot_ = factory->CreateCamera();
    currentCamera_ = currentCameraRoot_->FindBelow<Camera>(Search::All);
    if (currentCamera_) currentCamera_->layers = layers;
    return bool(currentCamera_);
}

void LocationCameraBase::ApplyLayer(Camera& camera) {
    if (Node* const scene = exclusiveScene_.Get()) {
        scene->layer = locationLayer_;
        // After the first pass, only top nodes on another layer are walked. A new scene needs the
        // full pass: nodes start on layer 0, so for a camera with layer 0 a matching top node
        // proves nothing about those below it.
        for (const auto& top : scene->RawChildren())
            if (layerDirty_ || top->layer != locationLayer_) MoveToLayer(*top);
        layerDirty_ = false;
    }
    // Comes after the move, so listeners can still change layers before the camera draws.
    CameraAppliedLayerMask.Raise(locationLayer_, camera);
}

void LocationCameraBase::MoveToLayer(Node& node) const {
    // Returns before the loop, so nodes below one on ignoredLayer_ keep their layers too.
    if (node.layer == ignoredLayer_ || node.Find<ICustomLayerMask>()) return;
    node.layer = locationLayer_;
    for (const auto& child : node.RawChildren()) MoveToLayer(*child);
}
