// The views on the screen, the last one on top.
#pragma once
#include "IView.h"

#include <vector>

struct IViewStack {
    virtual ~IViewStack() = default;
    virtual std::vector<Ref<IView>> ViewsFromTop() const = 0;
};
