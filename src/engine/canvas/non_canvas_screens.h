// For screens that aren't canvases but also take touches. Each has a camera of its own, sorted
// among those of the canvases. Whatever takes a touch keeps it from everything behind it, on
// screens of either kind.
#pragma once
#include "foundation/values/vector.h"

class Camera;
class Node;

struct INonCanvasScreens {
    virtual ~INonCanvasScreens() = default;
    // True if this camera's screen takes the touch, so that canvases behind it don't get it.
    virtual bool BlocksTouch(const Camera& camera, Vector2 place) const = 0;
    virtual bool Has(const Node& node) const = 0;
    // True if a press on the node's middle reaches the node, something inside it or something
    // around it. Only works for nodes for which Has returns true.
    virtual bool WouldReceivePress(const Node& node) const = 0;
    virtual void ClearSelection() const = 0;
};

inline const INonCanvasScreens* nonCanvasScreens = nullptr;  // null if there are none
