#pragma once
#include "IPlacementRunnable.h"
#include "IPlacementRunnerLogic.h"
#include "PlacementViewMediator.h"

// Runs pop-ups that implement the interface NoBreak or CanBreak. Their Run gets an object of the
// class Views.
template <class NoBreak, class CanBreak, class Views> class RunnerLogicFor
    : public IPlacementRunnerLogic {
public:
    using CreateViews = std::function<std::shared_ptr<Views>(IPlacementViewCounter&)>;
    explicit RunnerLogicFor(CreateViews createViews) : createViews_(std::move(createViews)) {}

    bool CanHandleRunnableAsNonBreakingOnly(IPlacementRunnable& runnable) const override {
        return dynamic_cast<NoBreak*>(&runnable);
    }
    bool CanHandleRunnableAsAny(IPlacementRunnable& runnable) const override {
        return CanHandleRunnableAsNonBreakingOnly(runnable) || dynamic_cast<CanBreak*>(&runnable);
    }

    Routine RunAsNonBreakable(IPlacementRunnable& runnable,
                              IPlacementViewCounter& viewCounter) override {
        const auto views = createViews_(viewCounter);
        return RunWith(views, dynamic_cast<NoBreak&>(runnable).Run(*views));
    }
    Routine RunAsAny(IPlacementRunnable& runnable, IPlacementViewCounter& viewCounter,
                     EnumeratorResult<bool> wasFlowBroken) override {
        if (CanHandleRunnableAsNonBreakingOnly(runnable))
            return RunAsNonBreakable(runnable, viewCounter);
        const auto views = createViews_(viewCounter);
        return RunWith(views, dynamic_cast<CanBreak&>(runnable).Run(*views, wasFlowBroken));
    }

private:
    // Ends in the same frame if the pop-up has nothing to show, because the player may already be
    // touching the screen.
    static Routine RunWith(std::shared_ptr<Views> views, Routine popUp) {
        co_yield OnTerminate([views] { views->views.CloseRemainingViews(); });
        if (popUp) co_yield std::move(popUp);
    }

    const CreateViews createViews_;
};

using PlacementRunnerLogic =
    RunnerLogicFor<IRunnableNoBreak, IRunnableCanBreak, PlacementViewPresenter>;
using ViewMediatorPlacementRunnerLogic =
    RunnerLogicFor<IPlacementRunnableNoBreak, IPlacementRunnableCanBreak, PlacementViewMediator>;
