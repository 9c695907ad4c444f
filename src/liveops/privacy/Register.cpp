#include "AgeInfo.h"
#include "AgeInfoViews.h"
#include "AppTracking.h"
#include "PlayerConsents.h"
#include "UserConsentFlow.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"

void RegisterPrivacyQuestions(Container& c) {
    constexpr auto consents = "PlayerConsentSystemBuilder";
    c.Add<PlayerConsentSystem>(consents);
    c.Provides(consents, &PlayerConsentSystem::playerConsentRegistry).As<IPlayerConsentRegistry>();
    c.Provides(consents, &PlayerConsentSystem::playerConsentsPresenter)
        .As<IPlayerConsentsPresenter>();
    c.AddClass<PlayerConsentClientSystem, IPlayerConsentsPresenter, ISystemContentLoader>(
        "PlayerConsentClientSystem");

    AddSection<AgeInfoConfig>(c, "AgeInfoConfig");
    constexpr auto client = "AgeInfoClientSystem", age = "AgeInfoManagerSystemBuilder";
    c.Add<AgeInfoClientSystem, IViewStack, IConfigGetter<AgeInfoConfig>>(client);
    c.Provides(client, &AgeInfoClientSystem::ageInfoFlowFactory).As<IAgeInfoFlowFactory>();
    c.Provides(client, &AgeInfoClientSystem::ageInfoProvider).As<AgeInfoManager::IDataProvider>();
    c.Add<AgeInfoManagerSystem, IAnalytics, AgeInfoManager::IDataProvider, IPlayerConsentRegistry,
          IAgeInfoFlowFactory, ISystemInfo, IApplicationLifeCycleEvents>(age);
    c.Provides(age, &AgeInfoManagerSystem::ageInfoManager).As<IAgeInfoManager>();
    c.AddClass<ConsentCommands, Commands, AgeInfoManager, ISystemInfo>("ConsentCommands");

    c.AddClass<ComponentInjector<AgeInfo::UserConsentView, const AgeInfoManager,
                                 AgeInfoManager::IDataProvider>,
               AgeInfoManager, AgeInfoManager::IDataProvider>("AgeInfoViewsInjector");

    AddSection<AppTrackingConfig>(c, "AppTracking");
    constexpr auto tracking = "AppTrackingSystemBuilder";
    c.AddClass<NoAppTrackingAuthorization>("NoAppTrackingAuthorization")
        .As<IAppTrackingAuthorization>();
    c.Add<AppTrackingSystem, IAnalytics, ISystemInfo, IConfigGetter<AppTrackingConfig>,
          IPlayerConsentRegistry, IAppTrackingAuthorization>(tracking);
    c.Provides(tracking, &AppTrackingSystem::trackingStatus).As<ITrackingStatus>();
}

void RegisterPrivacyQuestionsClasses() {
    RegisterComponent<UserConsentView>("UserConsentView");
    RegisterComponent<AgeInfo::UserConsentView>("AgeInfoConsentView");
    RegisterComponent<AgeInfo::AgeInfoView>("AgeInfoView");
    RegisterComponent<AgeInfoIncrementButton>("AgeInfoIncrementButton");
    AddAgeInfoEvents(EventClasses::All());
    AddAppTrackingEvents(EventClasses::All());
}
