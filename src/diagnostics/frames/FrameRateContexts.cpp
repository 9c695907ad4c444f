#include "FrameRateContexts.h"

#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "boot/restart/RebootEvents.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "minigames/frame/IMinigameFlowEvents.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "story/customization/choosing/IChooseCustomizationCameraAnimator.h"
#include "story/cutscenes/IWaitingScene.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"

namespace {
// Sets a flag to this value when the event is raised.
template <class Source> Connection SetOnEvent(Source& event, bool& flag, bool value) {
    return event.Connect([&flag, value](const auto&...) { flag = value; });
}
}  // namespace

// ---------------------------------------------------------------- the board
GameBoardDynamicFPSContextProvider::GameBoardDynamicFPSContextProvider(
    ILevelSessionEvents& levelSessionEvents, RebootEvents& rebootEvents)
    : attemptStarted_(levelSessionEvents.AttemptStarted.Connect([this](const auto& session) {
          const auto* const getter = session.template GetCustomData<GameboardGetter>();
          currentGameboard_ = getter ? &getter->gameboard : nullptr;
      })),
      finalResult_(levelSessionEvents.FinalResult.Connect(
          [this](const ILevelSessionData&) { currentGameboard_ = nullptr; })),
      reboot_(rebootEvents.RebootEvent.Connect([this] { currentGameboard_ = nullptr; })) {}

bool GameBoardDynamicFPSContextProvider::RequireHighFPS() const {
    if (!currentGameboard_) return false;
    IGameboardFacade& board = *currentGameboard_;
    if (!board.IsBoardUnboxed() || !board.IsBoardStable() ||
        !board.BoardInput().IsBoardInteractable())
        return true;
    const IVisualGameboardFacade* const visuals = board.Visuals();
    return (visuals && visuals->IsAnythingPlaying()) || board.IsPlayingTutorial();
}

// ---------------------------------------------------------------- flows
MinigamesDynamicFPSContextProvider::MinigamesDynamicFPSContextProvider(IMinigameFlowEvents& events)
    : started_(SetOnEvent(events.FlowStarted, isPlayingMinigame_, true)),
      stopped_(SetOnEvent(events.FlowStopped, isPlayingMinigame_, false)) {}

TransactionAnimationsDynamicFPSContextProvider::TransactionAnimationsDynamicFPSContextProvider(
    IRewardFlowEvents& rewards, ISpendItemAnimationFlowEvents& spending)
    : rewardsStarted_(SetOnEvent(rewards.RewardFlowStarted, isRewardsPlaying_, true)),
      rewardsEnded_(SetOnEvent(rewards.RewardFlowEnded, isRewardsPlaying_, false)),
      spendingStarted_(SetOnEvent(spending.SpendItemAnimationFlowStarted, isSpending_, true)),
      spendingEnded_(SetOnEvent(spending.SpendItemAnimationFlowEnded, isSpending_, false)) {}

CutsceneDynamicFPSContextProvider::CutsceneDynamicFPSContextProvider(
    IPlayCutsceneEvents& playCutsceneEvents,
    IChooseCustomizationCameraAnimatorFactory& cameraAnimators)
    : started_(playCutsceneEvents.CutsceneStarted.Connect([this](const auto& data) {
          isCutscenePlaying_ = true;
          scene_ = data.waitingScene;
      })),
      completed_(SetOnEvent(playCutsceneEvents.CutsceneCompleted, isCutscenePlaying_, false)),
      animatorCreated_(cameraAnimators.CameraAnimatorCreated.Connect(
          [this](const auto& animator) { chooseCustomizationCameraAnimator_ = animator; })) {}

bool CutsceneDynamicFPSContextProvider::RequireHighFPS() const {
    const auto animator = chooseCustomizationCameraAnimator_.lock();
    if (animator && animator->IsAnimating()) return true;
    const auto scene = scene_.lock();
    return isCutscenePlaying_ && !(scene && scene->WaitsForPlayer());
}

bool ViewAnimationsDynamicFPSContextProvider::RequireHighFPS() const {
    return querying_.AreAnimationsRunning();
}

// ---------------------------------------------------------------- all of them
FrameRateManagementClientSystem::FrameRateManagementClientSystem(
    IDynamicFPSContextProviderRegistry& registry, ILevelSessionEvents& levelSessionEvents,
    IMinigameFlowEvents& minigameFlowEvents,
    ISpendItemAnimationFlowEvents& spendItemAnimationFlowEvents,
    IRewardFlowEvents& rewardFlowEvents, IPlayCutsceneEvents& playCutsceneEvents,
    IChooseCustomizationCameraAnimatorFactory& cameraAnimators,
    IViewAnimationQuerying& viewAnimations, RebootEvents& rebootEvents)
    : gameBoard_(levelSessionEvents, rebootEvents),
      minigames_(minigameFlowEvents),
      transactionAnimations_(rewardFlowEvents, spendItemAnimationFlowEvents),
      cutscene_(playCutsceneEvents, cameraAnimators),
      viewAnimations_(viewAnimations) {
    for (const IDynamicFPSContextProvider* const provider :
         std::initializer_list<const IDynamicFPSContextProvider*>{
             &gameBoard_, &minigames_, &transactionAnimations_, &cutscene_,
             &highPerformanceUIElements_, &viewAnimations_})
        registry.RegisterContextProvider(*provider);
}
