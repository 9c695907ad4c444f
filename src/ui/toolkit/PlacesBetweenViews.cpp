/*
 * Converts an element's area and origin for use on another node; the size comes from two converted
 * corners, so it follows a difference in scale.
 */
#include "PlacesBetweenViews.h"

#include "engine/canvas/canvas.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

Rect PlacesBetweenViews::AreaOn(const Node& other, const Node& element) {
    const Rect area = element.GetRectangle().Local();
    const Vector2 low = PlaceOn(other, element, area.Low());
    const Vector2 size = PlaceOn(other, element, area.High()) - low;
    return {low.x, low.y, size.x, size.y};
}

Vector3 PlacesBetweenViews::WorldPlaceOn(const Node& other, const Node& element) {
    return other.WorldMatrix()(PlaceOn(other, element, {}));
}
