// Ways to make holes over what is seen.
#pragma once
#include "MaskOverlay.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

#include <span>

namespace MaskOverlayExtensions {
// The first one that sees nothing but the node's layer, or all of them.
Camera* FindCameraFromGO(const Node& object);

// The corners of what the node itself draws, in the world; none when it draws nothing.
std::vector<Vector3> GetWorldSpaceVerticesFromMeshFilter(const Node& object);

struct Circle {
    Vector3 center;
    float radius = 0;
};
Circle GetCircumscripedCircleFromPoints(std::span<const Vector3> points);

void SetOval(MaskOverlayCutout& cutout, const Node& object, Vector2 worldSize);
void SetRectangle(MaskOverlayCutout& cutout, const Node& object, Vector2 worldSize);
void SetOvalFromMesh(MaskOverlayCutout& cutout, const Node& object);

// Equal circles in a row, from the object to the end. One segment is the object's circle alone.
void AddCapsuleCutout(MaskOverlay& overlay, const CutoutCollection::Layer& layer,
                      const Node& object, Vector3 endPosition, int segments);
// A hole for each, twice as large as the element.
void AddUIElements(MaskOverlay& overlay, const CutoutCollection::Layer& layer,
                   std::span<const Node* const> elements);

// Just in front of what this camera sees; none changes nothing.
void SetDepthAboveView(MaskOverlay& overlay, const Camera* viewCamera);
void SetDepthAboveView(MaskOverlay& overlay, const Node& toolkitView);

Routine AnimateAlpha(MaskOverlay* overlay, float source, float dest, float duration, Curve curve);
// The hole shrinks from beyond the screen's edges onto the element.
Routine AnimateHighlightUIElement(SharedCutout cutout, Ref<Node> element, float duration,
                                  Curve curve);
}  // namespace MaskOverlayExtensions
