// A view is a component on the root node of a screen: of a dialog, a full screen, a pop-up. The
// tree owns it, everybody else keeps a Ref.
#pragma once
#include "engine/node/node.h"

struct IView {
    virtual ~IView() = default;
    virtual Node& Root() = 0;
};

// For views that stay above the ordinary ones which are pushed after them.
struct IOverlayView {
    virtual ~IOverlayView() = default;
};

enum class Animate { No, Yes };
