// Scrolls a list so that something in it is in the middle, as far as the ends of the list allow.
// Content that fits into the view isn't scrolled.
#pragma once
#include "foundation/values/vector.h"

class Node;
class ScrollView;

namespace ScrollRectFocusHelper {
// The point is measured from the lower left corner of the content, in the content's own units.
Vector2 CalculateFocusedScrollPosition(const ScrollView& scrollView, Vector2 focusPoint);
Vector2 CalculateFocusedScrollPosition(const ScrollView& scrollView, const Node& item);

void FocusAtPoint(ScrollView& scrollView, Vector2 focusPoint);  // without an animation
void FocusOnItem(ScrollView& scrollView, const Node& item);
}  // namespace ScrollRectFocusHelper
