// Objects that prepare boards for an attempt. PreAttemptRunnerFactory chooses one for each level.
#pragma once
#include "IPreAttemptRunner.h"

#include <vector>

struct IAddMovesFlowFactory;
struct IAddPreGameBoosterFlowFactory;
struct IWinStreakFlowFactory;

class MainPreAttemptRunnerSubFlow : public IMainPreAttemptRunnerSubFlow,
                                    public IMainPreAttemptRunnerSubFlowRegistry {
public:
    void Register(IMainPreAttemptRunnerSubFlow& flow) override;
    Routine Run(IBoosterUtility& boosterUtility) override;

private:
    std::vector<IMainPreAttemptRunnerSubFlow*> registry_;
};

struct MainPreAttemptRunnerServices {
    IWinStreakFlowFactory& winStreakFlowFactory;
    IAddPreGameBoosterFlowFactory& addPreGameBoosterFlowFactory;
    IAddMovesFlowFactory& addMovesFlowFactory;
    IMainPreAttemptRunnerSubFlow& subFlow;
};

// Lets features change the board, and then adds moves, the boosters that were picked, and what the
// streak brings, in this order. Disables the board's input, and leaves it to the caller to enable
// it again.
class MainPreAttemptRunner : public IPreAttemptRunner {
public:
    explicit MainPreAttemptRunner(const MainPreAttemptRunnerServices& services)
        : services_(services) {}
    Routine Run(ILevelInfo& flowInfo, const PreAttemptData& preAttemptData,
                IGameboardFacade& gameboard, IGameViewController& gameViewController,
                IGameboardViewController& gameboardViewController,
                const LevelPlayConfig& levelPlayConfig) override;

private:
    struct Attempt {
        const ILevelInfo& flowInfo;
        const PreAttemptData& data;
        IGameboardFacade& gameboard;
        IGameViewController& gameViewController;
    };
    static Routine Prepare(MainPreAttemptRunnerServices s, Attempt attempt);
    static Routine RunSupportFlows(MainPreAttemptRunnerServices s, Attempt attempt);

    const MainPreAttemptRunnerServices services_;
};

class MainPreAttemptRunnerFactory : public IPreAttemptRunnerFactory {
public:
    explicit MainPreAttemptRunnerFactory(const MainPreAttemptRunnerServices& services)
        : services_(services) {}
    bool IsValid(const ILevelInfo&) const override { return true; }
    std::unique_ptr<IPreAttemptRunner> Create(const ILevelInfo&) override {
        return std::make_unique<MainPreAttemptRunner>(services_);
    }

private:
    const MainPreAttemptRunnerServices services_;
};

class PreAttemptRunnerFactory : public IPreAttemptRunnerFactory,
                                public IPreAttemptRunnerFactoryRegistry {
public:
    explicit PreAttemptRunnerFactory(MainPreAttemptRunnerFactory& fallback) : fallback_(fallback) {}
    void Register(IPreAttemptRunnerFactory& factory) override { factories_.push_back(&factory); }
    bool IsValid(const ILevelInfo&) const override { return true; }
    std::unique_ptr<IPreAttemptRunner> Create(const ILevelInfo& playFlowInfo) override;

private:
    std::vector<IPreAttemptRunnerFactory*> factories_;
    IPreAttemptRunnerFactory& fallback_;
};
