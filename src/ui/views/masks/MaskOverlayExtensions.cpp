/*
 * Works out where things are in the world and turns that into holes, by handing a camera, a centre
 * and a size to the cutout, which does the conversion to the mask. Sizes come from the caller,
 * from an element's area, or from a circle around the vertices that a node draws. The animations
 * change the overlay or the cutout step by step, and need both to stay alive until they end.
 */
#include "MaskOverlayExtensions.h"

#include "engine/draw/cameras/visible.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"
#include "ui/flights/ViewCoordinates.h"
#include "ui/toolkit/input/IToolkitViews.h"

#include <algorithm>
#include <numeric>

// The comparison is exact: for a node on layer 5, a camera with the mask 32 fits, but one that
// shows layers 5 and 6 (96) is passed over. If the result is null, a cutout takes the world values
// as relative to the mask.
Camera* MaskOverlayExtensions::FindCameraFromGO(const Node& object) {
    const std::uint32_t own = 1u << object.layer;
    for (Camera* const camera : Camera::AllInOrder())
        if (camera->layers == own || camera->layers == ~0u) return camera;
    return nullptr;
}

std::vector<Vector3> MaskOverlayExtensions::GetWorldSpaceVerticesFromMeshFilter(
    const Node& object) {
    // The components draw into a temporary list as if for a camera, and the vertices are then read
    // back from it. The projection is this large so that it covers objects far from the origin,
    // too. Children of the node aren't included.
    constexpr float everything = 1e6f;
    DrawList list;
    list.Start({{}, Projection::Orthographic(everything, everything, -everything, everything), {}});
    for (const auto& component : object.Components())
        if (auto* const visible = As<IVisible>(*component)) {
            list.StartElement(object.WorldMatrix());
            visible->Draw(list);
        }
    std::vector<Vector3> corners;
    for (const Vertex& vertex : list.Vertices()) corners.emplace_back(vertex.x, vertex.y, vertex.z);
    return corners;
}

// The centre is the average of the points, so the circle contains all of them but can be larger
// than necessary. Points at x = 0, 0 and 3 give the centre 1 and the radius 2, though 1.5 would be
// enough around another centre. Without points, the radius is 0.
MaskOverlayExtensions::Circle MaskOverlayExtensions::GetCircumscripedCircleFromPoints(
    std::span<const Vector3> points) {
    if (points.empty()) return {};
    const Vector3 sum = std::accumulate(points.begin(), points.end(), Vector3());
    Circle circle{sum / float(points.size())};
    for (const Vector3 point : points)
        circle.radius = std::max(circle.radius, Length(point - circle.center));
    return circle;
}

void MaskOverlayExtensions::SetOval(MaskOverlayCutout& cutout, const Node& object,
                                    Vector2 worldSize) {
    cutout.SetFromWorldSpace(FindCameraFromGO(object), object.WorldPosition(), worldSize);
    cutout.SetOval(true);
}

void MaskOverlayExtensions::SetRectangle(MaskOverlayCutout& cutout, const Node& object,
                                         Vector2 worldSize) {
    cutout.SetFromWorldSpace(FindCameraFromGO(object), object.WorldPosition(), worldSize);
    cutout.SetOval(false);
}

// Leaves the cutout as it was if the node draws nothing. Otherwise the size is the circle's
// diameter, which the cutout doubles if there is a camera: a radius of 1 gives a size of 2 and a
// hole 4 units wide.
void MaskOverlayExtensions::SetOvalFromMesh(MaskOverlayCutout& cutout, const Node& object) {
    const std::vector<Vector3> corners = GetWorldSpaceVerticesFromMeshFilter(object);
    if (corners.empty()) return;
    const auto [center, radius] = GetCircumscripedCircleFromPoints(corners);
    cutout.SetFromWorldSpace(FindCameraFromGO(object), center, {2 * radius, 2 * radius});
    cutout.SetOval(true);
}

void MaskOverlayExtensions::AddCapsuleCutout(MaskOverlay& overlay,
                                             const CutoutCollection::Layer& layer,
                                             const Node& object, Vector3 endPosition,
                                             int segments) {
    const std::vector<Vector3> corners = GetWorldSpaceVerticesFromMeshFilter(object);
    if (corners.empty()) return;
    const auto [center, radius] = GetCircumscripedCircleFromPoints(corners);
    for (int i = 0; i < segments; ++i) {
        // Five segments are placed at 0, 0.25, 0.5, 0.75 and 1 of the way, so the first and the
        // last are exactly at the ends. The maximum prevents a division by zero if there is only
        // one.
        const float part = float(i) / float(std::max(segments - 1, 1));
        const SharedCutout cutout = overlay.AddCutout(layer);
        cutout->SetFromWorldSpace(FindCameraFromGO(object), center + (endPosition - center) * part,
                                  {2 * radius, 2 * radius});
        cutout->SetOval(true);
    }
}

// The new cutouts aren't returned, so the layer is what the caller needs to remove them together
// later.
void MaskOverlayExtensions::AddUIElements(MaskOverlay& overlay,
                                          const CutoutCollection::Layer& layer,
                                          std::span<const Node* const> elements) {
    for (const Node* const element : elements)
        SetRectangle(*overlay.AddCutout(layer), *element, ViewCoordinates::AreaOf(*element).Size());
}

void MaskOverlayExtensions::SetDepthAboveView(MaskOverlay& overlay, const Camera* viewCamera) {
    // Orders are whole numbers, so the mask stays behind the next camera: order 7 gives 7.05,
    // which is less than 8.
    if (viewCamera) overlay.Depth = float(viewCamera->order) + 0.05f;
}

void MaskOverlayExtensions::SetDepthAboveView(MaskOverlay& overlay, const Node& toolkitView) {
    const auto* const layer = toolkitView.FindAbove<IViewLayerCamera>(Search::All);
    if (layer) SetDepthAboveView(overlay, layer->GetViewCamera());
}

Routine MaskOverlayExtensions::AnimateAlpha(MaskOverlay* overlay, float source, float dest,
                                            float duration, Curve curve) {
    // Captures the bare pointer, so the overlay must outlive the routine.
    return FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        overlay->Alpha = source + (dest - source) * part;
    });
}

Routine MaskOverlayExtensions::AnimateHighlightUIElement(SharedCutout cutout, Ref<Node> element,
                                                         float duration, Curve curve) {
    // Puts the hole at its final place first, only to read the result in mask coordinates below.
    // The target is measured once, so the hole doesn't follow an element that moves during the
    // animation.
    SetOval(*cutout, *element, ViewCoordinates::AreaOf(*element).Size());
    constexpr Vector2 startSize{4, 4}, startPlace{0.5f, 0.5f};
    const Vector2 size = cutout->ViewportSize(), place = cutout->ViewportPosition();
    co_yield FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        // A curve may overshoot. For a final size of 0.2, a part of 1.1 would give 4 - 3.8 * 1.1 =
        // -0.18, a negative size.
        part = std::clamp(part, 0.0f, 1.0f);
        cutout->SetViewportPosition(startPlace + (place - startPlace) * part);
        cutout->SetViewportSize(startSize + (size - startSize) * part);
    });
}
