// Where a scroll view has to stand so that something in it is in the middle, as far as its ends
// allow. What fits altogether stays as it is.
#pragma once
#include "foundation/values/vector.h"

class Node;
class ScrollView;

namespace ScrollRectFocusHelper {
// A point counts from the lower left corner of the content, in its own units.
Vector2 CalculateFocusedScrollPosition(const ScrollView& scrollView, Vector2 focusPoint);
Vector2 CalculateFocusedScrollPosition(const ScrollView& scrollView, const Node& item);

void FocusAtPoint(ScrollView& scrollView, Vector2 focusPoint);  // at once
void FocusOnItem(ScrollView& scrollView, const Node& item);
}  // namespace ScrollRectFocusHelper
