// Components for vibration.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "liveops/outreach/IHapticFeedback.h"

// Makes the device vibrate when a button is clicked: the click calls "Vibrate".
class HapticFeedbackButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("strength", strength_); }
    void Actions(ActionList& a) override {
        a("Vibrate", [this] { Vibrate(); });
    }

    void InjectDependencies(IHapticFeedback& hapticFeedback) { hapticFeedback_ = &hapticFeedback; }
    void Vibrate() {
        if (hapticFeedback_) hapticFeedback_->StartHapticFeedback(strength_);
    }

private:
    HapticFeedbackType strength_ = HapticFeedbackType::Light;
    IHapticFeedback* hapticFeedback_ = nullptr;
};

class HapticFeedbackButtonLifecycleHandler final : ComponentLifecycleHandler<HapticFeedbackButton> {
public:
    explicit HapticFeedbackButtonLifecycleHandler(IHapticFeedback& hapticFeedback)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          hapticFeedback_(hapticFeedback) {}

private:
    void InitializeComponent(HapticFeedbackButton& button) override {
        button.InjectDependencies(hapticFeedback_);
    }

    IHapticFeedback& hapticFeedback_;
};

// Hides its node if the device can't vibrate. Needs a LifecycleBroadcaster next to it.
class OnlyWhereVibrates : public Component, public IHapticFeedbackComponent {
public:
    void Inject(IHapticFeedback& hapticFeedback) override {
        if (!hapticFeedback.IsDeviceSupported()) Owner().SetActive(false);
    }
};
