#pragma once
#include "EditProfileButton.h"
#include "ProfileViews.h"

class ProfileViewsSystem {
public:
    ProfileViewsSystem(IViewPresentation& viewPresentation, IAccount& account,
                       IProfileAccess& profileAccess, const IProfileAvatars& profileAvatars,
                       IUserImagesUpdater& userImagesUpdater,
                       ISharedViewControllersFactory& sharedViewControllersFactory,
                       const IErrorMessageProvider& errorMessageProvider,
                       const IInternetConnectionStatus& internetConnectionStatus)
        : services_{viewPresentation,    account,           profileAccess,
                    profileAvatars,      userImagesUpdater, sharedViewControllersFactory,
                    errorMessageProvider},
          editProfileButtonController_(profileAccess, profileViews, internetConnectionStatus,
                                       sharedViewControllersFactory, errorMessageProvider) {}

private:
    const ProfileViewServices services_;

public:
    ProfileViews profileViews{services_};
    ProfileCreationTutorialRunner profileCreation{services_};

private:
    EditProfileButtonController editProfileButtonController_;
};
