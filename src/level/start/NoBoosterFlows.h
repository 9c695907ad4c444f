// Stand in until boosters can be put on a board.
#pragma once
#include "level/boosters/IAddBoosterFlows.h"

struct NoBoosterFlow : IAddPreGameBoosterFlow, IAddContinueBoostersFlow {
    Routine Run(const PreAttemptData&, IGameboardFacade&, Ref<Node>, bool) override {
        return Nothing();
    }
    Routine Run(std::map<std::string, int>, IGameboardFacade&, Ref<Node>) override {
        return Nothing();
    }
    static Routine Nothing() { co_return; }
};

struct NoPreGameBoosterFlowFactory : IAddPreGameBoosterFlowFactory {
    std::unique_ptr<IAddPreGameBoosterFlow> Create() override {
        return std::make_unique<NoBoosterFlow>();
    }
};

struct NoContinueBoostersFlowFactory : IAddContinueBoostersFlowFactory {
    std::unique_ptr<IAddContinueBoostersFlow> Create() override {
        return std::make_unique<NoBoosterFlow>();
    }
};
