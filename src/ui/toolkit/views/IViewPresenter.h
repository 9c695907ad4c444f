// How the toolkit's own views are shown.
#pragma once
#include "IUIView.h"

#include <memory>
#include <string>
#include <typeinfo>

// What becomes of a view. It outlives the view.
struct IUIViewState {
    virtual ~IUIViewState() = default;
    virtual IUIView* View() const = 0;                  // none once it has gone
    virtual const std::any& ClosingResult() const = 0;  // empty while it is there; 0 without one
    virtual Routine WaitForClose() const = 0;
};
using SharedViewState = std::shared_ptr<IUIViewState>;

// Templates are copied. Without parameters a view gets a single empty one.
struct IViewPresenter {
    virtual ~IViewPresenter() = default;
    virtual SharedViewState ShowViewFromPrefab(const std::string& viewPrefab,
                                               ViewParameters initialParameters = {}) = 0;
    virtual SharedViewState ShowViewInstance(IUIView& view,
                                             ViewParameters initialParameters = {}) = 0;
};

struct IUIViewManager : IViewPresenter {
    Event<IUIView&> ViewWillAppear, ViewDidDisappear, ViewWillDisappear;
    Event<> OnFadedToBlack;  // nothing of the game is seen

    virtual IUIView* TopLayerView() const = 0;
    virtual bool AnyViewsAnimating() const = 0;
    // By the settings of the toolkit. These views get no parameters.
    virtual SharedViewState ShowView(const std::type_info& viewType) = 0;
    virtual SharedViewState ShowView(const std::string& viewName) = 0;
};
