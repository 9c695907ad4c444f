// Events about the views on the screen.
#pragma once
#include "IView.h"
#include "foundation/events/event.h"

struct IViewStack;

struct IViewPresentationEvents {
    Event<IView&> ViewWillShow;  // the view is on the stack, but its animation hasn't started
    Event<IView&> ViewDidShow;
    Event<IView&> ViewWillHide;
    Event<IView&> ViewDidHide;  // the view is still on the stack
};

struct IViewStackEvents : IViewPresentationEvents {
    Event<IViewStack&> StackChanged;
};
