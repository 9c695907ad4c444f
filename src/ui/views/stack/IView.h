// A view is a component on the root node of a screen, a dialog or a pop-up. The node tree owns it;
// everything else keeps a Ref.
#pragma once
#include "engine/node/node.h"

struct IView {
    virtual ~IView() = default;
    virtual Node& Root() = 0;
};

// Marks views that stay on top when an ordinary view is pushed later.
struct IOverlayView {
    virtual ~IOverlayView() = default;
};

enum class Animate { No, Yes };
