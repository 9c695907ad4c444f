// Makes the flow that a tap on the play button pushes.
#pragma once
#include <memory>

struct IFlow;

struct ILevelFlowFactory {
    virtual ~ILevelFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create() = 0;
};
