// Tutorials that point at parts of a view. One runs at a time.
#pragma once
#include "foundation/events/event.h"

namespace ViewTutorials {
struct TutorialDefinition;
struct TutorialStep;
}  // namespace ViewTutorials

struct ITutorials {
    virtual ~ITutorials() = default;
    virtual const ViewTutorials::TutorialDefinition* RunningTutorial() const = 0;  // or null
    // Starts the tutorial and returns true, unless another one is running or a condition isn't met.
    virtual bool TryToRunTutorialDefinition(const ViewTutorials::TutorialDefinition& wanted) = 0;
};

struct ITutorialInvoker {
    virtual ~ITutorialInvoker() = default;
    virtual void TryRunTutorial() = 0;  // starts the first tutorial that can run on the top view
};

struct ITutorialEvents {
    Event<const ViewTutorials::TutorialDefinition&> TutorialStarted, TutorialEnded;
    Event<const ViewTutorials::TutorialStep&> StepStarted, StepEnded;
};

struct ITutorialBlocker {
    virtual ~ITutorialBlocker() = default;
    // If this is true when ViewChanged is raised, no tutorial starts. A running one continues.
    virtual bool ShouldBlockTutorials() = 0;
};

struct ITutorialBlockerRegistry {
    virtual ~ITutorialBlockerRegistry() = default;
    virtual void RegisterTutorialBlocker(ITutorialBlocker& blocker) = 0;
};
