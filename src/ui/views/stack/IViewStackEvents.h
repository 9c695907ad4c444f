// What happens to the views on the screen.
#pragma once
#include "IView.h"
#include "foundation/events/event.h"

struct IViewStack;

struct IViewPresentationEvents {
    Event<IView&> ViewWillShow;  // it is on the stack, and about to animate
    Event<IView&> ViewDidShow;
    Event<IView&> ViewWillHide;
    Event<IView&> ViewDidHide;  // it is still on the stack
};

struct IViewStackEvents : IViewPresentationEvents {
    Event<IViewStack&> StackChanged;
};
