// Prepares the board once it's visible and any tutorial is over: adds moves and boosters.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

class PreAttemptData;
struct IBoosterUtility;
struct IGameViewController;
struct IGameboardFacade;
struct IGameboardViewController;
struct ILevelInfo;
struct LevelPlayConfig;

struct IPreAttemptRunner {
    virtual ~IPreAttemptRunner() = default;
    virtual Routine Run(ILevelInfo& flowInfo, const PreAttemptData& preAttemptData,
                        IGameboardFacade& gameboard, IGameViewController& gameViewController,
                        IGameboardViewController& gameboardViewController,
                        const LevelPlayConfig& levelPlayConfig) = 0;
};

struct IPreAttemptRunnerFactory {
    virtual ~IPreAttemptRunnerFactory() = default;
    virtual bool IsValid(const ILevelInfo& playFlowInfo) const = 0;
    virtual std::unique_ptr<IPreAttemptRunner> Create(const ILevelInfo& playFlowInfo) = 0;
};

struct IPreAttemptRunnerFactoryRegistry {
    virtual ~IPreAttemptRunnerFactoryRegistry() = default;
    virtual void Register(IPreAttemptRunnerFactory& factory) = 0;  // the first valid one is used
};

// Lets features change the boards of main levels before anything else is added.
struct IMainPreAttemptRunnerSubFlow {
    virtual ~IMainPreAttemptRunnerSubFlow() = default;
    virtual Routine Run(IBoosterUtility& boosterUtility) = 0;
};

struct IMainPreAttemptRunnerSubFlowRegistry {
    virtual ~IMainPreAttemptRunnerSubFlowRegistry() = default;
    virtual void Register(IMainPreAttemptRunnerSubFlow& flow) = 0;  // ignores duplicates
};
