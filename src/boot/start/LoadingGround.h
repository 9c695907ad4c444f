// Shows the loading screen's background where no view stands: in the first frame, and while the
// game begins anew.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

struct IViewStack;
struct IViewStackEvents;

class LoadingGround {
public:
    LoadingGround(const IViewStack& viewStack, IViewStackEvents& events);

private:
    Ref<Node> scene_;
    Connection stackChanged_;
};
