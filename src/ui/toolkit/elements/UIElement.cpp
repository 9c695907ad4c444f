/*
 * Keeps the size of an element and adapts its children when that size changes. A change sets
 * needsLayout_ and tells UIFrame. DoLayout() then runs the node's UILayout or, without an enabled
 * one, goes down the tree through LayOutChildren() and ResizeWithParent(). Anchors work from the
 * difference between lastSize_, for which the children were placed, and the current size, so
 * lastSize_ may catch up only after the children have moved. SizeChanged() tells the rest of the
 * node.
 */
#include "UIElement.h"

#include "SameValue.h"
#include "UIFrame.h"
#include "UILayout.h"
#include "engine/draw/cameras/camera.h"

#include <algorithm>
#include <utility>

namespace {
constexpr float minSize = 0.001f;

// An element along one axis: its middle and its length.
struct Span {
    float middle, length;
};

struct ResizeRules {
    bool flexible, keepsLow, keepsHigh;  // keeps…: the distance to that side of the parent
};

// Where a child is after its parent's length has changed.
Span SpanAfterResize(Span child, ResizeRules how, float before, float now) {
    if (before == now) return child;
    // Both are distances from a side of the child to the same side of the parent. In a parent of
    // 200, a child of 40 at 50 has 130 and 30.
    float low = child.middle - child.length / 2 + before / 2;
    float high = before / 2 - (child.middle + child.length / 2);
    if (how.flexible) {
        const float ratio = before == 0 ? 1 : now / before;
        if (!how.keepsLow) low *= ratio;
        if (!how.keepsHigh) high *= ratio;
    } else {
        // Without anchors, each distance takes half of the growth and the child stays where it is.
        // With one, the other side takes it all: if the parent grows from 200 to 300 and high
        // stays 30, low goes from 130 to 230 and the child moves from 50 to 100. With two, both
        // distances stay, so the child itself grows.
        const float growth = how.keepsLow || how.keepsHigh ? now - before : (now - before) / 2;
        if (!how.keepsLow) low += growth;
        if (!how.keepsHigh) high += growth;
    }
    const float from = low - now / 2, to = now / 2 - high;
    return {from + (to - from) / 2, to - from};
}

// Looks only at the direct parent, so a node without a UIElement ends the walks up the tree that
// use this.
UIElement* ElementAbove(const Component& element) {
    const Node* const parent = element.Owner().Parent();
    return parent ? parent->Find<UIElement>() : nullptr;
}
}  // namespace

void UIElement::Members(MemberList& m) {
    m("autoSizing", autoSizing);
    m("layoutChildren", layoutChildren);
    m("lastSize", lastSize_, "The size for which its children were placed");
    m("size", size_);
    m("boxCollider", boxCollider);
}

// A template can override a size that it inherits with "like". The children were placed for the old
// size, so they need a new layout.
void UIElement::OnMembersRead() {
    if (IsZero(size_)) return;
    if (IsZero(lastSize_)) lastSize_ = Size();
    if (IsSame(lastSize_, Size())) return;
    // Also set while the component isn't running. OnEnabled() finds the flag later and tells
    // UIFrame.
    needsLayout_ = true;
    if (!Running()) return;
    MarkNeedsLayout();
    SizeChanged();
}

void UIElement::OnCreated() {
    if (SizeIsValid() && IsZero(lastSize_)) lastSize_ = Size();
    const Node* const parent = Owner().Parent();
    if (parent && !Owner().layer)
        Owner().SetLayerRecursively(parent->layer);  // added without a layer
}

void UIElement::OnEnabled() {
    MarkParentNeedsLayout();
    if (needsLayout_) MarkNeedsLayout();
}

void UIElement::OnFirstRun() {
    // Gives the node a chance to provide a size. If it's still missing afterwards, the element
    // becomes 1 by 1.
    if (!SizeIsValid()) Owner().Call("UIElementNeedDefaultSize");
    if (!SizeIsValid()) size_ = {1, 1};
    MarkParentNeedsLayout();
}

// ---------------------------------------------------------------- size
Vector2 UIElement::Size() const { return {std::max(size_.x, minSize), std::max(size_.y, minSize)}; }

bool UIElement::SizeIsValid() const { return !IsZero(size_); }

void UIElement::SetNewSize(Vector2 newSize, MarkForLayout mark) {
    if (IsSame(newSize, size_)) return;
    size_ = newSize;
    if (mark == MarkForLayout::Yes) MarkNeedsLayout();
    SizeChanged();
}

void UIElement::SizeChanged() {
    Owner().Call("UIElementSizeChanged");
    // The touch area follows the size but keeps its depth, or gets a depth of 1 if it has none.
    if (boxCollider) boxCollider = Vector3(Size(), boxCollider->z > 0 ? boxCollider->z : 1);
    IUIWidget* const widget = Owner().Find<IUIWidget>();
    if (widget && !widget->IsMarkedForChange()) widget->MarkAsChanged();
}

void UIElement::SetSizeFlag(UIAutoSizing flag, bool value) {
    const int others = int(autoSizing) & ~int(flag);
    autoSizing = UIAutoSizing(value ? others | int(flag) : others);
}

// ---------------------------------------------------------------- position
void UIElement::SetLocalPosition(Vector2 place) {
    Owner().position = {place.x, place.y, Owner().position.z};
}

