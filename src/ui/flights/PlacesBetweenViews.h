// Where an element is seen from another one, which may stand in another view: for what flies
// between them. Both lay out first what has changed.
#pragma once
#include "foundation/values/rect.h"

class Node;

struct PlacesBetweenViews {
    // In its own coordinates, also of elements of the toolkit. What has no size is a point.
    static Rect AreaOf(const Node& element);
    // In the coordinates of the other one.
    static Rect AreaOn(const Node& other, const Node& element);
    // In the world, as whatever stands below the other one has to take it.
    static Vector3 WorldPlaceOn(const Node& other, const Node& element);
};
