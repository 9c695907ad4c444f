#include "WidgetScaleFromCenter.h"

#include "engine/node/rectangle.h"

#include <algorithm>
#include <cmath>

namespace {
// Added to the screen's size, in multiples of the element's size, because parts of it may stick
// out.
constexpr float outsideSafeArea = 2.5f;

// Returns the rectangle of the topmost canvas, which fills the screen.
const Rectangle* ScreenOf(const Node& node) {
    const Rectangle* screen = nullptr;
    for (const Node* n = &node; n; n = n->Parent())
        if (const Rectangle* const rectangle = n->FindRectangle()) screen = rectangle;
    return screen;
}

// Measures the node at scale 1, because nodes that pop up start at scale 0.
Vector2 UnscaledSize(Node& node) {
    if (!node.FindRectangle()) return {10, 10};
    const Vector3 scale = std::exchange(node.scale, {1, 1, 1});
    const Vector2 size = node.GetRectangle().WorldArea().Size();
    node.scale = scale;
    return size;
}

// Returns where the line from the screen's middle through `place` leaves the screen, plus a margin
// for the size. Divisions by 0 are fine, because min() ignores infinite results.
Vector2 PlaceOutside(const Rect& screen, Vector2 size, Vector2 place) {
    const Vector2 middle = screen.Middle(), way = place - middle;
    if (way == Vector2()) return place;
    const Vector2 half = (screen.Size() + size * outsideSafeArea) / 2;
    return middle + way * std::min(half.x / fabsf(way.x), half.y / fabsf(way.y));
}
}  // namespace

Routine WidgetScaleFromCenterLogic::AnimateLogic(AnimationContext context,
                                                 Ref<WidgetScaleFromCenter> animation) {
    Node& node = *context.target;
    const Rectangle* const screen = ScreenOf(node);
    if (!screen || !node.Parent()) co_return;
    const Vector3 start = originalPositions_.GetPosition(node);
    const Vector2 place(node.WorldPosition());
    const Vector2 outside = PlaceOutside(screen->WorldArea(), UnscaledSize(node), place);
    const Vector3 way = node.Parent()->WorldMatrix().Inverse().Direction(outside - place);
    const Vector3 end(Vector2(node.position + way), start.z);
    co_yield AnimateCurve(context, 0, animation->curve,
                          [target = context.target, start, end](float value) {
                              target->position = LerpNoClamp(start, end, value);
                          });
}