// A place is a middle, but a Rect starts at its low corner: 40 by 40 at 50, 0 starts at 30, -20.
static Rect AroundPlace(Vector2 place, Vector2 size) {
    return {place.x - size.x / 2, place.y - size.y / 2, size.x, size.y};
}

Rect UIElement::GetRectInLocalPos() const { return AroundPlace(LocalPosition(), Size()); }

Rect UIElement::GetRectInWorldPos() const {
    return AroundPlace(Vector2(Owner().WorldPosition()), Size());
}

void UIElement::SetRectInLocalPos(const Rect& rect) {
    SetLocalPosition(rect.Middle());
    size_ = rect.Size();
}

Vector2 UIElement::ScreenToContainerCoords(Vector2 screenPos, const Camera& camera) const {
    return Vector2(camera.ScreenToWorld(screenPos) - Owner().WorldPosition());
}

// ---------------------------------------------------------------- layout
void UIElement::MarkNeedsLayout() {
    needsLayout_ = true;
    if (Running()) UIFrame::Mark(*this);
}

void UIElement::MarkParentNeedsLayout() {
    UIElement* const parent = ElementAbove(*this);
    if (parent && parent->layoutChildren) parent->MarkNeedsLayout();
}

void UIElement::ExpectLayoutBelow() {
    // LayOutChildren() tests this flag at each level, so an unmarked element on the way could keep
    // the layout from getting down here.
    for (UIElement* one = this; one; one = ElementAbove(*one)) one->expectsLayoutBelow_ = true;
}

bool UIElement::WaitsForAncestor() const {
    for (const UIElement* above = ElementAbove(*this); above; above = ElementAbove(*above))
        if (above->needsLayout_) return true;
    return false;
}

void UIElement::DoLayout() {
    // Cleared first, so that a mark set during the layout isn't lost.
    needsLayout_ = false;
    if (!layoutChildren || !SizeIsValid()) return;
    if (IsZero(lastSize_)) lastSize_ = Size();  // the first time, anchors move nothing
    UILayout* const layout = Owner().Find<UILayout>();
    if (layout && layout->Enabled())
        layout->Layout();
    else
        LayOutChildren();
    lastSize_ = Size();
}

void UIElement::LayOutChildren() {
    const Vector2 before = lastSize_, now = Size();
    // Reads the count again each time, because resizing a child calls into other components, which
    // may change the list.
    for (std::size_t i = 0; i < Owner().RawChildren().size(); ++i) {  // even inactive ones
        const Node& child = *Owner().RawChildren()[i];
        UIElement* const element = child.IsDestroyed() ? nullptr : child.Find<UIElement>();
        // Skips children that can't have changed. That keeps lists fast, because they show and hide
        // rows all the time.
        if (element && (before != now || element->needsLayout_ || element->expectsLayoutBelow_))
            element->ResizeWithParent(before, now);
    }
}

void UIElement::ResizeWithParent(Vector2 before, Vector2 now) {
    using enum UIAutoSizing;
    const Vector2 place = LocalPosition(), size = size_;
    const Span across = SpanAfterResize(
        {place.x, size.x},
        {HasSizeFlag(FlexibleWidth), HasSizeFlag(LeftAnchor), HasSizeFlag(RightAnchor)}, before.x,
        now.x);
    const Span up = SpanAfterResize(
        {place.y, size.y},
        {HasSizeFlag(FlexibleHeight), HasSizeFlag(BottomAnchor), HasSizeFlag(TopAnchor)}, before.y,
        now.y);
    SetLocalPosition({across.middle, up.middle});
    if (!needsLayout_) lastSize_ = size;  // if a layout is due, the children still fit lastSize_
    // Needs no mark, because DoLayout() follows at once. That runs even if the size stays the
    // same, since a layout may be due here or further down.
    SetNewSize({across.length, up.length}, MarkForLayout::No);
    DoLayout();
}

void UIElement::SetSizeAndDoLayout(Vector2 newSize) {
    // Without an earlier size, lastSize_ becomes 0. DoLayout() then starts from the new size, and
    // anchors move nothing.
    if (!needsLayout_) lastSize_ = SizeIsValid() ? Size() : Vector2();
    // Unlike SetNewSize(), this goes on to the layout and the events even if the size is the same.
    size_ = newSize;
    DoLayout();
    SizeChanged();
    ForceSizeChangedOnAllChildren();
}

void UIElement::ForceSizeChangedOnAllChildren() {
    for (UIElement* const element : Owner().FindAllBelow<UIElement>(Search::All))
        if (element != this) element->SizeChanged();
}

// ---------------------------------------------------------------- drawing
void UIElement::ApplyTo(DrawScope& scope) {
    // Searches again only after the parent has changed. Without a parent from the start, isFirst_
    // stays false, which is also what IsFirstOnCanvas() would return.
    if (Owner().Parent() != askedParent_) {
        askedParent_ = Owner().Parent();
        isFirst_ = IsFirstOnCanvas();
    }
    if (isFirst_) scope.StartGroup({}, SortBy::Distance);
}

// The nearest node above with a UIElement or a rectangle decides. The element is tested first, so
// a node with both counts as an element, and this one isn't the first.
bool UIElement::IsFirstOnCanvas() const {
    for (const Node* above = Owner().Parent(); above; above = above->Parent()) {
        if (above->Find<UIElement>()) return false;
        if (above->FindRectangle()) return true;
    }
    return false;
}
