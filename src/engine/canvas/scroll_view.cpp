#include "scroll_view.h"

#include "canvas.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float speedKeptPerSecond = 0.135f;  // fraction of the speed left after a second
constexpr float minSpeed = 10;                // units a second; anything slower stops
constexpr float fingerTime = 0.06f;  // seconds over which the speed of a finger is measured
constexpr float wheelStep = 480;     // units for each step of the wheel: about three rows
// The fraction of the wheel's distance that is left after a second.
constexpr float wheelDistanceKeptPerSecond = 1e-6f;
constexpr float maxOverscroll = 160;  // units; the content can't be pulled further past its end
constexpr float overscrollKeptPerSecond = 1e-5f;  // fraction of the overscroll left after a second
constexpr float nothing = 0.01f;                  // units; smaller distances come from rounding
}  // namespace

void ScrollView::Members(MemberList& m) {
    m("content", content_);
    m("across", scrollsAcross_);
    m("down", scrollsDown_);
}

// ---------------------------------------------------------------- input
int ScrollView::HandledActions() const {
    return PointerAction::DragBegin | PointerAction::Drag | PointerAction::DragEnd |
           PointerAction::Scroll;
}

bool ScrollView::CanMoveAlong(Vector2 way) const {
    const int axis = fabsf(way.y) > fabsf(way.x);
    return Scrolls(axis) && Hidden()[axis] > nothing;
}

void ScrollView::OnPointer(const PointerEvent& event) {
    switch (event.action) {
        case PointerAction::DragBegin:
            held_ = true;
            heldFor_ = 0;
            dragged_ = {};
            DragBegan.Raise();
            return;
        case PointerAction::Drag: {
            const Vector2 moved = MovementOnNode(Owner(), event);
            dragged_ += moved;
            return DragContent(moved);
        }
        case PointerAction::DragEnd:
            held_ = false;
            DragEnded.Raise();
            return;
        default:
            // At most the viewport's size for each step, so that nothing is skipped.
            for (const int axis : {0, 1})
                wheelDistance_[axis] -=
                    event.moved[axis] * std::min(wheelStep, ViewportSize()[axis]);
    }
}

// Moves the content on after a drag or a turn of the wheel, and back from past an end. Also keeps
// it within its ends if its size has changed.
void ScrollView::OnEndOfFrame() {
    const float step = frameClock.unscaledStep;
    Vector2 inside = Shift() - overscroll_;
    if (held_) {
        MeasureFingerSpeed();
    } else {
        velocity_ =
            Length(velocity_) < minSpeed ? Vector2() : velocity_ * powf(speedKeptPerSecond, step);
        const Vector2 left = wheelDistance_ * powf(wheelDistanceKeptPerSecond, step);
        inside += velocity_ * step + std::exchange(wheelDistance_, left) - left;
        overscroll_ =
            Length(overscroll_) < 1 ? Vector2() : overscroll_ * powf(overscrollKeptPerSecond, step);
    }
    MoveTo(ClampShift(inside) + overscroll_);
    if (const Vector2 place = ScrollPosition(); place != std::exchange(reportedPlace_, place))
        Moved.Raise(place);
}

// The further past its end, the less the content follows the finger.
void ScrollView::DragContent(Vector2 way) {
    const Vector2 hidden = Hidden();
    Vector2 shift = Shift();
    for (const int axis : {0, 1}) {
        const float pulled = overscroll_[axis];
        const bool outwards = pulled * way[axis] > 0;
        shift[axis] += outwards ? way[axis] * (1 - fabsf(pulled) / maxOverscroll) : way[axis];
    }
    overscroll_ = shift - ClampShift(shift);
    for (const int axis : {0, 1})
        overscroll_[axis] = Scrolls(axis) && hidden[axis] > nothing
                                ? std::clamp(overscroll_[axis], -maxOverscroll, maxOverscroll)
                                : 0;
    MoveTo(ClampShift(shift) + overscroll_);
}

// Averages the finger's speed over a short time, so that the content glides on if the finger paused
// for a single frame, but not if it rested.
void ScrollView::MeasureFingerSpeed() {
    const float step = frameClock.unscaledStep;
    if (step <= 0) return;
    heldFor_ += step;
    const float weight = std::min(1.0f, step / std::min(heldFor_, fingerTime));
    velocity_ += (std::exchange(dragged_, {}) / step - velocity_) * weight;
}

// ---------------------------------------------------------------- positions
Vector2 ScrollView::ViewportSize() const { return content_->Parent()->GetRectangle().Size(); }

Rect ScrollView::ContentInViewport() const {
    const Rectangle& rectangle = content_->GetRectangle();
    const Rect rest = rectangle.AreaInParent();
    const Vector2 size = rest.Size() * Vector2(content_->scale);
    const Vector2 low = rest.Low() + rectangle.GetPlacement().pivot * (rest.Size() - size);
    return {low.x, low.y, size.x, size.y};
}

Vector2 ScrollView::Hidden() const {
    const Vector2 hidden = ContentInViewport().Size() - ViewportSize();
    return {std::max(0.0f, hidden.x), std::max(0.0f, hidden.y)};
}

Vector2 ScrollView::Shift() const {
    const Rect content = ContentInViewport();
    return {content.x, content.High().y - ViewportSize().y};
}

Vector2 ScrollView::ScrollPosition() const {
    const auto part = [](float shift, float hidden) {
        if (hidden < nothing || fabsf(shift) < nothing) return 0.0f;
        return fabsf(hidden - shift) < nothing ? 1 : shift / hidden;
    };
    const Vector2 hidden = Hidden(), shift = Shift();
    return {part(-shift.x, hidden.x), 1 - part(shift.y, hidden.y)};
}

void ScrollView::SetScrollPosition(Vector2 place) {
    Stop();
    const Vector2 hidden = Hidden(), shift{-place.x * hidden.x, (1 - place.y) * hidden.y};
    overscroll_ = shift - ClampShift(shift);
    MoveTo(shift);
}

void ScrollView::Show(const Node& child) {
    const Node& around = *content_->Parent();
    const Rect port = around.GetRectangle().WorldArea(), area = child.GetRectangle().WorldArea();
    const float scale = std::max(around.WorldScale().x, 1e-6f);
    const auto outside = [](float low, float high, float portLow, float portHigh) {
        return low < portLow     ? portLow - low
               : high > portHigh ? std::max(portHigh - high, portLow - low)
                                 : 0;
    };
    const Vector2 by{outside(area.x, area.x + area.width, port.x, port.x + port.width),
                     outside(area.y, area.y + area.height, port.y, port.y + port.height)};
    Stop();
    GoTo(Shift() + by / scale);
}

void ScrollView::Push(Vector2 way) { velocity_ += way * -logf(speedKeptPerSecond); }

Vector2 ScrollView::ClampShift(Vector2 shift) const {
    const Vector2 hidden = Hidden();
    return {std::clamp(shift.x, -hidden.x, 0.0f), std::clamp(shift.y, 0.0f, hidden.y)};
}

void ScrollView::GoTo(Vector2 shift) {
    overscroll_ = {};
    MoveTo(ClampShift(shift));
}

void ScrollView::MoveTo(Vector2 shift) {
    const Vector2 before = Shift();
    for (const int axis : {0, 1})
        if (!Scrolls(axis)) shift[axis] = before[axis];
    if (Length(shift - before) < nothing) return;
    Rectangle& content = content_->GetRectangle();
    content.SetPosition(content.GetPlacement().position + (shift - before));
}
