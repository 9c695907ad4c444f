// Stands in until the player can be told: this version may not go on, so it waits.
#pragma once
#include "IAppUpdateFlowFactory.h"

class NoAppUpdate : public IAppUpdateFlowFactory {
public:
    std::shared_ptr<IFlow> CreateForceUpdateFlow() override { return std::make_shared<Flow>(); }

private:
    struct Flow : IFlow {
        Routine Run() override {
            for (;;) co_yield NextStep;
        }
    };
};
