#include "scroll_view.h"

#include "canvas.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float slowdown = 0.135f;   // fraction of the speed left after a second
constexpr float slowest = 10;        // units a second; anything slower stops
constexpr float fingerTime = 0.06f;  // seconds over which the speed of a finger is measured
constexpr float wheelStep = 480;     // units for each step of the wheel: about three rows
constexpr float rollsOn = 1e-6f;     // fraction of the wheel's distance left after a second
constexpr float furthestPull = 160;  // units; the content can't be pulled further past its end
constexpr float comesBack = 1e-5f;   // fraction of a pull left after a second
constexpr float nothing = 0.01f;     // units; smaller distances come from rounding
}  // namespace

void ScrollView::Members(MemberList& m) {
    m("content", content_);
    m("across", across_);
    m("down", down_);
}

// ---------------------------------------------------------------- input
int ScrollView::Wants() const {
    return PointerAction::DragBegin | PointerAction::Drag | PointerAction::DragEnd |
           PointerAction::Scroll;
}

bool ScrollView::MovesAlong(Vector2 way) const {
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
            const Vector2 moved = MovedOn(Owner(), event);
            dragged_ += moved;
            return Pull(moved);
        }
        case PointerAction::DragEnd:
            held_ = false;
            DragEnded.Raise();
            return;
        default:
            for (const int axis : {0, 1})  // at most the port's size, so that nothing is skipped
                rolling_[axis] -= event.moved[axis] * std::min(wheelStep, PortSize()[axis]);
    }
}

// Glides on after a drag, and stays within its bounds even if its content has changed.
void ScrollView::OnEndOfFrame() {
    const float step = frameClock.unscaledStep;
    Vector2 inside = Shift() - pulled_;
    if (held_) {
        MeasureFinger();
    } else {
        velocity_ = Length(velocity_) < slowest ? Vector2() : velocity_ * powf(slowdown, step);
        const Vector2 left = rolling_ * powf(rollsOn, step);
        inside += velocity_ * step + std::exchange(rolling_, left) - left;
        pulled_ = Length(pulled_) < 1 ? Vector2() : pulled_ * powf(comesBack, step);
    }
    MoveTo(Inside(inside) + pulled_);
    if (const Vector2 place = Place(); place != std::exchange(toldPlace_, place))
        Moved.Raise(place);
}

// The further past its end, the less the content follows the finger.
void ScrollView::Pull(Vector2 way) {
    const Vector2 hidden = Hidden();
    Vector2 shift = Shift();
    for (const int axis : {0, 1}) {
        const float pulled = pulled_[axis];
        const bool outwards = pulled * way[axis] > 0;
        shift[axis] += outwards ? way[axis] * (1 - fabsf(pulled) / furthestPull) : way[axis];
    }
    pulled_ = shift - Inside(shift);
    for (const int axis : {0, 1})
        pulled_[axis] = Scrolls(axis) && hidden[axis] > nothing
                            ? std::clamp(pulled_[axis], -furthestPull, furthestPull)
                            : 0;
    MoveTo(Inside(shift) + pulled_);
}

// Averages the finger's speed over a short time, so that the content glides on if the finger paused
// for a single frame, but not if it rested.
void ScrollView::MeasureFinger() {
    const float step = frameClock.unscaledStep;
    if (step <= 0) return;
    heldFor_ += step;
    const float weight = std::min(1.0f, step / std::min(heldFor_, fingerTime));
    velocity_ += (std::exchange(dragged_, {}) / step - velocity_) * weight;
}

// ---------------------------------------------------------------- places
Vector2 ScrollView::PortSize() const { return content_->Parent()->GetRectangle().Size(); }

Rect ScrollView::ContentInPort() const {
    const Rectangle& rectangle = content_->GetRectangle();
    const Rect rest = rectangle.InParent();
    const Vector2 size = rest.Size() * Vector2(content_->scale);
    const Vector2 low = rest.Low() + rectangle.Written().pivot * (rest.Size() - size);
    return {low.x, low.y, size.x, size.y};
}

Vector2 ScrollView::Hidden() const {
    const Vector2 hidden = ContentInPort().Size() - PortSize();
    return {std::max(0.0f, hidden.x), std::max(0.0f, hidden.y)};
}

Vector2 ScrollView::Shift() const {
    const Rect content = ContentInPort();
    return {content.x, content.High().y - PortSize().y};
}

Vector2 ScrollView::Place() const {
    const auto part = [](float shift, float hidden) {
        if (hidden < nothing || fabsf(shift) < nothing) return 0.0f;
        return fabsf(hidden - shift) < nothing ? 1 : shift / hidden;
    };
    const Vector2 hidden = Hidden(), shift = Shift();
    return {part(-shift.x, hidden.x), 1 - part(shift.y, hidden.y)};
}

void ScrollView::SetPlace(Vector2 place) {
    Stop();
    const Vector2 hidden = Hidden(), shift{-place.x * hidden.x, (1 - place.y) * hidden.y};
    pulled_ = shift - Inside(shift);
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

void ScrollView::Push(Vector2 way) { velocity_ += way * -logf(slowdown); }

Vector2 ScrollView::Inside(Vector2 shift) const {
    const Vector2 hidden = Hidden();
    return {std::clamp(shift.x, -hidden.x, 0.0f), std::clamp(shift.y, 0.0f, hidden.y)};
}

void ScrollView::GoTo(Vector2 shift) {
    pulled_ = {};
    MoveTo(Inside(shift));
}

void ScrollView::MoveTo(Vector2 shift) {
    const Vector2 before = Shift();
    for (const int axis : {0, 1})
        if (!Scrolls(axis)) shift[axis] = before[axis];
    if (Length(shift - before) < nothing) return;
    Rectangle& content = content_->GetRectangle();
    content.SetPlace(content.Written().place + (shift - before));
}
