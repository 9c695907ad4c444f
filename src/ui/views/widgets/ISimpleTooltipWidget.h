// A bubble that opens beside what was touched. The next touch anywhere closes it.
#pragma once
#include "foundation/events/event.h"

class Node;

struct ISimpleTooltipWidget {
    virtual ~ISimpleTooltipWidget() = default;
    Event<ISimpleTooltipWidget&> Shown;  // just before it can be seen: fill it in now
    virtual Node& ContentRoot() = 0;
    virtual void Show() = 0;  // does nothing while it moves
    virtual void Hide() = 0;
};
