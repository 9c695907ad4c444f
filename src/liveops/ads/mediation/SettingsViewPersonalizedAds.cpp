/*
 * Connects a button in the settings to the consent form; the view's own fiber runs ShowForm, so
 * the form's routine lasts no longer than the view.
 */
#include "SettingsViewPersonalizedAds.h"

#include "PersonalizedAdsFormController.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

void SettingsViewPersonalizedAds::Members(MemberList& m) {
    m("button", button_);
    m("buttonsLayout", buttonsLayout_, "The button's row, which shrinks to make room for it");
}

void SettingsViewPersonalizedAds::Actions(ActionList& a) {
    a("PersonalizedAdsClicked", [this] { PersonalizedAdsClicked(); });
}

void SettingsViewPersonalizedAds::Initialize(
    IPersonalizedAdsFormController& personalizedAdsFormController) {
    personalizedAdsFormController_ = &personalizedAdsFormController;
    // Read once, so a first answer given while the view is open doesn't bring up the button.
    const bool isThere = personalizedAdsFormController.HasShownFormBefore();
    button_->SetActive(isThere);
    // With the button, a row 500 wide takes up 450.
    const float scale = isThere ? 0.9f : 1;
    buttonsLayout_->scale = {scale, scale, scale};
}

void SettingsViewPersonalizedAds::PersonalizedAdsClicked() {
    consentFormFiber_.Start(personalizedAdsFormController_->ShowForm());
}

void SettingsViewPersonalizedAds::OnDestroyed() {
    consentFormFiber_.Terminate();
    ComponentLifecycleBroadcaster::OnDestroyed();
}
