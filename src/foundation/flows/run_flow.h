// co_yield RunFlow(factory.Create(…)): the flow runs in place, on the fiber of whoever yields this.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IFlow;

Routine RunFlow(std::shared_ptr<IFlow> flow);
