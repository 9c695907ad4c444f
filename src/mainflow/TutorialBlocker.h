// While a tutorial runs, stops the pop-ups listed after this one from opening.
#pragma once
#include "liveops/placements/IPlacementRunnable.h"
#include "ui/views/tutorials/ITutorials.h"

// Without a running tutorial Run ends at once and leaves the result alone, so the flow goes on.
class TutorialBlockerPlacementRunnable : public IRunnableCanBreak {
public:
    TutorialBlockerPlacementRunnable(const ITutorials& tutorials,
                                     IPlacementRunnableRegistry& registry)
        : tutorials_(tutorials) {
        registry.Register(*this);
    }

    std::string ID() const override { return "TutorialBlocker"; }
    Routine Run(IPlacementViewPresenter&, EnumeratorResult<bool> wasFlowBroken) override {
        if (!tutorials_.RunningTutorial()) co_return;
        // Set before the yield, so the caller can already read it when the routine first pauses.
        // The parameter is a copy that shares its value with the caller.
        wasFlowBroken.value = true;
        co_yield NextStep;
    }

private:
    const ITutorials& tutorials_;
};
