// Creates everything that runs pop-ups.
#pragma once
#include "PlacementCommands.h"
#include "PlacementRunnableRegistry.h"
#include "PlacementRunner.h"
#include "PlacementRunnerLogic.h"
#include "QuestionTurn.h"
#include "mainflow/IMainFlowEvents.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "ui/views/stack/IViewStackEvents.h"
#include "ui/views/stack/IWaitingView.h"

class PlacementSystem {
public:
    PlacementSystem(const IConfigGetter<PlacementsConfig>& config,
                    IViewPresentation& viewPresentation, IViewPresentationEvents& viewEvents,
                    const IViewStack& viewStack, IRewardFlowEvents& rewardEvents,
                    IMainFlowEvents& mainFlowEvents, IAnalytics& analytics, Commands& commands)
        : placementRunnableRegistry(config, analytics),
          placementRunner(placementRunnableRegistry, viewCounters_, config, analytics, events,
                          questionTurn),
          logic_([&viewPresentation](IPlacementViewCounter& viewCounter) {
              return std::make_shared<PlacementViewPresenter>(viewPresentation, viewCounter);
          }),
          commands_(commands, placementRunnableRegistry, placementRunner, viewPresentation,
                    viewStack, analytics),
          viewShown_(viewEvents.ViewWillShow.Connect([this](const IView& view) {
              if (!dynamic_cast<const IWaitingView*>(&view)) placementRunner.OnViewShown();
          })),
          mainFlowLeft_(
              mainFlowEvents.MainFlowLeft.Connect([this] { placementRunner.OnMainScreenLeft(); })),
          won_(rewardEvents.RewardFlowStarted.Connect([this] { placementRunner.OnPrizeShown(); })) {
        placementRunner.Registry(logic_);
    }

    IPlacementEvents events;
    QuestionTurn questionTurn;
    PlacementRunnableRegistry placementRunnableRegistry;

private:
    PlacementViewCounterRepository viewCounters_;

public:
    PlacementRunner placementRunner;

private:
    PlacementRunnerLogic logic_;
    PlacementCommands commands_;
    const Connection viewShown_, mainFlowLeft_, won_;
};

// Adds support for pop-ups that also show views of the older toolkit.
class PlacementForZenthraSystemUI {
public:
    PlacementForZenthraSystemUI(IPlacementRunnerLogicRegistry& runnerLogicRegistry,
                                IUIViewManager& uiViewManager, IViewPresentation& viewPresentation)
        : logic_([&uiViewManager, &viewPresentation](IPlacementViewCounter& viewCounter) {
              return std::make_shared<PlacementViewMediator>(uiViewManager, viewCounter,
                                                             viewPresentation);
          }) {
        runnerLogicRegistry.Registry(logic_);
    }

private:
    ViewMediatorPlacementRunnerLogic logic_;
};
