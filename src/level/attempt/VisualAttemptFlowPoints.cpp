#include "VisualAttemptFlowPoints.h"

#include "board/level/TutorialDefinition.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/next/ILevelInfo.h"
#include "level/session/IContinueFlow.h"
#include "level/session/ILevelTransitionsController.h"
#include "level/view/GameView.h"
#include "level/view/GameboardView.h"
#include "level/view/IGameViewController.h"
#include "level/widgets/IMovesWidgetComponent.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "story/transitions/TransitionUtility.h"
#include "ui/views/elements/ElementIds.h"

namespace {
Routine ShowNothing() { co_return; }

bool IsMainFlow(const ILevelInfo& info) { return FlowContextMatching::IsMainFlow(info.Context()); }

bool IsVideoLevel(const ILevelInfo& info) {
    return FlowContextMatching::IsNightmareLevel(info.Context());
}

Routine AnimateIn(IGameViewController& view, std::string_view id) {
    return view.RunAnimateElementIn(std::string(id));
}
}  // namespace

// ---------------------------------------------------------------- before the first move
Routine VisualAttemptFlowPoints::Initialize(ILevelInfo& flowInfo,
                                            IGameViewController& gameViewController,
                                            IGameboardViewController& gameboardViewController) {
    visualReminders_.ClearReminders<LevelCompletedRewardReminder>();
    if (!IsMainFlow(flowInfo)) return ShowNothing();
    for (const std::string_view id : {ElementIds::GoalsPanel, ElementIds::PreGameBoostersPanel,
                                      ElementIds::InGameBoostersPanel, ElementIds::Pause})
        gameViewController.InstantOut(id);
    gameboardViewController.InstantOut(GameboardElementIds::GameboardScalePop);
    gameboardViewController.AnimateElementIn(GameboardElementIds::GameboardScalePop);
    return ShowNothing();
}

Routine VisualAttemptFlowPoints::Unboxing(ILevelInfo& flowInfo,
                                          IGameViewController& gameViewController,
                                          IGameboardFacade& gameboard) {
    if (!IsMainFlow(flowInfo)) return ShowNothing();
    return FiberHelper::RunParallel({DoFullRevealIfNotRevealedYet(flowInfo, gameboard, 0.2f),
                                     AnimateIn(gameViewController, ElementIds::GoalsPanel)});
}

static Routine ShowGoalsForTutorial(IGameViewController* view, Routine reveal, bool usesBoosters) {
    co_yield std::move(reveal);
    co_yield AnimateIn(*view, ElementIds::GoalsPanel);
    if (usesBoosters) view->AnimateElementIn(ElementIds::InGameBoostersPanel);
    view->AnimateElementIn(ElementIds::GoalsPanel);
    view->AnimateElementIn(ElementIds::Pause);  // players may leave during a tutorial
}

Routine VisualAttemptFlowPoints::PreTutorial(ILevelInfo& flowInfo,
                                             IGameViewController& gameViewController,
                                             IGameboardFacade& gameboard,
                                             const TutorialDefinition& tutorial) {
    if (IsMainFlow(flowInfo))
        return ShowGoalsForTutorial(&gameViewController,
                                    DoFullRevealIfNotRevealedYet(flowInfo, gameboard, 0.075f),
                                    tutorial.UsesBoosters());
    return IsVideoLevel(flowInfo) ? DoFullRevealIfNotRevealedYet(flowInfo, gameboard, 0.2f)
                                  : ShowNothing();
}

Routine VisualAttemptFlowPoints::PreAttempt(ILevelInfo& flowInfo,
                                            IGameViewController& gameViewController) {
    if (IsMainFlow(flowInfo))
        gameViewController.AnimateElementsIn(
            {ElementIds::InGameBoostersPanel, ElementIds::GoalsPanel, ElementIds::Pause});
    return ShowNothing();
}

