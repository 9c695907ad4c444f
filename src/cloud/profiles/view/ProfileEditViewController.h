// Shows the view in which the player chooses a name and a face. Create a new controller for each
// view.
#pragma once
#include "AvatarSelectionController.h"
#include "cloud/profiles/IErrorMessageProvider.h"
#include "cloud/profiles/UpdateProfileCommand.h"

struct IAccount;
struct IProfileAvatars;
struct IViewPresentation;

struct ProfileEditViewStrings {
    static constexpr auto path = "ProfileViews/ProfileEditViewStrings";
    static const ProfileEditViewStrings& GetShipped();

    std::string CreateProfileHeaderText = "Create Profile", EditProfileHeaderText = "Edit Profile";
    std::string LoadingText = "Please Wait";
    std::string ErrorTitle, ErrorBody, ErrorButton;

    void Members(MemberList& m);
    DialogStrings Error() const;  // translated
};

struct ProfileViewServices {
    IViewPresentation& viewPresentation;
    IAccount& account;
    IProfileAccess& profileAccess;
    const IProfileAvatars& profileAvatars;
    IUserImagesUpdater& userImagesUpdater;
    ISharedViewControllersFactory& sharedViewControllersFactory;
    const IErrorMessageProvider& errorMessageProvider;
};

class ProfileEditViewController {
public:
    explicit ProfileEditViewController(const ProfileViewServices& services) : services_(services) {}

    // Always closes the view at the end. If the service has refused the profile, the player is
    // told.
    Routine ShowView(EnumeratorResult<SaveProfileResult> result);

private:
    Routine SynchronizeAndShow(EnumeratorResult<SaveProfileResult> result);
    void Initialize(ProfileEditView& view);
    void AddAvatars(ProfileEditView& view);
    std::string SuggestedName() const;
    Routine WaitAndSave(Ref<ProfileEditView> view, EnumeratorResult<SaveProfileResult> result);

    const ProfileViewServices& services_;
    AvatarSelectionController avatarSelection_{services_.userImagesUpdater};
    UpdateProfileCommand updateProfile_{services_.profileAccess, services_.errorMessageProvider,
                                        services_.sharedViewControllersFactory};
};
