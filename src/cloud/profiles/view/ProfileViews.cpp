#include "ProfileViews.h"

#include "cloud/accounts/IProfileAccess.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"

Routine ProfileViews::ShowEditView(EnumeratorResult<bool> wasSaved) {
    ProfileEditViewController controller(services_);
    const EnumeratorResult<SaveProfileResult> saved;
    co_yield controller.ShowView(saved);
    wasSaved.value = saved.value == SaveProfileResult::Yes;
}

Routine ProfileCreationTutorialRunner::Run() {
    const EnumeratorResult<Profile> profile;
    co_yield services_.profileAccess.EnsureProfileExists(profile);
    if (services_.profileAccess.HasValidLocalProfile()) co_return;
    ProfileEditViewController controller(services_);
    const EnumeratorResult<SaveProfileResult> saved;
    co_yield controller.ShowView(saved);
    if (saved.value == SaveProfileResult::No)  // after a refusal, the player was told already
        co_yield ShowAndClose(
            services_.sharedViewControllersFactory.CreateBasicDialogViewController(),
            ProfileEditViewStrings::GetShipped().Error());
}
