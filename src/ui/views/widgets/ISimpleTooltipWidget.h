// A bubble that opens next to the thing that was touched. The next touch anywhere closes it.
#pragma once
#include "foundation/events/event.h"

class Node;

struct ISimpleTooltipWidget {
    virtual ~ISimpleTooltipWidget() = default;
    Event<ISimpleTooltipWidget&> Shown;  // raised before it becomes visible: fill it in now
    virtual Node& ContentRoot() = 0;
    virtual void Show() = 0;  // does nothing if it's open or moving
    virtual void Hide() = 0;
};
