// When a main level is lost, the player returns to the view before the level.
#pragma once
#include "IFailedLevelFlow.h"

class MainFailedLevelFlow : public IFailedLevelFlow {
public:
    Routine Run(ILevelSessionDataWriter& dataWriter, ILevelAttemptViewController&) override;
};

class MainFailedLevelFlowFactory : public IFailedLevelFlowFactory {
public:
    explicit MainFailedLevelFlowFactory(IFailedLevelFlowFactoryRegistry& registry) {
        registry.Register(*this);
    }
    bool SupportsContext(const LevelPlayingContext& context) const override;
    std::unique_ptr<IFailedLevelFlow> Create(const LevelPlayingContext&) override {
        return std::make_unique<MainFailedLevelFlow>();
    }
};
