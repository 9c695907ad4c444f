// Creates the flow that the play button starts.
#pragma once
#include <memory>

struct IFlow;

struct ILevelFlowFactory {
    virtual ~ILevelFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create() = 0;
};
