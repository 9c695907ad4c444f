#include "ViewCoordinates.h"

#include "engine/canvas/canvas.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "ui/toolkit/elements/UIElement.h"

Rect ViewCoordinates::AreaOf(const Node& element) {
    if (const Rectangle* const rectangle = element.FindRectangle()) return rectangle->Local();
    const Vector2 size = UIElementExtensions::GetElementSize(element);
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

Rect ViewCoordinates::AreaOn(const Node& other, const Node& element) {
    const Rect area = AreaOf(element);
    const Vector2 low = ConvertPosition(other, element, area.Low());
    const Vector2 size = ConvertPosition(other, element, area.High()) - low;
    return {low.x, low.y, size.x, size.y};
}

Vector3 ViewCoordinates::WorldPositionOn(const Node& other, const Node& element) {
    return other.WorldMatrix()(ConvertPosition(other, element, {}));
}
