/*
 * Takes the written placement of a canvas element and gives out the place that the layout worked
 * out from it. Changes go through Write, which ignores an equal placement and tells Layout whether
 * only the position or more has changed. The public areas and corners rest on Size, which first
 * brings the layout up to date.
 */
#include "rectangle.h"

#include "layout.h"

#include <algorithm>

void Rectangle::Write(const Placement& placement) {
    if (placement == written_) return;
    Placement moved = written_;
    moved.position = placement.position;
    const bool onlyMoved = moved == placement;
    written_ = placement;
    if (onlyMoved)
        Layout::Moved(node_);
    else
        Layout::PlaceChanged(node_);
}

void Rectangle::SetPosition(Vector2 place) {
    Placement placement = written_;
    placement.position = place;
    Write(placement);
}

void Rectangle::SetSize(Vector2 size) {
    const Node* const parent = node_.Parent();
    const Rectangle* const around = parent ? parent->FindRectangle() : nullptr;
    Placement placement = written_;
    placement.difference = size;
    // The size is the difference plus the space between the anchors, so that space is taken off:
    // in a parent 200 wide with anchors 0 and 1, a width of 150 gives -50.
    if (around) placement.difference -= around->Size() * (written_.anchorHigh - written_.anchorLow);
    placement.fitsContent[0] = placement.fitsContent[1] = false;
    Write(placement);
}

Vector2 Rectangle::Size() const {
    Layout::Update(node_);
    return size_;
}

Rect Rectangle::Local() const {
    const Vector2 size = Size(), low = -(written_.pivot * size);
    return {low.x, low.y, size.x, size.y};
}

Rect Rectangle::AreaInParent() const {
    // Must come before low_ is read, because the update in Size can change low_ too.
    const Vector2 size = Size();
    return {low_.x, low_.y, size.x, size.y};
}

std::array<Vector3, 4> Rectangle::WorldCorners() const {
    const Matrix toWorld = node_.WorldMatrix();
    const Rect area = Local();
    const Vector2 low = area.Low(), high = area.High();
    return {toWorld(low), toWorld({low.x, high.y}), toWorld(high), toWorld({high.x, low.y})};
}

Rect Rectangle::WorldArea() const {
    const auto corners = WorldCorners();
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vector3::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vector3::y);
    return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

// Coordinates inside a node begin at its pivot.
Vector2 Rectangle::PivotInParent() const {
    // Uses size_ and low_ as they stand, without Layout::Update, so they must be worked out
    // already.
    Vector2 place = low_ + written_.pivot * size_;
    const Node* const parent = node_.Parent();
    if (const Rectangle* around = parent ? parent->FindRectangle() : nullptr)
        place -= around->written_.pivot * around->size_;
    return place;
}
