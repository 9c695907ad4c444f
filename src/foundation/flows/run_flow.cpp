#include "run_flow.h"

#include "flow.h"

Routine RunFlow(std::shared_ptr<IFlow> flow) { co_yield flow->Run(); }
