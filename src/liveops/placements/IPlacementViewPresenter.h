// Through these a pop-up of a placement shows its views. Each view counts towards the limits. What
// still stands when the pop-up is ended from outside is closed.
#pragma once
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/views/stack/IViewPresentation.h"

struct IPlacementViewPresenter : IViewPresentation {
    using IViewPresentation::CloseAndDestroyView;
    void CloseAndDestroyView(IView& view) { CloseAndDestroyView(view, Animate::Yes); }
};

struct IPlacementViewMediator : IViewPresentation, IViewPresenter {};
