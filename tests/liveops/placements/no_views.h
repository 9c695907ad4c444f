// For pop-ups that don't show their views by way of their placement.
#pragma once
#include "liveops/placements/IPlacementViewPresenter.h"

struct NoViews : IPlacementViewMediator {
    SharedViewState ShowViewFromPrefab(const std::string&, ViewParameters) override { return {}; }
    SharedViewState ShowViewInstance(IUIView&, ViewParameters) override { return {}; }
    void ShowView(IView&) override {}
    void CloseAndDestroyView(IView&, Animate) override {}
    Routine WaitForAnimatingViews() override { return {}; }
};
