// As long as there is no screen of lives: who has none gets none.
#pragma once
#include "ILivesFlowFactory.h"

struct NoLivesFlow : ILivesFlow {
    Routine Run() override { co_return; }
    void CloseViewAfterRefill() override {}
};

struct NoLivesFlowFactory : ILivesFlowFactory {
    std::shared_ptr<ILivesFlow> Create() override { return std::make_shared<NoLivesFlow>(); }
};
