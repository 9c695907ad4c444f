// The things that need all frames: boards in motion, minigames, flying rewards and payments,
// cutscenes, views that open or close, and everything with a HighPerformanceUIElement.
#pragma once
#include "IDynamicFPSContextProvider.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

struct IChooseCustomizationCameraAnimator;
struct IChooseCustomizationCameraAnimatorFactory;
struct IGameboardFacade;
struct ILevelSessionEvents;
struct IMinigameFlowEvents;
struct IPlayCutsceneEvents;
struct IRewardFlowEvents;
struct ISpendItemAnimationFlowEvents;
struct IViewAnimationQuerying;
struct IWaitingScene;
struct RebootEvents;

// Add this to nodes that follow the player's finger, or that the player watches. All frames are
// drawn while it's active, so don't use it for things that also move when nobody is looking.
class HighPerformanceUIElement : public ComponentLifecycleBroadcaster {};

// Needs all frames during an attempt, whenever the board isn't waiting for the player.
class GameBoardDynamicFPSContextProvider : public IDynamicFPSContextProvider {
public:
    GameBoardDynamicFPSContextProvider(ILevelSessionEvents& levelSessionEvents,
                                       RebootEvents& rebootEvents);
    const char* Name() const override { return "GameBoard"; }
    bool RequireHighFPS() const override;

private:
    IGameboardFacade* currentGameboard_ = nullptr;
    const Connection attemptStarted_, finalResult_, reboot_;
};

class MinigamesDynamicFPSContextProvider : public IDynamicFPSContextProvider {
public:
    explicit MinigamesDynamicFPSContextProvider(IMinigameFlowEvents& minigameFlowEvents);
    const char* Name() const override { return "Minigames"; }
    bool RequireHighFPS() const override { return isPlayingMinigame_; }

private:
    bool isPlayingMinigame_ = false;
    const Connection started_, stopped_;
};

class TransactionAnimationsDynamicFPSContextProvider : public IDynamicFPSContextProvider {
public:
    TransactionAnimationsDynamicFPSContextProvider(IRewardFlowEvents& rewards,
                                                   ISpendItemAnimationFlowEvents& spending);
    const char* Name() const override { return "TransactionAnimations"; }
    bool RequireHighFPS() const override { return isRewardsPlaying_ || isSpending_; }

private:
    bool isRewardsPlaying_ = false, isSpending_ = false;
    const Connection rewardsStarted_, rewardsEnded_, spendingStarted_, spendingEnded_;
};

// Needs all frames while a cutscene plays, unless it waits for a tap, and while the camera moves to
// a customization that the player chooses.
class CutsceneDynamicFPSContextProvider : public IDynamicFPSContextProvider {
public:
    CutsceneDynamicFPSContextProvider(IPlayCutsceneEvents& playCutsceneEvents,
                                      IChooseCustomizationCameraAnimatorFactory& cameraAnimators);
    const char* Name() const override { return "Cutscene"; }
    bool RequireHighFPS() const override;

private:
    bool isCutscenePlaying_ = false;
    std::weak_ptr<const IWaitingScene> scene_;
    std::weak_ptr<const IChooseCustomizationCameraAnimator> chooseCustomizationCameraAnimator_;
    const Connection started_, completed_, animatorCreated_;
};

class HighPerformanceUIElementFPSContextProvider
    : public IDynamicFPSContextProvider,
      ComponentLifecycleHandler<HighPerformanceUIElement> {
public:
    HighPerformanceUIElementFPSContextProvider()
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}
    const char* Name() const override { return "HighPerformanceUIElement"; }
    bool RequireHighFPS() const override { return counter_ > 0; }

private:
    void InitializeComponent(HighPerformanceUIElement&) override { ++counter_; }
    void TeardownComponent(HighPerformanceUIElement&) override { counter_ -= counter_ > 0; }

    int counter_ = 0;
};

class ViewAnimationsDynamicFPSContextProvider : public IDynamicFPSContextProvider {
public:
    explicit ViewAnimationsDynamicFPSContextProvider(const IViewAnimationQuerying& querying)
        : querying_(querying) {}
    const char* Name() const override { return "ViewAnimations"; }
    bool RequireHighFPS() const override;

private:
    const IViewAnimationQuerying& querying_;
};

class FrameRateManagementClientSystem {
public:
    FrameRateManagementClientSystem(IDynamicFPSContextProviderRegistry& registry,
                                    ILevelSessionEvents& levelSessionEvents,
                                    IMinigameFlowEvents& minigameFlowEvents,
                                    ISpendItemAnimationFlowEvents& spendItemAnimationFlowEvents,
                                    IRewardFlowEvents& rewardFlowEvents,
                                    IPlayCutsceneEvents& playCutsceneEvents,
                                    IChooseCustomizationCameraAnimatorFactory& cameraAnimators,
                                    IViewAnimationQuerying& viewAnimations,
                                    RebootEvents& rebootEvents);

private:
    GameBoardDynamicFPSContextProvider gameBoard_;
    MinigamesDynamicFPSContextProvider minigames_;
    TransactionAnimationsDynamicFPSContextProvider transactionAnimations_;
    CutsceneDynamicFPSContextProvider cutscene_;
    HighPerformanceUIElementFPSContextProvider highPerformanceUIElements_;
    ViewAnimationsDynamicFPSContextProvider viewAnimations_;
};
