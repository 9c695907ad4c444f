// The settings screen, and the buttons that open it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/flows/flow.h"
#include "ui/views/stack/GenericView.h"

struct IViewStack;

class SettingsView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void HideUserSupport() const { userSupportButton_->SetActive(false); }
    Event<> CloseClicked;

private:
    Ref<Node> userSupportButton_;
};

enum class UserSupport : bool { Shown, Hidden };

class SettingsFlow final : public IFlow {
public:
    SettingsFlow(IViewStack& viewStack, UserSupport support)
        : viewStack_(viewStack), support_(support) {}
    Routine Run() override;

private:
    IViewStack& viewStack_;
    const UserSupport support_;
};

struct ISettingsFlowFactory {
    virtual ~ISettingsFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(UserSupport support) = 0;
};

class SettingsFlowFactory final : public ISettingsFlowFactory {
public:
    explicit SettingsFlowFactory(IViewStack& viewStack) : viewStack_(viewStack) {}
    std::shared_ptr<IFlow> Create(UserSupport support) override {
        return std::make_shared<SettingsFlow>(viewStack_, support);
    }

private:
    IViewStack& viewStack_;
};

// Put this next to a button that calls "InvokeClicked".
class SettingsButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("hideUserSupport", hideUserSupport_); }
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    bool HideUserSupport() const { return hideUserSupport_; }
    Event<> Clicked;

private:
    bool hideUserSupport_ = false;
};

class SettingsButtonController final : ComponentLifecycleHandler<SettingsButton> {
public:
    SettingsButtonController(IFlowStack& flowStack, ISettingsFlowFactory& settingsFlowFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          flowStack_(flowStack),
          settingsFlowFactory_(settingsFlowFactory) {}

private:
    void InitializeComponent(SettingsButton& button) override;
    void TeardownComponent(SettingsButton& button) override { clicked_.erase(&button); }

    IFlowStack& flowStack_;
    ISettingsFlowFactory& settingsFlowFactory_;
    std::map<const SettingsButton*, Connection> clicked_;
};
