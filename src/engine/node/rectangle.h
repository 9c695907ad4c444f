// The rectangle of a canvas element: its place as written, and where the layout puts it.
#pragma once
#include "foundation/values/rect.h"

#include <array>
#include <vector>

class Component;
class Node;

// How large an element wants to be along one axis. Axis 0 is the width, axis 1 the height.
struct Sizes {
    float minimum = 0;  // if there isn't enough room, it can be squeezed to this
    float preferred = 0;
    float share = 0;  // of the space left over in a row or column
};

// The place as templates and code write it. By default an element fills its parent.
struct Placement {
    // The points of the parent that it is attached to: 0 is left or bottom, 1 is right or top.
    Vector2 anchorLow{0, 0}, anchorHigh{1, 1};
    Vector2 pivot{0.5f, 0.5f};  // of the element, which turns and scales about it
    Vector2 position;           // offset of the pivot from its place between the anchors
    Vector2 difference;         // how much larger it is than the space between the anchors
    bool fitsContent[2] = {};   // as large as its content; the side that is attached stays in place
    float grow = 0;             // share of the space left over in a row or column
    bool free = false;          // a row, column or grid leaves this node out of its layout
    bool operator==(const Placement&) const = default;
};

class Rectangle {
public:
    explicit Rectangle(Node& node) : node_(node) {}

    const Placement& GetPlacement() const { return written_; }
    void Write(const Placement& placement);
    void SetPosition(Vector2 place);
    void SetSize(Vector2 size);  // keeps the anchors

    // These first lay out whatever has changed.
    Vector2 Size() const;
    Rect Local() const;         // in the node's own coordinates, which begin at its pivot
    Rect AreaInParent() const;  // as laid out, from the parent's lower left corner
    std::array<Vector3, 4> WorldCorners() const;  // from the lower left one, clockwise
    Rect WorldArea() const;                       // the upright box around the corners

private:
    friend class Layout;
    friend class Node;
    friend class NodeTree;

    Vector2 PivotInParent() const;

    Node& node_;
    Placement written_;

    // Worked out by the layout: the size, and the lower left corner inside the parent.
    Vector2 size_, low_;
    Sizes measuredSizes_[2];
    bool isMeasured_[2] = {};
    bool needsArranging_[2] = {true, true};       // its children must be placed again
    bool needsArrangingBelow_[2] = {true, true};  // something further down must be placed again
    bool listed_ = false;                         // among the canvases of the tree

    // The components that affect the layout, looked up again when they change.
    bool partsKnown_ = false;
    Component* arranger_ = nullptr;
    std::vector<Component*> measured_;
};
