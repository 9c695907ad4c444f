#include "UpdateProfileCommand.h"

#include "IErrorMessageProvider.h"
#include "cloud/accounts/IProfileAccess.h"
#include "foundation/text/strings.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/languages/L.h"

Routine ShowAndClose(std::shared_ptr<IBasicDialogViewController> dialog, DialogStrings strings) {
    dialog->ShowView(strings.Title, strings.Message, strings.Button, "");
    co_yield dialog->WaitForResultAndClose({});
}

Routine UpdateProfileCommand::Execute(std::string profileName, Avatar avatar,
                                      EnumeratorResult<SaveProfileResult> result) {
    result.value = SaveProfileResult::No;
    if (const bool hasName = !Trim(profileName).empty(); !hasName || avatar.Id.empty()) {
        co_yield ShowAndClose(sharedViewControllers_.CreateBasicDialogViewController(),
                              hasName ? errorMessages_.GetMissingAvatarErrorStrings()
                                      : errorMessages_.GetMissingNameErrorStrings());
        co_return;
    }
    const std::shared_ptr<ISpinnerViewController> spinner =
        sharedViewControllers_.CreateSpinnerViewController();
    spinner->ShowView(L::Get("Please wait"));
    co_yield OnExit([spinner] { spinner->CloseView(); });
    const EnumeratorResult<bool> wasSet;
    co_yield profileAccess_.SetProfileInformation(profileName, avatar, wasSet);
    result.value = wasSet ? SaveProfileResult::Yes : SaveProfileResult::Refused;
}