// ---------------------------------------------------------------- more moves
Routine VisualAttemptFlowPoints::PreContinueOption(
    ILevelInfo& flowInfo, IGameViewController& gameViewController,
    IGameboardViewController& gameboardViewController) {
    if (!IsMainFlow(flowInfo)) return ShowNothing();
    gameViewController.AnimateElementsOut(
        {ElementIds::GoalsPanel, ElementIds::Pause, ElementIds::InGameBoostersPanel});
    return gameboardViewController.RunAnimateElementOut(
        std::string(GameboardElementIds::GameboardScaler));
}

// The counter first returns with the old number, then shows the new moves being added. The old
// number is 0, because the only levels that can be continued are those that end when the moves are
// used up (ILevelAttempt::SupportsContinue).
static Routine ShowAddedMoves(IGameViewController* view, int movesAdded) {
    auto* const moves = view->FindComponent<IMovesWidgetComponent>();
    if (moves) moves->DecreaseMoves(movesAdded);
    co_yield AnimateIn(*view, ElementIds::GoalsPanel);
    if (moves) co_yield moves->AnimateAddedMoves(movesAdded, 0);
}

// Only moves from a video are animated here. Bought moves were already shown in the view that
// sells them.
Routine VisualAttemptFlowPoints::OnContinue(ContinueLevelAction continueAction,
                                            ILevelInfo& flowInfo,
                                            IGameViewController& gameViewController,
                                            IGameboardViewController& gameboardViewController,
                                            int movesAdded) {
    if (!IsMainFlow(flowInfo)) return ShowNothing();
    gameViewController.AnimateElementsIn({ElementIds::Pause, ElementIds::InGameBoostersPanel});
    gameboardViewController.AnimateElementIn(GameboardElementIds::GameboardScaler);
    if (movesAdded > 0 && continueAction == ContinueLevelAction::ContinueFromAds)
        return ShowAddedMoves(&gameViewController, movesAdded);
    gameViewController.AnimateElementIn(ElementIds::GoalsPanel);
    return ShowNothing();
}

// ---------------------------------------------------------------- the end
Routine VisualAttemptFlowPoints::Completed(ILevelInfo& flowInfo,
                                           IGameViewController& gameViewController) {
    if (IsMainFlow(flowInfo))
        gameViewController.AnimateElementsOut({ElementIds::Pause, ElementIds::InGameBoostersPanel});
    return ShowNothing();
}

Routine VisualAttemptFlowPoints::Failed(ILevelInfo& flowInfo,
                                        IGameViewController& gameViewController) {
    if (IsMainFlow(flowInfo))
        gameViewController.GetView().StartBoardFadeOut();
    else if (IsVideoLevel(flowInfo))
        return gameViewController.AnimateOut();
    return ShowNothing();
}

// ---------------------------------------------------------------- revealing the board
Routine VisualAttemptFlowPoints::DoFullRevealIfNotRevealedYet(const ILevelInfo& levelInfo,
                                                              IGameboardFacade& gameboard,
                                                              float waitDuration) {
    if (!levelTransitionsConfig_.EnableBoardPieceReveals()) return ShowNothing();
    auto* const reveal = gameboard.Visuals()->VisualBoard()->Find<VisualBoardRevealSystem>();
    const LevelPlayConfig config =
        levelPlayConfigFactory_.Create(levelInfo.LumoraLevel(), levelInfo.Context());
    if (!reveal || reveal->HasAlreadyRevealedBoardOnce() || !config.shouldDoBoardReveal)
        return ShowNothing();
    reveal->HidePieces();
    reveal->HideSystems(config.boardRevealParams.speedModifier);
    return Reveal(*reveal, config.boardRevealParams, &transitionController_, waitDuration);
}

Routine VisualAttemptFlowPoints::Reveal(Ref<VisualBoardRevealSystem> reveal,
                                        BoardRevealParams params,
                                        ITransitionController* transitions, float waitDuration) {
    co_yield TransitionUtility::WaitForAnyTransition(*transitions, 0.1f);
    if (reveal) co_yield reveal->Reveal(params);
    co_yield FiberHelper::Wait(waitDuration);
}
