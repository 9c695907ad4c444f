#include "layout.h"

#include "guard.h"

#include <algorithm>

// ---------------------------------------------------------------- properties of nodes
bool Layout::IsCanvas(const Node& node) {
    return node.FindRectangle() && !(node.Parent() && node.Parent()->FindRectangle());
}

bool Layout::IsShown(const Node& node) {
    return node.FindRectangle() && node.ActiveSelf() && !node.IsDestroyed();
}

bool Layout::IsInLayout(const Node& child) {
    return IsShown(child) && !RectangleOf(child).written_.free;
}

bool Layout::IsStretched(const Node& child, int axis) {
    const Placement& written = RectangleOf(child).written_;
    return written.anchorLow[axis] != written.anchorHigh[axis];
}

bool Layout::HasExplicitSize(const Node& node, int axis) {
    return !IsStretched(node, axis) && !RectangleOf(node).written_.fitsContent[axis];
}

bool Layout::SizeDependsOnContent(const Node& node, int axis) {
    if (HasExplicitSize(node, axis)) return false;
    return RectangleOf(node).written_.fitsContent[axis] ||
           (!IsCanvas(node) && ArrangerOf(*node.Parent()));
}

Component* Layout::ArrangerOf(const Node& node) {
    Rectangle& r = RectangleOf(node);
    if (r.partsKnown_) return r.arranger_;
    r.partsKnown_ = true;
    r.arranger_ = nullptr;
    r.measured_.clear();
    for (const auto& component : node.Components()) {
        if (component->IsDestroyed() || !component->Enabled()) continue;
        if (!r.arranger_ && As<IArranger>(*component)) r.arranger_ = component.get();
        if (As<IMeasured>(*component)) r.measured_.push_back(component.get());
    }
    return r.arranger_;
}

bool Layout::HeightNeedsWidth(const Node& node) {
    if (Component* const arranger = ArrangerOf(node))
        return As<IArranger>(*arranger)->HeightNeedsWidth();
    return std::ranges::any_of(RectangleOf(node).measured_, [](Component* component) {
        return As<IMeasured>(*component)->HeightNeedsWidth();
    });
}

// ---------------------------------------------------------------- sizes
// The result is kept until the node or something below it has changed.
Sizes Layout::MeasureNode(Node& node, int axis) {
    Rectangle& r = RectangleOf(node);
    if (r.isMeasured_[axis]) return r.measuredSizes_[axis];
    Sizes wish;
    if (HasExplicitSize(node, axis))
        wish.minimum = wish.preferred = r.written_.difference[axis];
    else
        wish = MeasureContent(node, axis);
    wish.share = r.written_.grow;
    r.measuredSizes_[axis] = wish;
    r.isMeasured_[axis] = true;
    return wish;
}

Sizes Layout::MeasureContent(const Node& node, int axis) {
    Sizes all;
    if (Component* const arranger = ArrangerOf(node)) {
        Guard("MeasureChildren", *arranger,
              [&] { all = As<IArranger>(*arranger)->MeasureChildren(axis); });
        return all;
    }
    for (Component* const component : RectangleOf(node).measured_) {
        Sizes one;
        Guard("Measure", *component, [&] { one = As<IMeasured>(*component)->Measure(axis); });
        all.minimum = std::max(all.minimum, one.minimum);
        all.preferred = std::max(all.preferred, one.preferred);
    }
    return all;
}

// The children are placed again only if the size has changed.
void Layout::Put(Node& node, int axis, float low, float size) {
    Rectangle& r = RectangleOf(node);
    r.low_[axis] = low;
    if (r.size_[axis] == size) return;
    r.size_[axis] = size;
    r.needsArranging_[axis] = true;
    if (axis == 0 && HeightNeedsWidth(node)) ContentChanged(node, 1);  // wrapped texts, grids
}

void Layout::PlaceByAnchors(Node& node, int axis, float parentSize) {
    const Placement& written = RectangleOf(node).written_;
    const float from = written.anchorLow[axis], to = written.anchorHigh[axis],
                pivot = written.pivot[axis];
    const float full = (to - from) * parentSize + written.difference[axis];
    const float low =
        parentSize * (from + (to - from) * pivot) + written.position[axis] - pivot * full;
    const float size = written.fitsContent[axis] ? MeasureNode(node, axis).preferred : full;
    Put(node, axis, low + (full - size) * from, size);
}

// ---------------------------------------------------------------- from the top down
void Layout::Arrange(Node& node, int axis) {
    Rectangle& r = RectangleOf(node);
    Component* const arranger = ArrangerOf(node);
    if (r.needsArranging_[axis] && arranger)
        Guard("ArrangeChildren", *arranger,
              [&] { As<IArranger>(*arranger)->ArrangeChildren(axis); });
    for (const auto& child : node.RawChildren()) {
        if (!IsShown(*child)) continue;  // stays marked until it is shown
        const Rectangle& c = RectangleOf(*child);
        if (r.needsArranging_[axis] && (!arranger || c.written_.free))
            PlaceByAnchors(*child, axis, r.size_[axis]);
        if (c.needsArranging_[axis] || c.needsArrangingBelow_[axis]) Arrange(*child, axis);
    }
    r.needsArranging_[axis] = r.needsArrangingBelow_[axis] = false;
}

void Layout::UpdateCanvas(Node& canvas) {
    const Rectangle& r = RectangleOf(canvas);
    for (const int axis : {0, 1}) {
        if (r.needsArranging_[axis]) PlaceByAnchors(canvas, axis, 0);
        if (r.needsArranging_[axis] || r.needsArrangingBelow_[axis]) Arrange(canvas, axis);
    }
}

void Layout::Update(const Node& node) {
    if (running_) return;
    const struct Run {
        Run() { running_ = true; }
        ~Run() { running_ = false; }
    } run;
    for (const Node* n = &node; n; n = n->Parent())
        if (IsCanvas(*n)) UpdateCanvas(const_cast<Node&>(*n));
}

// ---------------------------------------------------------------- marks
// Marks this node and those above whose layout depends on it. The others further up only note that
// something below them has changed.
void Layout::ContentChanged(Node& node, int axis) {
    bool matters = true;
    for (Node* n = &node; n && n->FindRectangle(); n = n->Parent()) {
        Rectangle& r = RectangleOf(*n);
        if (matters) {
            r.isMeasured_[axis] = false;
            r.needsArranging_[axis] = true;
            matters = SizeDependsOnContent(*n, axis);
        } else {
            r.needsArrangingBelow_[axis] = true;
        }
    }
}

void Layout::PlaceChanged(Node& node) {
    for (const int axis : {0, 1}) {
        RectangleOf(node).isMeasured_[axis] = false;
        ContentChanged(IsCanvas(node) ? node : *node.Parent(), axis);
    }
}

void Layout::Moved(Node& node) {
    Node* n = IsCanvas(node) ? &node : node.Parent();
    for (const int axis : {0, 1}) RectangleOf(*n).needsArranging_[axis] = true;
    for (n = n->Parent(); n && n->FindRectangle(); n = n->Parent())
        for (const int axis : {0, 1}) RectangleOf(*n).needsArrangingBelow_[axis] = true;
}

void Layout::ComponentsChanged(Node& node) {
    if (!node.FindRectangle()) return;
    RectangleOf(node).partsKnown_ = false;
    node.LayoutChanged();
}
