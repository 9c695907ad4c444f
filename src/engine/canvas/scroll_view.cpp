#include "scroll_view.h"

#include "canvas.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float slowdown = 0.135f;  // of the speed is left after a second
constexpr float slowest = 10;       // units a second; below this it rests
constexpr float wheelStep = 120;
}  // namespace

void ScrollView::Members(MemberList& m) {
    m("content", content_);
    m("across", across_);
    m("down", down_);
}

int ScrollView::Wants() const {
    return PointerAction::Down | PointerAction::DragBegin | PointerAction::Drag |
           PointerAction::DragEnd | PointerAction::Scroll;
}

void ScrollView::OnPointer(const PointerEvent& event) {
    const Vector2 moved = MovedOn(Owner(), event);
    switch (event.action) {
        case PointerAction::Down: return Stop();
        case PointerAction::DragBegin:
            held_ = true;
            DragBegan.Raise();
            return;
        case PointerAction::Drag:
            MoveTo(Shift() + moved);
            if (frameClock.unscaledStep > 0) velocity_ = moved / frameClock.unscaledStep;
            return;
        case PointerAction::DragEnd:
            held_ = false;
            DragEnded.Raise();
            return;
        default: return MoveTo(Shift() - event.moved * wheelStep);
    }
}

void ScrollView::OnUpdate() {
    if (held_ || Length(velocity_) < slowest) return;
    MoveTo(Shift() + velocity_ * frameClock.unscaledStep);
    velocity_ = velocity_ * powf(slowdown, frameClock.unscaledStep);
}

Vector2 ScrollView::Hidden() const {
    const Vector2 hidden = content_->GetRectangle().Size() - Owner().GetRectangle().Size();
    return {std::max(0.0f, hidden.x), std::max(0.0f, hidden.y)};
}

Vector2 ScrollView::Shift() const { return content_->GetRectangle().Written().place; }

Vector2 ScrollView::Place() const {
    const Vector2 hidden = Hidden(), shift = Shift();
    return {hidden.x > 0 ? -shift.x / hidden.x : 0, hidden.y > 0 ? 1 - shift.y / hidden.y : 1};
}

void ScrollView::SetPlace(Vector2 place) {
    Stop();
    const Vector2 hidden = Hidden();
    MoveTo({-place.x * hidden.x, (1 - place.y) * hidden.y});
}

void ScrollView::Show(const Node& child) {
    const Rect port = Owner().GetRectangle().WorldArea(), area = child.GetRectangle().WorldArea();
    const float scale = std::max(Owner().WorldScale().x, 1e-6f);
    const auto outside = [](float low, float high, float portLow, float portHigh) {
        return low < portLow     ? portLow - low
               : high > portHigh ? std::max(portHigh - high, portLow - low)
                                 : 0;
    };
    const Vector2 by{outside(area.x, area.x + area.width, port.x, port.x + port.width),
                     outside(area.y, area.y + area.height, port.y, port.y + port.height)};
    Stop();
    MoveTo(Shift() + by / scale);
}

void ScrollView::MoveTo(Vector2 shift) {
    const Vector2 hidden = Hidden(), before = Shift();
    shift.x = across_ ? std::clamp(shift.x, -hidden.x, 0.0f) : before.x;
    shift.y = down_ ? std::clamp(shift.y, 0.0f, hidden.y) : before.y;
    if (shift == before) return;
    content_->GetRectangle().SetPlace(shift);
    Moved.Raise(Place());
}
