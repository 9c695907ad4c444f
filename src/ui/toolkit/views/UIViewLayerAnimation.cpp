/*
 * Moves a whole view while its layer opens or closes, either with a short change of scale or with
 * a slide along one axis. Closing starts from the same scale or position at which opening ends.
 * The movements hold a Ref to the view's node, so their steps do nothing once it's destroyed.
 */
#include "UIViewLayerAnimation.h"

#include "foundation/fibers/fiber_animation.h"

namespace {
constexpr float popTime = 0.1f, depthScale = 0.987f, slideLength = 1000;

Routine ScaleView(IUIView& view, Vector3 from, Vector3 to) {
    // Hides the view until the first step sets its scale.
    view.Root().scale = {};
    return FiberAnimation::Animate(popTime, Curve::EaseInOut(0, 0, 1, 1),
                                   [node = Ref<Node>(view.Root()), from, to](float part) {
                                       if (node) node->scale = LerpNoClamp(from, to, part);
                                   });
}

Routine SlideView(IUIView& view, Vector3 from, Vector3 to, const Curve& curve) {
    return FiberAnimation::Animate(0, curve, [node = Ref<Node>(view.Root()), from, to](float part) {
        // The part isn't clamped, so a curve that goes above 1 carries the view past its goal and
        // back.
        if (node) node->position = LerpNoClamp(from, to, part);
    });
}
}  // namespace

Routine ViewLayerScaleAnimation::AnimateIn(IUIView& view) {
    return ScaleView(view, {1.1f, 1.1f, depthScale}, {1, 1, 1});
}

Routine ViewLayerScaleAnimation::AnimateOut(IUIView& view) {
    return ScaleView(view, {1, 1, 1}, {0.9f, 0.9f, depthScale});
}

void ViewLayerSlideInAnimation::Members(MemberList& m) {
    m("curveIn", curveIn_);
    m("curveOut", curveOut_);
    m("mode", mode_);
}

Vector3 ViewLayerSlideInAnimation::GetDestination(Mode mode) {
    switch (mode) {
        case Mode::Up: return {0, slideLength};
        case Mode::Down: return {0, -slideLength};
        case Mode::Left: return {-slideLength, 0};
        case Mode::Right: return {slideLength, 0};
    }
    return {};
}

// Far enough to hide even a large view.
Vector3 ViewLayerSlideInAnimation::OffscreenPosition(const IUIView& view) const {
    const Vector3 way = GetDestination(mode_);
    const Vector2 size = view.GetElementSize();
    // The slide is at least 1000 long. To the left, a view 800 wide goes to -1000, and one 1500
    // wide gets a factor of 1.5 and goes to -1500.
    return way * std::max(1.0f, (way.x != 0 ? size.x : size.y) / slideLength);
}

Routine ViewLayerSlideInAnimation::AnimateIn(IUIView& view) {
    return SlideView(view, OffscreenPosition(view), orgLocalPos_, curveIn_);
}

Routine ViewLayerSlideInAnimation::AnimateOut(IUIView& view) {
    return SlideView(view, orgLocalPos_, OffscreenPosition(view), curveOut_);
}
