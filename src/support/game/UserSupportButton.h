// Opens the conversation with support. For buttons on the same node or below, which call "Click".
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "support/talk/IUserSupportViewControllerFactory.h"

#include <map>

namespace support {
class UserSupportButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override {
        a("Click", [this] { Clicked.Raise(); });
    }
    Event<> Clicked;
};

class UserSupportButtonLifecycleHandler final : ComponentLifecycleHandler<UserSupportButton> {
public:
    explicit UserSupportButtonLifecycleHandler(IUserSupportViewControllerFactory& screens)
        : ComponentLifecycleHandler(InitializationTiming::Creation), screens_(screens) {}

private:
    void InitializeComponent(UserSupportButton& button) override {
        clicked_[&button] = button.Clicked.Connect(
            [this] { FiberCtrl::Pool().Run(screens_.ShowConversation(), StepOnce::Yes); });
    }
    void TeardownComponent(UserSupportButton& button) override { clicked_.erase(&button); }

    IUserSupportViewControllerFactory& screens_;
    std::map<const UserSupportButton*, Connection> clicked_;
};
}  // namespace support
