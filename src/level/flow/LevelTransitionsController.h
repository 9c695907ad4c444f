/*
 * Declares the controller for the changes between levels and the main screen, together with its
 * default configuration. One controller serves one level flow after another: Reset replaces the
 * owner, while the other services stay the same.
 */
#pragma once
#include "foundation/fibers/fiber.h"
#include "level/session/ILevelTransitionsController.h"

struct IFullScreenManager;
struct ILevelBackground;
struct ILevelFlowRules;
struct ITransitionController;

// There's no transition view between the main screen and levels, so that levels start quickly.
struct LevelTransitionsConfig : ILevelTransitionsConfig {
    bool TransitionIntoLevels() const override { return false; }
    // TransitionOutOfLevel then shows no view of its own, but it still removes the background, the
    // game screen and any view that is already there.
    bool TransitionOutOfLevels() const override { return false; }
    bool EnableBoardPieceReveals() const override { return false; }
};

class LevelTransitionsController : public ILevelTransitionsController {
public:
    LevelTransitionsController(IFullScreenManager& fullScreenManager,
                               ITransitionController& transitionController,
                               ILevelBackground& levelBackground, ILevelFlowRules& levelFlowRules,
                               ILevelTransitionsConfig& levelTransitionsConfig)
        : fullScreenManager_(fullScreenManager),
          transitionController_(transitionController),
          levelBackground_(levelBackground),
          levelFlowRules_(levelFlowRules),
          levelTransitionsConfig_(levelTransitionsConfig) {}

    // Called at the start of each level flow. A weak pointer is enough, because the methods lock
    // it just for as long as they need the owner.
    void Reset(std::weak_ptr<IFullScreenOwner> fullScreenOwner) override {
        fullScreenOwner_ = std::move(fullScreenOwner);
    }
    Routine TransitionOutAtPreAttempt() override;
    Routine TransitionInToLevel(LevelPlayingContext context) override;
    Routine TransitionOutOfLevel() override;
    Routine TransitionBetweenTwoLevels(LevelPlayingContext current,
                                       LevelPlayingContext next) override;
    Routine RemoveAnyOngoingTransition() override;
    Routine EnsureGameScreen() override;
    Routine RemoveGameScreen() override;
    // Holds until the next TransitionOutOfLevel, which clears it. TransitionOutAtPreAttempt
    // doesn't look at it.
    void DontRemoveNextExitTransition() override { dontRemoveNextExitTransition_ = true; }

private:
    // Takes the context by value because the routine can run on after the caller's object is gone.
    Routine WaitForDestroyBackground(LevelPlayingContext next);

    IFullScreenManager& fullScreenManager_;
    ITransitionController& transitionController_;
    ILevelBackground& levelBackground_;
    ILevelFlowRules& levelFlowRules_;
    ILevelTransitionsConfig& levelTransitionsConfig_;
    std::weak_ptr<IFullScreenOwner> fullScreenOwner_;  // the latest level flow
    bool dontRemoveNextExitTransition_ = false;
    // A member, since the view's removal goes on after TransitionBetweenTwoLevels has ended.
    Fiber transitionFiber_;
};
