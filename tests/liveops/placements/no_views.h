// For pop-ups that don't use the IPlacementViewMediator that Run gets.
#pragma once
#include "liveops/placements/IPlacementViewPresenter.h"

struct NoViews : IPlacementViewMediator {
    SharedViewState ShowViewFromPrefab(const std::string&, ViewParameters) override { return {}; }
    SharedViewState ShowViewInstance(IUIView&, ViewParameters) override { return {}; }
    void ShowView(IView&) override {}
    void CloseAndDestroyView(IView&, Animate) override {}
    Routine WaitForAnimatingViews() override { return {}; }
};
