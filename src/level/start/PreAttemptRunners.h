// Who readies the boards of which levels.
#pragma once
#include "IPreAttemptRunner.h"

#include <vector>

class PreAttemptRunnerFactories : public IPreAttemptRunnerFactory,
                                  public IPreAttemptRunnerFactoryRegistry {
public:
    void Register(IPreAttemptRunnerFactory& factory) override { factories_.push_back(&factory); }
    bool IsValid(const ILevelInfo&) const override { return true; }
    // Without one the board only stays closed until the player may move.
    std::unique_ptr<IPreAttemptRunner> Create(const ILevelInfo& playFlowInfo) override;

private:
    std::vector<IPreAttemptRunnerFactory*> factories_;
};
