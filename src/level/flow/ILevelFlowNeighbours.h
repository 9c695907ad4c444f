// Services that the level flow needs from the story and from features.
#pragma once
#include "foundation/fibers/routine.h"

class LevelPlayingContext;

struct ILevelFlowRules {
    virtual ~ILevelFlowRules() = default;
    virtual bool DoesContextSupportEarlyBackgroundLoad(
        const LevelPlayingContext& context) const = 0;
    virtual bool DoesContextSupportNoTransitionView(const LevelPlayingContext& context) const = 0;
    virtual bool ForceDestroyBetweenLevels(const LevelPlayingContext& context) const = 0;
};

struct ILevelFlowTaskInitializer {
    virtual ~ILevelFlowTaskInitializer() = default;
    // Called once the main screen is back, if the player has chosen the tasks.
    virtual void InitializeTaskFlow() = 0;
};

// Counts the story tasks that the player can pay for now.
struct ILevelFlowActiveTasksCounter {
    virtual ~ILevelFlowActiveTasksCounter() = default;
    virtual int GetActiveTasks() const = 0;
};

// Lets a feature show what a level's result means for it, before the player sees another screen.
struct ILevelFeatureOutcome {
    virtual ~ILevelFeatureOutcome() = default;
    virtual bool ShouldShowFeatureOutcome() const = 0;
    virtual bool HasPrize() const = 0;  // if so, players see it even if they go on to the tasks
    virtual Routine ShowFeatureOutcome() = 0;
};

// Components that implement this get the counter when they're created.
struct IInjectLevelFlowActiveTasksCounter {
    virtual ~IInjectLevelFlowActiveTasksCounter() = default;
    virtual void Inject(ILevelFlowActiveTasksCounter& activeTasksCounter) = 0;
};
