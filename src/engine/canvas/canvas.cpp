#include "canvas.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

#include <algorithm>

void Canvas::Members(MemberList& m) {
    m("camera", camera_);
    m("distance", distance);
    m("width", referenceSize.x);
    m("height", referenceSize.y);
    m("sortingLayer", sortingLayer);
    m("order", order);
    m("touch", touch);
}

void Canvas::SetCamera(Camera& camera) {
    camera_ = camera;
    Fit();
}

void Canvas::ApplyTo(DrawScope& scope) {
    scope.StartGroup({sortingLayer, order}, SortBy::Tree);
    scope.ShareLayer(Owner().layer);
}

// Scales by the smaller of the two ratios, so that the canvas covers at least its reference size.
void Canvas::Fit() {
    Node& node = Owner();
    Camera* const camera = camera_.Get();
    if (!camera || !node.FindRectangle() || (node.Parent() && node.Parent()->FindRectangle()))
        return;
    const Vector3 corner = camera->ViewportToWorld({0, 0, distance});
    const Vector3 across = camera->ViewportToWorld({1, 0, distance}) - corner;
    const Vector3 up = camera->ViewportToWorld({0, 1, distance}) - corner;
    const Vector2 seen{Length(across), Length(up)};
    const float scale = std::min(seen.x / referenceSize.x, seen.y / referenceSize.y);
    if (!(scale > 0)) return;

    node.SetWorldPosition(corner + (across + up) / 2);
    node.SetWorldRotation(camera->Owner().WorldRotation());
    node.scale = {scale, scale, scale};
    const Vector2 size = seen / scale;
    if (node.GetRectangle().Size() != size) node.GetRectangle().SetSize(size);
}

Canvas* FindCanvas(const Node& node) { return node.FindAbove<Canvas>(Search::All); }

Canvas* FindTopCanvas(const Node& node) {
    Canvas* top = nullptr;
    for (const Node* n = &node; n; n = n->Parent())
        if (Canvas* const canvas = n->Find<Canvas>()) top = canvas;
    return top;
}

Vector2 ScreenToNode(const Node& node, Vector2 screen) {
    const Canvas* const canvas = FindTopCanvas(node);
    Camera* const camera = canvas ? canvas->GetCamera() : nullptr;
    if (!camera) return screen;
    return Vector2(node.WorldMatrix().Inverse()(
        camera->ScreenToWorld({screen.x, screen.y, canvas->distance})));
}

Vector2 ConvertPosition(const Node& target, const Node& from, Vector2 place) {
    const Vector3 world = from.WorldMatrix()(place);
    const Canvas *const there = FindTopCanvas(target), *const here = FindTopCanvas(from);
    const bool sameCamera = !there || !here || there->GetCamera() == here->GetCamera();
    if (sameCamera || !here->GetCamera()) return Vector2(target.WorldMatrix().Inverse()(world));
    return ScreenToNode(target, Vector2(here->GetCamera()->WorldToScreen(world)));
}
