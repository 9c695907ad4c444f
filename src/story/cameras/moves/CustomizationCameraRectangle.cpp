/*
 * Lists the enabled rectangles, passes on changes in their size, and turns a rectangle's position
 * in its view into a sideways shift of the lens.
 */
#include "CustomizationCameraRectangle.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "ui/views/stack/IView.h"

#include <algorithm>

Rectangle& CustomizationCameraRectangle::Rect() const { return Owner().GetRectangle(); }

void CustomizationCameraRectangle::OnEnabled() {
    // An empty value differs from every size, so the next OnEndOfFrame raises Changed even if the
    // size is the same as before.
    lastSize_ = {};
    ComponentLifecycleBroadcaster::OnEnabled();
}

void CustomizationCameraRectangle::OnEndOfFrame() {
    const Vector2 size = Rect().Size();
    if (std::exchange(lastSize_, size) != size) Changed.Raise(*this);
}

void CustomizationCameraRectangleController::InitializeComponent(
    CustomizationCameraRectangle& rectangle) {
    rectangles_.push_back(&rectangle);
    RectanglesChanged.Raise();
    changes_.push_back(rectangle.Changed.Connect([this](CustomizationCameraRectangle& changed) {
        RectangleTransformChanged.Raise(changed);
    }));
}

void CustomizationCameraRectangleController::TeardownComponent(
    CustomizationCameraRectangle& rectangle) {
    const auto found = std::ranges::find(rectangles_, &rectangle);
    if (found == rectangles_.end()) return;
    // Takes its index from rectangles_, so it has to run before the erase below.
    changes_.erase(changes_.begin() + (found - rectangles_.begin()));
    rectangles_.erase(found);
    RectanglesChanged.Raise();
}

std::optional<float> CustomizationCameraRectangleShiftCalculator::CalculateHorizontalShift(
    const CustomizationCameraRectangle& rectangle) const {
    const Node& node = rectangle.Owner();
    IView* const view = node.FindAbove<IView>(Search::All);
    if (!view) return {};
    const Node& whole = view->Root();
    const float width = whole.GetRectangle().Size().x;
    const float x = whole.WorldMatrix().Inverse()(node.WorldPosition()).x;
    // At x = 250 in a view 1000 wide the shift is -0.5. A view without width gives 0, which counts
    // as a result, unlike the empty one above.
    return width > 0 ? -2 * x / width : 0;
}
