// Shows views of the toolkit, the older kind of screen, and keeps their results.
#pragma once
#include "IUIView.h"

#include <memory>
#include <string>
#include <typeinfo>

// The state and the result of a view. It outlives the view.
struct IUIViewState {
    virtual ~IUIViewState() = default;
    virtual IUIView* View() const = 0;  // null after the view has closed
    // Empty while the view is open. The int 0 if it closed without a result.
    virtual const std::any& ClosingResult() const = 0;
    virtual Routine WaitForClose() const = 0;
};
using SharedViewState = std::shared_ptr<IUIViewState>;

// ShowViewFromPrefab shows a copy of a template. Without initialParameters, the view gets a single
// empty parameter.
struct IViewPresenter {
    virtual ~IViewPresenter() = default;
    virtual SharedViewState ShowViewFromPrefab(const std::string& viewPrefab,
                                               ViewParameters initialParameters = {}) = 0;
    virtual SharedViewState ShowViewInstance(IUIView& view,
                                             ViewParameters initialParameters = {}) = 0;
};

struct IUIViewManager : IViewPresenter {
    Event<IUIView&> ViewWillAppear, ViewDidDisappear, ViewWillDisappear;
    Event<> OnFadedToBlack;  // the fill covers the whole screen

    virtual IUIView* TopLayerView() const = 0;
    virtual bool AnyViewsAnimating() const = 0;
    // Finds the view in the toolkit's settings. These views get no parameters.
    virtual SharedViewState ShowView(const std::type_info& viewType) = 0;
    virtual SharedViewState ShowView(const std::string& viewName) = 0;
};
