#include "layout.h"

#include "guard.h"

#include <algorithm>

// ---------------------------------------------------------------- properties of nodes
bool Layout::IsCanvas(const Node& node) {
    return node.FindRectangle() && !(node.Parent() && node.Parent()->FindRectangle());
}

bool Layout::IsShown(const Node& node) {
    return node.FindRectangle() && node.ActiveSelf() && !node.Gone();
}

bool Layout::IsInLayout(const Node& child) { return IsShown(child) && !Of(child).written_.free; }

bool Layout::IsStretched(const Node& child, int axis) {
    const Placement& written = Of(child).written_;
    return written.anchorLow[axis] != written.anchorHigh[axis];
}

bool Layout::HasWrittenSize(const Node& node, int axis) {
    return !IsStretched(node, axis) && !Of(node).written_.fit[axis];
}

bool Layout::SizeDependsOnContent(const Node& node, int axis) {
    if (HasWrittenSize(node, axis)) return false;
    return Of(node).written_.fit[axis] || (!IsCanvas(node) && ArrangerOf(*node.Parent()));
}

Component* Layout::ArrangerOf(const Node& node) {
    Rectangle& r = Of(node);
    if (r.partsKnown_) return r.arranger_;
    r.partsKnown_ = true;
    r.arranger_ = nullptr;
    r.measured_.clear();
    for (const auto& component : node.Components()) {
        if (component->Gone() || !component->Enabled()) continue;
        if (!r.arranger_ && As<IArranger>(*component)) r.arranger_ = component.get();
        if (As<IMeasured>(*component)) r.measured_.push_back(component.get());
    }
    return r.arranger_;
}

bool Layout::HeightNeedsWidth(const Node& node) {
    if (Component* const arranger = ArrangerOf(node))
        return As<IArranger>(*arranger)->HeightNeedsWidth();
    return std::ranges::any_of(Of(node).measured_, [](Component* component) {
        return As<IMeasured>(*component)->HeightNeedsWidth();
    });
}

// ---------------------------------------------------------------- sizes
// The result is kept until the node or something below it has changed.
Sizes Layout::Wish(Node& node, int axis) {
    Rectangle& r = Of(node);
    if (r.wishKnown_[axis]) return r.wish_[axis];
    Sizes wish;
    if (HasWrittenSize(node, axis))
        wish.least = wish.preferred = r.written_.difference[axis];
    else
        wish = MeasureContent(node, axis);
    wish.share = r.written_.grow;
    r.wish_[axis] = wish;
    r.wishKnown_[axis] = true;
    return wish;
}

Sizes Layout::MeasureContent(const Node& node, int axis) {
    Sizes all;
    if (Component* const arranger = ArrangerOf(node)) {
        Guard("MeasureChildren", *arranger,
              [&] { all = As<IArranger>(*arranger)->MeasureChildren(axis); });
        return all;
    }
    for (Component* const component : Of(node).measured_) {
        Sizes one;
        Guard("Measure", *component, [&] { one = As<IMeasured>(*component)->Measure(axis); });
        all.least = std::max(all.least, one.least);
        all.preferred = std::max(all.preferred, one.preferred);
    }
    return all;
}

// The children are placed again only if the size has changed.
void Layout::Put(Node& node, int axis, float low, float size) {
    Rectangle& r = Of(node);
    r.low_[axis] = low;
    if (r.size_[axis] == size) return;
    r.size_[axis] = size;
    r.stale_[axis] = true;
    if (axis == 0 && HeightNeedsWidth(node)) ContentChanged(node, 1);  // wrapped texts, grids
}

void Layout::PlaceByAnchors(Node& node, int axis, float parentSize) {
    const Placement& written = Of(node).written_;
    const float from = written.anchorLow[axis], to = written.anchorHigh[axis],
                pivot = written.pivot[axis];
    const float full = (to - from) * parentSize + written.difference[axis];
    const float low =
        parentSize * (from + (to - from) * pivot) + written.place[axis] - pivot * full;
    const float size = written.fit[axis] ? Wish(node, axis).preferred : full;
    Put(node, axis, low + (full - size) * from, size);
}

// ---------------------------------------------------------------- from the top down
void Layout::Arrange(Node& node, int axis) {
    Rectangle& r = Of(node);
    Component* const arranger = ArrangerOf(node);
    if (r.stale_[axis] && arranger)
        Guard("ArrangeChildren", *arranger,
              [&] { As<IArranger>(*arranger)->ArrangeChildren(axis); });
    for (const auto& child : node.ChildrenInPlace()) {
        if (!IsShown(*child)) continue;  // stays marked until it is shown
        const Rectangle& c = Of(*child);
        if (r.stale_[axis] && (!arranger || c.written_.free))
            PlaceByAnchors(*child, axis, r.size_[axis]);
        if (c.stale_[axis] || c.staleBelow_[axis]) Arrange(*child, axis);
    }
    r.stale_[axis] = r.staleBelow_[axis] = false;
}

void Layout::UpdateCanvas(Node& canvas) {
    const Rectangle& r = Of(canvas);
    for (const int axis : {0, 1}) {
        if (r.stale_[axis]) PlaceByAnchors(canvas, axis, 0);
        if (r.stale_[axis] || r.staleBelow_[axis]) Arrange(canvas, axis);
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
        Rectangle& r = Of(*n);
        if (matters) {
            r.wishKnown_[axis] = false;
            r.stale_[axis] = true;
            matters = SizeDependsOnContent(*n, axis);
        } else {
            r.staleBelow_[axis] = true;
        }
    }
}

void Layout::PlaceChanged(Node& node) {
    for (const int axis : {0, 1}) {
        Of(node).wishKnown_[axis] = false;
        ContentChanged(IsCanvas(node) ? node : *node.Parent(), axis);
    }
}

void Layout::Moved(Node& node) {
    Node* n = IsCanvas(node) ? &node : node.Parent();
    for (const int axis : {0, 1}) Of(*n).stale_[axis] = true;
    for (n = n->Parent(); n && n->FindRectangle(); n = n->Parent())
        for (const int axis : {0, 1}) Of(*n).staleBelow_[axis] = true;
}

void Layout::PartsChanged(Node& node) {
    if (!node.FindRectangle()) return;
    Of(node).partsKnown_ = false;
    node.LayoutChanged();
}
