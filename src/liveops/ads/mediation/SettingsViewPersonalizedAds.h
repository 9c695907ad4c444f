// The button in the settings with which players change what they have answered about ads. It is
// there once they have answered.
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
    void PersonalizedAdsClicked();  // a form that stands begins anew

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
