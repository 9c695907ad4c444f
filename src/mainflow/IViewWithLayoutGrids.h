// A view that lines rewards up before they fly to its counters.
#pragma once
#include "IRewardWidget.h"
#include "ui/views/stack/IView.h"

struct IViewWithLayoutGrids {
    virtual ~IViewWithLayoutGrids() = default;
    virtual Node& GetNode() = 0;  // of the whole view: what flies stands below it
    virtual Node* FindAndRemoveGridElementById(std::string_view id) = 0;  // or null
    virtual std::vector<IRewardWidget*> FindRewardWidgets() = 0;
};
