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
    // If all its conditions hold now.
    virtual bool TryToRunTutorialDefinition(const ViewTutorials::TutorialDefinition& wanted) = 0;
};

struct ITutorialInvoker {
    virtual ~ITutorialInvoker() = default;
    virtual void TryRunTutorial() = 0;  // one that fits the top view, if it hasn't been seen yet
};

struct ITutorialEvents {
    Event<const ViewTutorials::TutorialDefinition&> TutorialStarted, TutorialEnded;
    Event<const ViewTutorials::TutorialStep&> StepStarted, StepEnded;
};

struct ITutorialBlocker {
    virtual ~ITutorialBlocker() = default;
    virtual bool ShouldBlockTutorials() = 0;  // none starts; one that runs goes on
};

struct ITutorialBlockerRegistry {
    virtual ~ITutorialBlockerRegistry() = default;
    virtual void RegisterTutorialBlocker(ITutorialBlocker& blocker) = 0;
};
