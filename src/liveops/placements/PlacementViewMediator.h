// What a pop-up shows its views through, in both forms.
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
    void Show(IView& view);
    void Close(IView& view, Animate animate);
    void CloseWhatIsLeft();
    Routine WaitForAnimatingViews() { return viewPresentation_.WaitForAnimatingViews(); }

private:
    IViewPresentation& viewPresentation_;
    IPlacementViewCounter& viewCounter_;
    std::vector<Ref<IView>> shown_;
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

    IUIView* ShowViewFromPrefab(const std::string& viewPrefab) override {
        views.Count();
        return uiViewManager_.ShowViewFromPrefab(viewPrefab);
    }
    IUIView* ShowViewInstance(IUIView& view) override {
        views.Count();
        return uiViewManager_.ShowViewInstance(view);
    }
    void ShowView(IView& view) override { views.Show(view); }
    void CloseAndDestroyView(IView& view, Animate animate) override { views.Close(view, animate); }
    Routine WaitForAnimatingViews() override { return views.WaitForAnimatingViews(); }

    PlacementViews views;

private:
    IUIViewManager& uiViewManager_;
};
