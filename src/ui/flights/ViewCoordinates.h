// Finds out where an element is in the coordinates of another one, even in a different view, for
// things that fly between them. On canvases, first updates the layout.
#pragma once
#include "foundation/values/rect.h"

class Node;

struct ViewCoordinates {
    // The element's area in its own coordinates. Also works for elements of the toolkit. Elements
    // without a size give a point.
    static Rect AreaOf(const Node& element);
    // The same area in the coordinates of `other`.
    static Rect AreaOn(const Node& other, const Node& element);
    // The world position that a node below `other` needs to appear where the element is.
    static Vector3 WorldPositionOn(const Node& other, const Node& element);
};
