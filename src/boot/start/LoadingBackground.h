// Shows the loading screen's background while there are no views: in the first frame, and while the
// game restarts.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

struct IViewStack;
struct IViewStackEvents;

class LoadingBackground {
public:
    LoadingBackground(const IViewStack& viewStack, IViewStackEvents& events);

private:
    Ref<Node> scene_;
    Connection stackChanged_;
};
