// Gives canvas elements their sizes and places: first all widths, then all heights, which hang on
// them. It goes down only where something has changed.
#pragma once
#include "node.h"
#include "rectangle.h"

// A component whose node has a size by itself, such as a text. When that changes, it calls
// Owner().LayoutChanged().
struct IMeasured {
    virtual ~IMeasured() = default;
    virtual Sizes Measure(int axis) = 0;
    virtual bool HeightNeedsWidth() const { return false; }
};

// A component that places its node's children, such as a row.
struct IArranger {
    virtual ~IArranger() = default;
    virtual Sizes MeasureChildren(int axis) = 0;
    virtual void ArrangeChildren(int axis) = 0;  // puts each child that stands in line
    virtual bool HeightNeedsWidth() const { return false; }
};

class Layout {
public:
    // Lays out the canvas on which this node stands; where nothing has changed, it does nothing.
    static void Update(const Node& node);
    static bool Running() { return running_; }  // the tree can't change meanwhile

    // ---- for components that measure or arrange
    static bool StandsInLine(const Node& child);  // shown, and not free of its parent's order
    static Sizes Wish(Node& child, int axis);
    static Sizes MeasureContent(const Node& node, int axis);        // whatever size is written
    static bool IsStretched(const Node& child, int axis);           // without a size of its own
    static void Put(Node& child, int axis, float low, float size);  // in its parent
    // As settled so far: widths first, and from the parent to the children.
    static float Size(const Node& node, int axis) { return Of(node).size_[axis]; }

private:
    friend class Component;
    friend class Node;
    friend class NodeTree;
    friend class Rectangle;

    static Rectangle& Of(const Node& node) { return *node.FindRectangle(); }
    static bool IsCanvas(const Node& node);
    static bool IsShown(const Node& node);
    static bool HasWrittenSize(const Node& node, int axis);
    static bool SizeHangsOnContent(const Node& node, int axis);

    static Component* ArrangerOf(const Node& node);
    static bool HeightNeedsWidth(const Node& node);

    static void UpdateCanvas(Node& canvas);
    static void PlaceByAnchors(Node& node, int axis, float parentSize);
    static void Arrange(Node& node, int axis);

    // ---- marks for the next update
    static void ContentChanged(Node& node, int axis);
    static void PlaceChanged(Node& node);  // its own size or anchors
    static void Moved(Node& node);         // only where it stands in its parent
    static void PartsChanged(Node& node);

    static inline bool running_ = false;
};
