// co_yield RunFlow(factory.Create(…)): runs a flow on the caller's fiber, not on the flow stack.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IFlow;

Routine RunFlow(std::shared_ptr<IFlow> flow);
