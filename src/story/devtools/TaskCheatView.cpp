/*
 * Builds the graph by copying a box and a line template under one parent. Callers give places
 * counted in boxes, and GraphPosition turns them into positions for both kinds, so lines and boxes
 * agree. Presses reach the code through the named actions, which only raise events.
 */
#include "TaskCheatView.h"

#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"

#include <cmath>
#include <numbers>

void TaskCheatViewItem::Members(MemberList& m) {
    m("label", label_);
    m("uncompleted", uncompleted_);
    m("completed", completed_);
    m("active", active_);
}

void TaskCheatViewItem::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

void TaskCheatViewItem::SetLabel(const std::string& text) { label_->Set(text); }

// Two separate nodes show the two states, so both are switched to keep exactly one visible.
void TaskCheatViewItem::SetCompleted(bool isCompleted) {
    completed_->SetActive(isCompleted);
    uncompleted_->SetActive(!isCompleted);
}

void TaskCheatViewItem::SetActive(bool isActive) { active_->SetActive(isActive); }

// ---------------------------------------------------------------- the graph
void TaskCheatView::Members(MemberList& m) {
    m("item", item_);
    m("line", line_);
    m("itemSize", itemSize_);
    m("gap", gap_);
    m("parent", parent_);
    m("empty", empty_);
}

void TaskCheatView::Actions(ActionList& a) {
    a("InvokeClosed", [this] { Closed.Raise(); });
}

// The half row keeps row 0 below the top edge. With boxes of 100 by 40 and gaps of 20, place
// {-0.5, 1} gives x = -60 and y = -90.
Vector2 TaskCheatView::GraphPosition(Vector2 place) const {
    return {place.x * (itemSize_.x + gap_.x), -(place.y + 0.5f) * (itemSize_.y + gap_.y)};
}

TaskCheatViewItem& TaskCheatView::AddItem(Vector2 place) {
    Node& item = *item_.Copy(*parent_);
    // Both anchors sit at the middle of the parent's top edge, which is the origin that
    // GraphPosition counts from.
    item.GetRectangle().Write({.anchorLow = {0.5f, 1},
                               .anchorHigh = {0.5f, 1},
                               .position = GraphPosition(place),
                               .difference = itemSize_});
    return *item.Find<TaskCheatViewItem>();
}

Graphic& TaskCheatView::AddLine(Vector2 from, Vector2 to) {
    Node& line = *line_.Copy(*parent_);
    const Vector2 start = GraphPosition(from), way = GraphPosition(to) - start;
    // The pivot at the left end makes the line start at `start` and turn around it. Its length is
    // the distance between the two places.
    line.GetRectangle().Write({.anchorLow = {0.5f, 1},
                               .anchorHigh = {0.5f, 1},
                               .pivot = {0, 0.5f},
                               .position = start,
                               .difference = {std::hypot(way.x, way.y), 6}});
    // For a way of {60, -60} the length is about 85 and the angle -45 degrees, so the line runs
    // down to the right.
    const float degrees = atan2f(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    line.rotation = Quaternion::FromAngles({0, 0, degrees});
    return *line.Find<Graphic>();
}

void TaskCheatView::SetRows(int rows) {
    // Reads the placement first and changes only the height, so the rest of the template's layout
    // is kept.
    Placement place = parent_->GetRectangle().GetPlacement();
    place.difference.y = float(rows) * (itemSize_.y + gap_.y);
    parent_->GetRectangle().Write(place);
}

void TaskCheatView::ShowEmptyMessage() const { empty_->SetActive(true); }
