// A switch for any screen. It finds its setting by an id:
//
//   Music: {
//     LifecycleBroadcaster: {},
//     Button: { click: "InvokeClicked" },
//     ToggleButton: { dataProviderId: "music" },
//     ToggleStates: { onState: "On", offState: "Off" },
//   }
#pragma once
#include "IToggleButtonVisuals.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "ui/views/widgets/ExtensibleVisual.h"

#include <map>

struct IToggleDataProviderRegistry;

class ToggleButton : public ExtensibleVisual<IToggleButtonVisuals> {
public:
    void Members(MemberList& m) override { m("dataProviderId", dataProviderId_); }
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }

    const std::string& DataProviderId() const { return dataProviderId_; }
    void SetState(bool isOn) const {
        if (IToggleButtonVisuals* const visuals = Extension()) visuals->SetState(isOn);
    }
    Event<> Clicked;

private:
    std::string dataProviderId_;
};

class ToggleStates : public Component, public IToggleButtonVisuals {
public:
    void Members(MemberList& m) override {
        m("onState", onState_);
        m("offState", offState_);
    }
    void SetState(bool isOn) override {
        onState_->SetActive(isOn);
        offState_->SetActive(!isOn);
    }

private:
    Ref<Node> onState_, offState_;
};

// A click changes the setting. The button only changes its look when the provider reports the
// change.
class ToggleButtonHandler final : ComponentLifecycleHandler<ToggleButton> {
public:
    explicit ToggleButtonHandler(const IToggleDataProviderRegistry& registry)
        : ComponentLifecycleHandler(InitializationTiming::Creation), registry_(registry) {}

private:
    struct Connections {
        Connection clicked, changed;
    };
    void InitializeComponent(ToggleButton& button) override;
    void TeardownComponent(ToggleButton& button) override { connections_.erase(&button); }

    const IToggleDataProviderRegistry& registry_;
    std::map<const ToggleButton*, Connections> connections_;
};
