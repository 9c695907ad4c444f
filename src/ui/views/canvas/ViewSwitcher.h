// Keeps one view at a time on a stack, and destroys those that it replaces.
#pragma once
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

struct IViewStack;

class ViewSwitcher {
public:
    explicit ViewSwitcher(IViewStack& viewStack) : viewStack_(viewStack) {}
    Routine Switch(Ref<IView> view);  // none only takes the present one away

private:
    IViewStack& viewStack_;
    Ref<IView> currentView_;
};
