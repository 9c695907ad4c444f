// A hole in a mask.
#pragma once
#include "engine/draw/cameras/camera.h"

#include <functional>
#include <optional>

class MaskOverlayCutout {
public:
    // Relative to the mask: (0, 0) is its lower left corner, (1, 1) the upper right one.
    Vector2 ViewportPosition() const { return viewportPosition_; }  // the middle of the hole
    Vector2 ViewportSize() const { return viewportSize_; }
    bool Oval() const { return oval_; }  // false: a rectangle
    void SetViewportPosition(Vector2 position);
    void SetViewportSize(Vector2 size);
    void SetOval(bool oval);

    // Without a camera, world positions and sizes are taken as relative to the mask, and changes
    // aren't reported.
    Vector3 WorldPosition() const { return worldPosition_; }
    Vector2 WorldSize() const { return worldSize_; }
    void SetWorldPosition(Vector3 position);
    // With a camera, the hole becomes twice as large as this size.
    void SetWorldSize(Vector2 size);
    void SetFromWorldSpace(::Camera* camera, Vector3 worldPosition, Vector2 worldSize);
    void Refresh();  // call this when the camera has moved or shows another part of the world

    Ref<::Camera> Camera;
    std::optional<std::string> Layer;  // cutouts with the same layer can be removed together

private:
    friend class CutoutCollection;
    void Changed() const {
        if (changed_) changed_();
    }

    Vector2 viewportPosition_, viewportSize_;
    bool oval_ = false;
    Vector3 worldPosition_;
    Vector2 worldSize_;
    std::function<void()> changed_;  // set by the collection that the cutout is in
};
