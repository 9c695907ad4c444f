#include "EmailSubscriptionFlow.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "persistence/settings/SettingsSections.h"

void RegisterEmailSubscription(Container& c) {
    AddSection<EmailSubscriptionConfig>(c, "EmailSubscription");
    AddSettings<EmailSubscriptionPersistableState>(c, "EmailSubscription", Table::Public);
    constexpr auto name = "EmailSubscriptionSystem";
    c.Add<EmailSubscriptionSystem, IUserSettings, IPlacementRunnableRegistry, IRequestFactory,
          IConfigGetter<EmailSubscriptionConfig>, IConstantsProvider, IMainProgressionModel,
          IEndOfStoryContentReader, IInternetConnectionStatus, IViewStack, PaidPresents,
          QuestionTurn>(name);
    c.Provides(name, &EmailSubscriptionSystem::model).As<IEmailSubscriptionModel>();
}

void RegisterEmailSubscriptionClasses() {
    RegisterComponent<EmailSubscriptionView>("EmailSubscriptionView");
    RegisterComponent<EmailPopup>("EmailPopup");
    RegisterComponent<EmailSubscriptionButton>("EmailSubscriptionButton");
}
