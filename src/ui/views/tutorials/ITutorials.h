// Tutorials that point at parts of a view.
#pragma once

namespace ViewTutorials {
struct TutorialDefinition;
}

struct ITutorials {
    virtual ~ITutorials() = default;
    virtual const ViewTutorials::TutorialDefinition* RunningTutorial() const = 0;  // or null
};

struct ITutorialInvoker {
    virtual ~ITutorialInvoker() = default;
    virtual void TryRunTutorial() = 0;  // one that fits the top view, if it hasn't been seen yet
};
