#include "ScrollWidgets.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/scroll_view.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

#include <algorithm>

// ---------------------------------------------------------------- a row that stays visible
void VerticalLayoutStickyElement::Members(MemberList& m) {
    m("list", scrollRect_);
    m("element", stickyRect_, "Can also be set later, in code");
    m("marginTop", paddingTop_);
    m("marginBottom", paddingBottom_);
    m("top", stickToTop_);
    m("bottom", stickToBottom_);
}

void VerticalLayoutStickyElement::OnFirstRun() {
    if (stickyRect_) Initialize(*stickyRect_);
}

void VerticalLayoutStickyElement::Initialize(Node& stickyElement) {
    stickyRect_ = stickyElement;
    if (stickToTop_) stickyElement.Add<Canvas>().order = 1;  // in front of the rows that follow it
    scrolled_ = scrollRect_->Moved.Connect([this](Vector2) { Scroll(); });
    Scroll();
}

// Works in the list's own units, measured from the lower edge of its visible part.
void VerticalLayoutStickyElement::Scroll() const {
    if (!stickyRect_ || !scrollRect_ || !Enabled()) return;
    const Node& content = scrollRect_->Content();
    const float height = content.Parent()->GetRectangle().Size().y;
    const Rect rest = stickyRect_->GetRectangle().AreaInParent();
    const float low = content.GetRectangle().AreaInParent().y + rest.y, high = low + rest.height;
    float shift = 0;
    if (stickToBottom_ && low < paddingBottom_)
        shift = paddingBottom_ - low;
    else if (stickToTop_ && high > height - paddingTop_)
        shift = height - paddingTop_ - high;
    stickyRect_->position.y = shift;
}

// ---------------------------------------------------------------- parallax
void ScrollParallax::Members(MemberList& m) {
    m("list", follow_);
    m("way", axisMultiplier_, "Distance for the whole scroll, in lengths of the list's content");
}

// Moves relative to where the node and the list are in the first frame.
void ScrollParallax::OnFirstRun() {
    initialPos_ = Vector2(Owner().position);
    initialPlace_ = follow_->ScrollPosition();
    scrolled_ = follow_->Moved.Connect([this](Vector2 place) {
        const Vector2 size = follow_->Content().GetRectangle().Size();
        const Vector2 way = (place - initialPlace_) * axisMultiplier_ * size;
        Owner().position = {initialPos_ - way, Owner().position.z};
    });
}

// ---------------------------------------------------------------- limits
void LimitScroll::Members(MemberList& m) {
    m("list", scrollRect_);
    m("limits", limits_,
      "How far the list can be pulled past its ends, as a share of its scrolling distance");
}

void LimitScroll::OnCreated() {
    scrolled_ = scrollRect_->Moved.Connect([this](Vector2 place) { Limit(place); });
}

void LimitScroll::Limit(Vector2 place) const {
    const Vector2 limited{std::clamp(place.x, -limits_.x, 1 + limits_.x),
                          std::clamp(place.y, -limits_.y, 1 + limits_.y)};
    if (limited != place) scrollRect_->SetScrollPosition(limited);
}
