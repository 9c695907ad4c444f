#include "EditProfileButton.h"

#include "IProfileViews.h"
#include "cloud/accounts/IProfileAccess.h"
#include "cloud/profiles/UpdateProfileCommand.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/device/IInternetConnectionStatus.h"

void EditProfileButton::Members(MemberList& m) {
    m("visualPivot", visualPivot_);
    m("forTheFirstTime", onlyForFirstProfile_, "Shown only to players without a profile");
}

void EditProfileButton::Actions(ActionList& a) {
    a("HandleClick", [this] {
        if (editProfileButtonController_) editProfileButtonController_->HandleButtonClick();
    });
}

void EditProfileButton::Inject(IEditProfileButtonController& controller) {
    editProfileButtonController_ = &controller;
    OnUpdate();
}

void EditProfileButton::OnUpdate() {
    if (editProfileButtonController_)
        visualPivot_->SetActive(editProfileButtonController_->CanShowButton() !=
                                onlyForFirstProfile_);
}

bool EditProfileButtonController::CanShowButton() const {
    return profileAccess_.HasValidLocalProfile();
}

void EditProfileButtonController::HandleButtonClick() {
    if (!internetConnectionStatus_.IsConnected() && errorMessageFiber_.IsTerminated())
        return errorMessageFiber_.Start(
            ShowAndClose(sharedViewControllersFactory_.CreateBasicDialogViewController(),
                         errorMessageProvider_.GetNoInternetErrorStrings()));
    if (editFiber_.IsTerminated()) editFiber_.Start(profileViews_.ShowEditView({}));
}
