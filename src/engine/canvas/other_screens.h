// Screens of another kind take touches, too. Each has a camera of its own, among those of the
// canvases: what lies in front keeps a touch from all that lies behind, whatever it is made of.
#pragma once
#include "foundation/values/vector.h"

class Camera;
class Node;

struct IOtherScreens {
    virtual ~IOtherScreens() = default;
    // From all that is drawn before this camera.
    virtual bool KeepsTouch(const Camera& camera, Vector2 place) const = 0;
    virtual bool Has(const Node& node) const = 0;
    virtual bool IsPressHeard(const Node& node) const = 0;  // on the middle of one that it has
    virtual void SelectNothing() const = 0;
};

inline const IOtherScreens* otherScreens = nullptr;  // none while none is shown
