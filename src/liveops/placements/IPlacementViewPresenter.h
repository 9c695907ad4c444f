// Pop-ups show their views through these. Each view counts towards the limits. If a pop-up is
// terminated, its open views are closed.
#pragma once
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/views/stack/IViewPresentation.h"

struct IPlacementViewPresenter : IViewPresentation {
    using IViewPresentation::CloseAndDestroyView;
    void CloseAndDestroyView(IView& view) { CloseAndDestroyView(view, Animate::Yes); }
};

struct IPlacementViewMediator : IViewPresentation, IViewPresenter {};
