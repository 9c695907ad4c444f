#include "ProfileEditViewController.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/IProfileAccess.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "cloud/profiles/NameToShow.h"
#include "foundation/records/marks.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- texts
void ProfileEditViewStrings::Members(MemberList& m) {
    m("createProfileHeaderText", CreateProfileHeaderText, Mark::SourceText);
    m("editProfileHeaderText", EditProfileHeaderText, Mark::SourceText);
    m("loadingText", LoadingText, Mark::SourceText);
    m("errorTitle", ErrorTitle, Mark::SourceText);
    m("errorBody", ErrorBody, Mark::SourceText);
    m("errorButton", ErrorButton, Mark::SourceText);
}

const ProfileEditViewStrings& ProfileEditViewStrings::GetShipped() {
    return Templates::Current().GetData<ProfileEditViewStrings>(path);
}

DialogStrings ProfileEditViewStrings::Error() const {
    return {L::Get(ErrorTitle), L::Get(ErrorBody), L::Get(ErrorButton)};
}

// ---------------------------------------------------------------- showing
Routine ProfileEditViewController::ShowView(EnumeratorResult<SaveProfileResult> result) {
    co_yield SynchronizeAndShow(result);
    if (result.value == SaveProfileResult::Refused)
        co_yield ShowAndClose(
            services_.sharedViewControllersFactory.CreateBasicDialogViewController(),
            ProfileEditViewStrings::GetShipped().Error());
}

Routine ProfileEditViewController::SynchronizeAndShow(EnumeratorResult<SaveProfileResult> result) {
    const std::shared_ptr<ISpinnerViewController> spinner =
        services_.sharedViewControllersFactory.CreateSpinnerViewController();
    spinner->ShowView(L::Get(ProfileEditViewStrings::GetShipped().LoadingText));
    co_yield OnExit([spinner] { spinner->CloseView(); });
    co_yield services_.profileAccess.Synchronize({});

    const Ref<ProfileEditView> view = CreateView<ProfileEditView>("ProfileViews/ProfileEditView");
    Initialize(*view);
    co_yield ShowDuring(services_.viewPresentation, view, WaitAndSave(view, result));
}

Routine ProfileEditViewController::WaitAndSave(Ref<ProfileEditView> view,
                                               EnumeratorResult<SaveProfileResult> result) {
    const ViewAnswer<bool> confirms{{view->ConfirmPressed, true}, {view->ClosePressed, false}};
    co_yield WaitUntilAnswered(view, confirms);
    if (!view || !confirms.ValueOr(false)) co_return;
    Avatar avatar = avatarSelection_.GetSelectedAvatar();
    avatar.Features = services_.profileAccess.GetLocalProfile().Avatar.Features;  // keeps the frame
    co_yield updateProfile_.Execute(view->GetTypedName(), avatar, result);
}

// ---------------------------------------------------------------- initial values
void ProfileEditViewController::Initialize(ProfileEditView& view) {
    const ProfileEditViewStrings& strings = ProfileEditViewStrings::GetShipped();
    const bool isEdit = services_.profileAccess.HasValidLocalProfile();
    view.SetAsEditOrCreate(isEdit);
    view.SetTitleLabel(
        L::Get(isEdit ? strings.EditProfileHeaderText : strings.CreateProfileHeaderText));
    if (isEdit)
        view.SetProfileNameInput(NameToEdit(services_.profileAccess.GetLocalProfile().Name));
    else
        view.SuggestProfileName(NameToEdit(SuggestedName()));
    AddAvatars(view);
}

std::string ProfileEditViewController::SuggestedName() const {
    constexpr auto fallbackProfileName = "Wrenna";
    const auto user = services_.account.GetExternalUser();
    return user && !user->FirstName.empty() ? user->FirstName : fallbackProfileName;
}

void ProfileEditViewController::AddAvatars(ProfileEditView& view) {
    const auto avatars = services_.profileAvatars.GetAllAvatarSprites();
    if (avatars.empty()) return view.ShowMissingAvatars();
    view.ShowGrid();
    if (const auto user = services_.account.GetExternalUser())
        avatarSelection_.AddTile(view, {.Id = user->Id, .Type = user->AccountType});
    for (const AvatarSprite* const avatar : avatars)
        avatarSelection_.AddTile(view, {.Id = avatar->id, .Type = "game"});
    if (services_.profileAccess.HasValidLocalProfile())
        avatarSelection_.SelectCurrent(services_.profileAccess.GetLocalProfile().Avatar);
    else
        avatarSelection_.SelectFirst();
}
