// Tells the player about a newer version: with a reminder once per run, or with a message that
// can't be closed.
#pragma once
#include "IAppUpdateFlowFactory.h"
#include "liveops/placements/IPlacementRunnable.h"

struct ILiveVersionManager;
struct IStoreLauncher;

class ForceUpdateFlow : public IFlow {
public:
    explicit ForceUpdateFlow(IStoreLauncher& storeLauncher) : storeLauncher_(storeLauncher) {}
    Routine Run() override;

private:
    IStoreLauncher& storeLauncher_;
};

class UpdateReminderFlow : public IFlow {
public:
    explicit UpdateReminderFlow(IStoreLauncher& storeLauncher) : storeLauncher_(storeLauncher) {}
    Routine Run() override;

private:
    IStoreLauncher& storeLauncher_;
};

class AppUpdateFlowFactory : public IAppUpdateFlowFactory {
public:
    explicit AppUpdateFlowFactory(IStoreLauncher& storeLauncher) : storeLauncher_(storeLauncher) {}
    std::shared_ptr<IFlow> CreateReminderFlow() override {
        return std::make_shared<UpdateReminderFlow>(storeLauncher_);
    }
    std::shared_ptr<IFlow> CreateForceUpdateFlow() override {
        return std::make_shared<ForceUpdateFlow>(storeLauncher_);
    }

private:
    IStoreLauncher& storeLauncher_;
};

class AppUpdateRunnable : public IPlacementRunnableNoBreak {
public:
    AppUpdateRunnable(IAppUpdateFlowFactory& flowFactory, ILiveVersionManager& liveVersionManager)
        : flowFactory_(flowFactory), liveVersionManager_(liveVersionManager) {}

    std::string ID() const override { return "LiveVersionUpdate"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    IAppUpdateFlowFactory& flowFactory_;
    ILiveVersionManager& liveVersionManager_;
    bool wasShownThisSession = false;
};

class AppUpdateSystem {
public:
    AppUpdateSystem(ILiveVersionManager& liveVersionManager,
                    IPlacementRunnableRegistry& placementRunnableRegistry,
                    IStoreLauncher& storeLauncher);

    AppUpdateFlowFactory appUpdateFlowFactory;

private:
    AppUpdateRunnable runnable_;
};
