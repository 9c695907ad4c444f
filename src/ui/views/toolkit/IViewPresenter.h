// How the toolkit's own views are shown.
#pragma once
#include "IUIView.h"

#include <string>

// Both give the view that has been shown, or none.
struct IViewPresenter {
    virtual ~IViewPresenter() = default;
    virtual IUIView* ShowViewFromPrefab(const std::string& viewPrefab) = 0;
    virtual IUIView* ShowViewInstance(IUIView& view) = 0;
};

struct IUIViewManager : IViewPresenter {};
