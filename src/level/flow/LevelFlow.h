// Owns the screen while the player goes from level to level: one session after another, until they
// leave.
#pragma once
#include "ILevelFlowFactory.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/full_screen.h"
#include "level/session/LevelEndAction.h"
#include "level/session/LevelSessionResult.h"

class LevelPlayingContext;
struct ILevelBackground;
struct ILevelFeatureOutcome;
struct ILevelFlowTaskInitializer;
struct ILevelInfoFetcher;
struct ILevelSessionRunnerFactory;
struct ILevelTransitionsController;
struct IPauseBlurController;

// The next step after a session.
enum class LevelFlowDecision {
    BackToPreAttempt,  // the player leaves without having played
    Home,
    Tasks,  // home, then straight to the story's tasks
    NextLevel,
    PreGameView  // like NextLevel, but usually without a transition
};
LevelFlowDecision DecideAfterSession(LevelSessionResult result, LevelEndAction endAction);

class LevelEndActionOverride : public ILevelEndActionOverride {
public:
    std::optional<LevelEndAction> Override() const override { return override_; }
    void SetOverride(std::optional<LevelEndAction> action) override { override_ = action; }

private:
    std::optional<LevelEndAction> override_;
};

struct LevelFlowServices {
    ILevelFlowTaskInitializer& taskInitializer;
    ILevelInfoFetcher& levelInfoFetcher;
    ILevelSessionRunnerFactory& levelSessionRunnerFactory;
    ILevelTransitionsController& levelTransitionsController;
    ILevelBackground& background;
    ILevelFeatureOutcome& featureOutcome;
    IPauseBlurController& pauseBlurController;
    ILevelEndActionOverride& levelEndActionOverride;
};

// As an IFullScreenOwner, it has the screen while levels are played. LevelTransitionsController
// acquires and releases the screen for it.
class LevelFlow : public IFlow,
                  public IFullScreenOwner,
                  public std::enable_shared_from_this<LevelFlow> {
public:
    explicit LevelFlow(const LevelFlowServices& services) : services_(services) {}

    Routine Run() override;
    Event<LevelFlowDecision> Decided;  // raised after each session
    bool showsFeatureOutcome = true;   // false if the levels are simulated

    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    Routine RunSession(EnumeratorResult<LevelSessionResultData> session);
    Routine MoveToNextLevel(LevelFlowDecision decision, LevelPlayingContext finished);
    Routine Leave(LevelFlowDecision decision, LevelSessionResult result);
    Routine ShowFeatureOutcome();
    LevelFlowDecision Decide(const LevelSessionResultData& session);
    LevelPlayingContext ContextOfNextLevel() const;

    const LevelFlowServices services_;
};

class LevelFlowFactory : public ILevelFlowFactory {
public:
    explicit LevelFlowFactory(const LevelFlowServices& services) : services_(services) {}
    std::shared_ptr<IFlow> Create() override { return std::make_shared<LevelFlow>(services_); }

private:
    const LevelFlowServices services_;
};
