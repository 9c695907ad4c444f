/*
 * Keeps a hole's place and size relative to the mask, and derives them from the world values when
 * there is a camera. The world setters then end in the viewport setters, which report the change.
 */
#include "MaskOverlayCutout.h"

#include "engine/node/node.h"

void MaskOverlayCutout::SetViewportPosition(Vector2 position) {
    viewportPosition_ = position;
    Changed();
}

void MaskOverlayCutout::SetViewportSize(Vector2 size) {
    viewportSize_ = size;
    Changed();
}

void MaskOverlayCutout::SetOval(bool oval) {
    oval_ = oval;
    Changed();
}

void MaskOverlayCutout::SetWorldPosition(Vector3 position) {
    worldPosition_ = position;
    if (Camera)
        SetViewportPosition(Vector2(Camera->WorldToViewport(position)));
    else
        viewportPosition_ = Vector2(position);
}

void MaskOverlayCutout::SetWorldSize(Vector2 size) {
    worldSize_ = size;
    if (!Camera) {
        viewportSize_ = size;
        return;
    }
    // Uses only the part of the matrix that turns and scales, since a size has no position. If
    // rows[0][0] is 0.1 and rows[0][1] is 0, a width of 2 becomes 0.2.
    const auto fromWorld = Camera->GetView().FromWorld();
    const auto& rows = fromWorld.rows;
    SetViewportSize(
        {rows[0][0] * size.x + rows[0][1] * size.y, rows[1][0] * size.x + rows[1][1] * size.y});
}

void MaskOverlayCutout::SetFromWorldSpace(::Camera* camera, Vector3 worldPosition,
                                          Vector2 worldSize) {
    // Has to be set first, because both setters below read it.
    Camera = camera;
    SetWorldPosition(worldPosition);
    SetWorldSize(worldSize);
}

void MaskOverlayCutout::Refresh() {
    if (Camera) SetFromWorldSpace(Camera.Get(), worldPosition_, worldSize_);
}
