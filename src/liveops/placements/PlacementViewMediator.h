// The objects through which pop-ups show their views: with and without the older toolkit.
#pragma once
#include "IPlacementViewPresenter.h"

#include <vector>

struct IPlacementViewCounter;

// The views of one run of a pop-up.
class PlacementViews {
public:
    PlacementViews(IViewPresentation& viewPresentation, IPlacementViewCounter& viewCounter)
        : viewPresentation_(viewPresentation), viewCounter_(viewCounter) {}

    void Count();
    SharedViewState Track(SharedViewState state);  // for views of the older toolkit
    void Show(IView& view);
    void Close(IView& view, Animate animate);
    void CloseRemainingViews();
    Routine WaitForAnimatingViews() { return viewPresentation_.WaitForAnimatingViews(); }

private:
    IViewPresentation& viewPresentation_;
    IPlacementViewCounter& viewCounter_;
    std::vector<Ref<IView>> shownViews_;
};

class PlacementViewPresenter : public IPlacementViewPresenter {
public:
    PlacementViewPresenter(IViewPresentation& viewPresentation, IPlacementViewCounter& viewCounter)
        : views(viewPresentation, viewCounter) {}

    void ShowView(IView& view) override { views.Show(view); }
    void CloseAndDestroyView(IView& view, Animate animate) override { views.Close(view, animate); }
    Routine WaitForAnimatingViews() override { return views.WaitForAnimatingViews(); }

    PlacementViews views;
};

class PlacementViewMediator : public IPlacementViewMediator {
public:
    PlacementViewMediator(IUIViewManager& uiViewManager, IPlacementViewCounter& viewCounter,
                          IViewPresentation& viewPresentation)
        : views(viewPresentation, viewCounter), uiViewManager_(uiViewManager) {}

    SharedViewState ShowViewFromPrefab(const std::string& viewPrefab,
                                       ViewParameters parameters = {}) override {
        return views.Track(uiViewManager_.ShowViewFromPrefab(viewPrefab, std::move(parameters)));
    }
    SharedViewState ShowViewInstance(IUIView& view, ViewParameters parameters = {}) override {
        return views.Track(uiViewManager_.ShowViewInstance(view, std::move(parameters)));
    }
    void ShowView(IView& view) override { views.Show(view); }
    void CloseAndDestroyView(IView& view, Animate animate) override { views.Close(view, animate); }
    Routine WaitForAnimatingViews() override { return views.WaitForAnimatingViews(); }

    PlacementViews views;

private:
    IUIViewManager& uiViewManager_;
};
