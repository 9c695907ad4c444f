// Makes holes in a mask for things on the screen.
#pragma once
#include "MaskOverlay.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

#include <span>

namespace MaskOverlayExtensions {
// Returns the first camera that shows only the node's layer, or all layers.
Camera* FindCameraFromGO(const Node& object);

// Returns the vertices of everything that the node itself draws, in world coordinates. Empty if it
// draws nothing.
std::vector<Vector3> GetWorldSpaceVerticesFromMeshFilter(const Node& object);

struct Circle {
    Vector3 center;
    float radius = 0;
};
Circle GetCircumscripedCircleFromPoints(std::span<const Vector3> points);

void SetOval(MaskOverlayCutout& cutout, const Node& object, Vector2 worldSize);
void SetRectangle(MaskOverlayCutout& cutout, const Node& object, Vector2 worldSize);
void SetOvalFromMesh(MaskOverlayCutout& cutout, const Node& object);

// Makes a row of equal circles from the object to endPosition. If there is only one segment, it's
// the circle around the object.
void AddCapsuleCutout(MaskOverlay& overlay, const CutoutCollection::Layer& layer,
                      const Node& object, Vector3 endPosition, int segments);
// Makes a hole for each element, twice as large as the element.
void AddUIElements(MaskOverlay& overlay, const CutoutCollection::Layer& layer,
                   std::span<const Node* const> elements);

// Sets the mask's Depth to just in front of what this camera shows. Does nothing if there is no
// camera.
void SetDepthAboveView(MaskOverlay& overlay, const Camera* viewCamera);
void SetDepthAboveView(MaskOverlay& overlay, const Node& toolkitView);

Routine AnimateAlpha(MaskOverlay* overlay, float source, float dest, float duration, Curve curve);
// The hole shrinks from beyond the screen's edges to the element.
Routine AnimateHighlightUIElement(SharedCutout cutout, Ref<Node> element, float duration,
                                  Curve curve);
}  // namespace MaskOverlayExtensions
