// The rectangle of a canvas element: what is written about its place, and where the layout puts it.
#pragma once
#include "foundation/values/rect.h"

#include <array>
#include <vector>

class Component;
class Node;

// How large an element wants to be along one axis. Axis 0 is the width, axis 1 the height.
struct Sizes {
    float least = 0;  // it can be squeezed to this
    float preferred = 0;
    float share = 0;  // of what a row or column has left over
};

// What people and code write. Without anything an element fills its parent.
struct Placement {
    // Points of the parent between which it is held: 0 is left or below, 1 is right or above.
    Vector2 anchorLow{0, 0}, anchorHigh{1, 1};
    Vector2 pivot{0.5f, 0.5f};  // of the element; turns and scales apply about it
    Vector2 place;              // of the pivot, from where it would lie between the anchors
    Vector2 difference;         // how much larger it is than what lies between the anchors
    bool fit[2] = {};           // as large as what is in it; it keeps the side that it hangs on
    float grow = 0;             // share of what a row or column has left over
    bool free = false;          // stands outside the row, column or grid that its parent is
    bool operator==(const Placement&) const = default;
};

class Rectangle {
public:
    explicit Rectangle(Node& node) : node_(node) {}

    const Placement& Written() const { return written_; }
    void Write(const Placement& placement);
    void SetPlace(Vector2 place);
    void SetSize(Vector2 size);  // keeps the anchors

    // These lay out first what has changed.
    Vector2 Size() const;
    Rect Local() const;     // in the node's own coordinates, which begin at its pivot
    Rect InParent() const;  // where it rests, from the parent's lower left corner
    std::array<Vector3, 4> WorldCorners() const;  // from the lower left one, clockwise
    Rect WorldArea() const;                       // upright, around the corners

private:
    friend class Layout;
    friend class Node;
    friend class NodeTree;

    Vector2 PivotInParent() const;

    Node& node_;
    Placement written_;

    // Worked out by the layout: the size, and the lower left corner inside the parent.
    Vector2 size_, low_;
    Sizes wish_[2];
    bool wishKnown_[2] = {};
    bool stale_[2] = {true, true};       // what is in it has to be placed anew …
    bool staleBelow_[2] = {true, true};  // … or what is further down
    bool listed_ = false;                // among the canvases of the tree

    // The components that have a say, looked up again when they change.
    bool partsKnown_ = false;
    Component* arranger_ = nullptr;
    std::vector<Component*> measured_;
};
