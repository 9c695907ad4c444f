#include "ScrollRectFocusHelper.h"

#include "engine/canvas/scroll_view.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

#include <algorithm>

namespace ScrollRectFocusHelper {
Vector2 CalculateFocusedScrollPosition(const ScrollView& scrollView, Vector2 focusPoint) {
    const Node& content = scrollView.Content();
    const Vector2 port = content.Parent()->GetRectangle().Size(), scale(content.scale);
    const Vector2 whole = content.GetRectangle().Size() * scale, point = focusPoint * scale;
    Vector2 place = scrollView.ScrollPosition();
    for (const int axis : {0, 1})
        if (port[axis] < whole[axis] && scrollView.Scrolls(axis))
            place[axis] =
                std::clamp((point[axis] - port[axis] / 2) / (whole[axis] - port[axis]), 0.0f, 1.0f);
    return place;
}

Vector2 CalculateFocusedScrollPosition(const ScrollView& scrollView, const Node& item) {
    const Node& content = scrollView.Content();
    const Vector3 middle = item.WorldMatrix()(item.GetRectangle().Local().Middle());
    const Vector2 inContent(content.WorldMatrix().Inverse()(middle));
    return CalculateFocusedScrollPosition(scrollView,
                                          inContent - content.GetRectangle().Local().Low());
}

void FocusAtPoint(ScrollView& scrollView, Vector2 focusPoint) {
    scrollView.SetScrollPosition(CalculateFocusedScrollPosition(scrollView, focusPoint));
}

void FocusOnItem(ScrollView& scrollView, const Node& item) {
    scrollView.SetScrollPosition(CalculateFocusedScrollPosition(scrollView, item));
}
}  // namespace ScrollRectFocusHelper
