#include "Dialogues.h"
#include "engine/node/component_classes.h"

void RegisterSupportDialogueClasses() {
    RegisterComponent<support::AlertView>("AlertView");
    RegisterComponent<support::AvailableMessagesPopupView>("AvailableMessagesPopupView");
    RegisterComponent<support::ClaimView>("ClaimView");
    RegisterComponent<support::ClaimEngagementRewardsView>("ClaimEngagementRewardsView");
    RegisterComponent<support::UserInformationInputView>("UserInformationInputView");
    RegisterComponent<support::UrlsView>("UrlsView");
}
