// Gives canvas elements their sizes and places: first all widths, then all heights, which may
// depend on them. Only visits parts of the tree where something has changed. "axis" is 0 for widths
// and 1 for heights.
#pragma once
#include "node.h"
#include "rectangle.h"

// A component that gives its node a size of its own, such as a text. When that size changes, it
// must call Owner().LayoutChanged().
struct IMeasured {
    virtual ~IMeasured() = default;
    virtual Sizes Measure(int axis) = 0;
    virtual bool HeightNeedsWidth() const { return false; }
};

// A component that places its node's children, such as a row.
struct IArranger {
    virtual ~IArranger() = default;
    virtual Sizes MeasureChildren(int axis) = 0;
    virtual void ArrangeChildren(int axis) = 0;  // must call Put for each child in the layout
    virtual bool HeightNeedsWidth() const { return false; }
};

class Layout {
public:
    // Lays out the canvas that this node is on. Does nothing if nothing has changed.
    static void Update(const Node& node);
    static bool Running() { return running_; }  // meanwhile the tree can't be changed

    // ---- for components that measure or arrange
    static bool IsInLayout(const Node& child);  // shown, and not marked as "free"
    static Sizes MeasureNode(Node& child, int axis);
    static Sizes MeasureContent(const Node& node, int axis);        // ignores the written size
    static bool IsStretched(const Node& child, int axis);           // has no size of its own
    static void Put(Node& child, int axis, float low, float size);  // relative to its parent
    // The size as laid out so far. Widths come first, and parents before their children.
    static float Size(const Node& node, int axis) { return RectangleOf(node).size_[axis]; }

private:
    friend class Component;
    friend class Node;
    friend class NodeTree;
    friend class Rectangle;

    static Rectangle& RectangleOf(const Node& node) { return *node.FindRectangle(); }
    static bool IsCanvas(const Node& node);
    static bool IsShown(const Node& node);
    static bool HasExplicitSize(const Node& node, int axis);  // has a written size
    static bool SizeDependsOnContent(const Node& node, int axis);

    static Component* ArrangerOf(const Node& node);
    static bool HeightNeedsWidth(const Node& node);

    static void UpdateCanvas(Node& canvas);
    static void PlaceByAnchors(Node& node, int axis, float parentSize);
    static void Arrange(Node& node, int axis);

    // ---- marks for the next update, set by nodes, rectangles and components when they change
    static void ContentChanged(Node& node, int axis);
    static void PlaceChanged(Node& node);  // its own size or anchors
    static void Moved(Node& node);         // only its place in its parent
    static void ComponentsChanged(Node& node);

    static inline bool running_ = false;
};
