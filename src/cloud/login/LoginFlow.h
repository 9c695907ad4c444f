// Signs the player in or out after a click on a button.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/flows/flow.h"

#include <map>

struct IAuthenticationControllerFactory;

class LoginFlow final : public IFlow {
public:
    // Keeps just a reference, and the controller is created in Run, so the factory must still
    // exist when the flow starts.
    explicit LoginFlow(IAuthenticationControllerFactory& controllers) : controllers_(controllers) {}
    Routine Run() override;

private:
    IAuthenticationControllerFactory& controllers_;
};

// Needs a button that calls "InvokeClicked".
class LoginButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    Event<> Clicked;
};

class LoginButtonController final : ComponentLifecycleHandler<LoginButton> {
public:
    LoginButtonController(IAuthenticationControllerFactory& controllers, IFlowStack& flowStack)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          controllers_(controllers),
          flowStack_(flowStack) {}

private:
    void InitializeComponent(LoginButton& button) override;
    void TeardownComponent(LoginButton& button) override { clicked_.erase(&button); }

    IAuthenticationControllerFactory& controllers_;
    IFlowStack& flowStack_;
    // One entry for each connected button, from InitializeComponent to TeardownComponent. The
    // pointer serves as a key and is not followed. Initializing the same button again replaces its
    // connection instead of adding a second.
    std::map<const LoginButton*, Connection> clicked_;
};
