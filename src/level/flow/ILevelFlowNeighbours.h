// What the level flow asks of the story and of features.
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
    virtual void InitializeTaskFlow() = 0;  // as soon as the main screen is back
};

// How many tasks of the story the player can pay for now.
struct ILevelFlowActiveTasksCounter {
    virtual ~ILevelFlowActiveTasksCounter() = default;
    virtual int GetActiveTasks() const = 0;
};

// What a feature has to say about a level's result, before the player sees another screen.
struct ILevelFeatureOutcome {
    virtual ~ILevelFeatureOutcome() = default;
    virtual bool ShouldShowFeatureOutcome() const = 0;
    virtual Routine ShowFeatureOutcome() = 0;
};

// Derived from by components that want it; they get it when they are created.
struct IInjectLevelFlowActiveTasksCounter {
    virtual ~IInjectLevelFlowActiveTasksCounter() = default;
    virtual void Inject(ILevelFlowActiveTasksCounter& activeTasksCounter) = 0;
};
