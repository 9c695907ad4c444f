// Shows the views of one pop-up and counts them.
#pragma once
#include "IPlacementViewPresenter.h"

struct IPlacementViewCounter {
    virtual ~IPlacementViewCounter() = default;
    virtual int GetViewShownCount() const = 0;
    virtual void ResetViewShownCount() = 0;
    virtual void IncrementViewShownCount() = 0;
};

class PlacementViewCounter : public IPlacementViewCounter {
public:
    int GetViewShownCount() const override { return viewShownCount_; }
    void ResetViewShownCount() override { viewShownCount_ = 0; }
    void IncrementViewShownCount() override { ++viewShownCount_; }

private:
    int viewShownCount_ = 0;
};

class PlacementViewMediator : public IPlacementViewMediator {
public:
    PlacementViewMediator(IViewPresentation& viewPresentation, IPlacementViewCounter& viewCounter)
        : viewPresentation_(viewPresentation), viewCounter_(viewCounter) {}

    void ShowView(IView& view) override {
        viewCounter_.IncrementViewShownCount();
        viewPresentation_.ShowView(view);
    }
    void CloseAndDestroyView(IView& view, Animate animate) override {
        viewPresentation_.CloseAndDestroyView(view, animate);
    }
    Routine WaitForAnimatingViews() override { return viewPresentation_.WaitForAnimatingViews(); }

private:
    IViewPresentation& viewPresentation_;
    IPlacementViewCounter& viewCounter_;
};
