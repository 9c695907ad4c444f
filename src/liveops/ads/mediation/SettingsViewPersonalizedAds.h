// The button in the settings that lets players change their answer about personalised ads. It's
// hidden until they have answered.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"

struct IPersonalizedAdsFormController;

class SettingsViewPersonalizedAds : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnDestroyed() override;

    void Initialize(IPersonalizedAdsFormController& personalizedAdsFormController);
    void PersonalizedAdsClicked();  // restarts the form if it's already open

private:
    Ref<Node> button_, buttonsLayout_;
    IPersonalizedAdsFormController* personalizedAdsFormController_ = nullptr;
    Fiber consentFormFiber_;
};

class SettingsViewPersonalizedAdsController
    : ComponentLifecycleHandler<SettingsViewPersonalizedAds> {
public:
    explicit SettingsViewPersonalizedAdsController(IPersonalizedAdsFormController& form)
        : ComponentLifecycleHandler(InitializationTiming::Creation), form_(form) {}

private:
    void InitializeComponent(SettingsViewPersonalizedAds& component) override {
        component.Initialize(form_);
    }
    IPersonalizedAdsFormController& form_;
};
