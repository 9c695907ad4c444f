/*
 * Carries out the visible changes when the player enters, changes or leaves levels. It combines
 * three things: an optional transition view that covers the screen, the level background, and the
 * screen that belongs to the current flow. Reset has to supply that flow first, because without an
 * owner the methods for the game screen do nothing.
 */
#include "LevelTransitionsController.h"

#include "ILevelFlowNeighbours.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/full_screen.h"
#include "level/view/ILevelBackground.h"
#include "story/transitions/ITransitionController.h"

Routine LevelTransitionsController::TransitionInToLevel(LevelPlayingContext) {
    if (levelTransitionsConfig_.TransitionIntoLevels() &&
        !transitionController_.HasActiveTransitionView())
        co_yield transitionController_.ShowTransitionView(TransitionLocation::EnterLevelFlow, "",
                                                          "", Animate::Yes);
}

Routine LevelTransitionsController::TransitionBetweenTwoLevels(LevelPlayingContext current,
                                                               LevelPlayingContext next) {
    constexpr float secondsBehindView = 0.2f;
    // Going without a view needs the support of both levels. If only the current one supports it,
    // the change is covered.
    const bool isCovered = !levelFlowRules_.DoesContextSupportNoTransitionView(current) ||
                           !levelFlowRules_.DoesContextSupportNoTransitionView(next);
    if (!isCovered) {
        co_yield WaitForDestroyBackground(next);
        co_return;
    }
    co_yield transitionController_.ShowTransitionView(TransitionLocation::BetweenLevels, "", "",
                                                      Animate::Yes);
    // The background goes while the view hides it. The wait runs alongside, so a quick removal
    // still leaves the view up for 0.2 seconds.
    co_yield FiberHelper::RunParallel(
        {WaitForDestroyBackground(next), FiberHelper::Wait(secondsBehindView)});
    // Runs on its own fiber, so the next level can go on while the view is still leaving.
    transitionFiber_.Start(transitionController_.RemoveAllTransitionViews(Animate::Yes));
}

Routine LevelTransitionsController::WaitForDestroyBackground(LevelPlayingContext next) {
    if (levelBackground_.HasBackground() &&
        (levelBackground_.DoesCurentBackgroundRequireResetting() ||
         levelFlowRules_.ForceDestroyBetweenLevels(next)))
        co_yield levelBackground_.RemoveBackground(true, false);
}

Routine LevelTransitionsController::TransitionOutAtPreAttempt() {
    co_yield RemoveGameScreen();
    co_yield levelBackground_.RemoveBackground(false, false);
    co_yield RemoveAnyOngoingTransition();
}

Routine LevelTransitionsController::TransitionOutOfLevel() {
    if (levelTransitionsConfig_.TransitionOutOfLevels() &&
        !transitionController_.HasActiveTransitionView())
        co_yield transitionController_.ShowTransitionView(TransitionLocation::LeaveLevelFlow, "",
                                                          "", Animate::Yes);
    co_yield levelBackground_.RemoveBackground(false, false);
    co_yield RemoveGameScreen();
    // Reads the flag and resets it in one step, so a request keeps the view for one exit only.
    if (!std::exchange(dontRemoveNextExitTransition_, false)) co_yield RemoveAnyOngoingTransition();
}

Routine LevelTransitionsController::RemoveAnyOngoingTransition() {
    return transitionController_.RemoveAllTransitionViews(Animate::Yes);
}

Routine LevelTransitionsController::EnsureGameScreen() {
    const auto owner = fullScreenOwner_.lock();
    if (!owner) co_return;
    // Pushing the owner when it's already on top would put it in the stack twice.
    co_yield fullScreenManager_.Top() == owner ? fullScreenManager_.ChangeToSameScreen()
                                               : fullScreenManager_.Push(owner);
}

Routine LevelTransitionsController::RemoveGameScreen() {
    const auto owner = fullScreenOwner_.lock();
    // Pops only the flow's own screen; if another one is on top, it stays.
    if (owner && fullScreenManager_.Top() == owner) co_yield fullScreenManager_.Pop();
}
