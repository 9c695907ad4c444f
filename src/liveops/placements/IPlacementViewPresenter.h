// Through these a pop-up of a placement shows its views. Each view counts towards the limits. What
// still stands when the pop-up is ended from outside is closed.
#pragma once
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/toolkit/IViewPresenter.h"

struct IPlacementViewPresenter {
    virtual ~IPlacementViewPresenter() = default;
    virtual void ShowView(IView& view) = 0;
    virtual void CloseAndDestroyView(IView& view) = 0;  // with its animation
    virtual Routine WaitForAnimatingViews() = 0;
};

struct IPlacementViewMediator : IViewPresentation, IViewPresenter {};
