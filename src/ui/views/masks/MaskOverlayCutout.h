// One hole in a mask.
#pragma once
#include "engine/draw/cameras/camera.h"

#include <functional>
#include <optional>

class MaskOverlayCutout {
public:
    // In parts of the mask; (0, 0) is its lower left corner.
    Vector2 ViewportPosition() const { return viewportPosition_; }  // of its middle
    Vector2 ViewportSize() const { return viewportSize_; }
    bool Oval() const { return oval_; }  // else a rectangle
    void SetViewportPosition(Vector2 position);
    void SetViewportSize(Vector2 size);
    void SetOval(bool oval);

    // Without a camera the world's places are those of the mask, and nobody hears of them.
    Vector3 WorldPosition() const { return worldPosition_; }
    Vector2 WorldSize() const { return worldSize_; }
    void SetWorldPosition(Vector3 position);
    // Half of what shall be free: a size as large as what the camera sees covers the mask twice.
    void SetWorldSize(Vector2 size);
    void SetFromWorldSpace(::Camera* camera, Vector3 worldPosition, Vector2 worldSize);
    void Refresh();  // the camera has moved, or sees another part of the world

    Ref<::Camera> Camera;
    std::optional<std::string> Layer;  // those of one layer can be removed together

private:
    friend class CutoutCollection;
    void Changed() const {
        if (changed_) changed_();
    }

    Vector2 viewportPosition_, viewportSize_;
    bool oval_ = false;
    Vector3 worldPosition_;
    Vector2 worldSize_;
    std::function<void()> changed_;  // of the collection that it is in
};
