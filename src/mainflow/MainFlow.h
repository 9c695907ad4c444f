// The main screen: it owns the whole screen while no other flow has taken it.
#pragma once
#include "IMainFlowFactory.h"
#include "engine/node/node.h"
#include "foundation/flows/full_screen.h"

class MainFlow : public IFlow,
                 public IFullScreenOwner,
                 public std::enable_shared_from_this<MainFlow> {
public:
    explicit MainFlow(IFullScreenManager& fullScreenManager)
        : fullScreenManager_(fullScreenManager) {}

    Routine Run() override;
    void OnExit() override;

    Routine ScreenAcquired() override;
    void ScreenLost() override;
    void ScreenReady() override {}

private:
    IFullScreenManager& fullScreenManager_;
    Ref<Node> mainView_;
};

class MainFlowFactory : public IMainFlowFactory {
public:
    explicit MainFlowFactory(IFullScreenManager& fullScreenManager)
        : fullScreenManager_(fullScreenManager) {}
    std::shared_ptr<IFlow> CreateMainFlow() override {
        return std::make_shared<MainFlow>(fullScreenManager_);
    }

private:
    IFullScreenManager& fullScreenManager_;
};
