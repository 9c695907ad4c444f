// Shows one view at a time on a stack, and destroys the one that it replaces.
#pragma once
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

struct IViewStack;

class ViewSwitcher {
public:
    explicit ViewSwitcher(IViewStack& viewStack) : viewStack_(viewStack) {}
    Routine Switch(Ref<IView> view);  // null only removes the current view

private:
    IViewStack& viewStack_;
    Ref<IView> currentView_;
};
