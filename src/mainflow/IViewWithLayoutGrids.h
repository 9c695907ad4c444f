// A view that lines rewards up before they fly to its counters.
#pragma once
#include "IRewardWidget.h"
#include "ui/views/stack/IView.h"

struct IViewWithLayoutGrids {
    virtual ~IViewWithLayoutGrids() = default;
    virtual Node& GetNode() = 0;  // the view's root; flying icons become its children
    virtual Node* FindAndRemoveGridElementById(std::string_view id) = 0;  // or null
    virtual std::vector<IRewardWidget*> FindRewardWidgets() = 0;
};
