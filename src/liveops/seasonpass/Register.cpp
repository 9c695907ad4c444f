#include "SeasonPassAttachments.h"
#include "SeasonPassCommands.h"
#include "SeasonPassRules.h"
#include "SeasonPassSystemComposer.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "foundation/records/kinds.h"

static void RegisterSeasonPassServices(Container& c) {
    c.AddClass<SeasonPassEconomy, IGameItemConsumerRegistry, IGameItemInfoProviderRegistry,
               IGameItemAmountGetterRegistry, IGameItemsDistributor, IShop,
               IPurchasePriceFormatter>("SeasonPassEconomy")
        .As<SeasonPassEconomy>();
    c.AddClass<SeasonPassLivesServices, IMaxLivesRegistry, IConfigGetter<LivesConfig>,
               ILivesFiller>("SeasonPassLivesServices")
        .As<SeasonPassLivesServices>();
    c.AddClass<SeasonPassRewardViewServices, IVisualRewardFactory, IRewardFlowFactory>(
         "SeasonPassRewardViewServices")
        .As<SeasonPassRewardViewServices>();
}

void RegisterSeasonPass(Container& c) {
    AddSection<SeasonPassConfig>(c, "SeasonPass2");
    AddSection<SeasonPassClientConfig>(c, "SeasonPass2Client");
    RegisterSeasonPassServices(c);
    c.AddClass<SeasonPassSystemComposer, IFeatureManager, IConfigGetter<SeasonPassConfig>,
               IMainLevels, IApplicationLifeCycleEvents, SeasonPassEconomy, IAnalytics>(
         "SeasonPassSystemComposer")
        .As<SeasonPassSystemComposer>();
    c.AddClass<SeasonPassLock, FeatureLocks, IConfigGetter<SeasonPassConfig>, IMainLevels>(
        "SeasonPassLock");
    c.AddClass<SeasonPassRules, SeasonPassSystemComposer, IConfigGetter<SeasonPassClientConfig>,
               SeasonPassLivesServices, IGameItemsDistributor, ILevelSessionEvents,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter,
               SeasonPassRewardViewServices, IFeatureEvents>("SeasonPassRules")
        .As<SeasonPassRules>();
    c.AddClass<SeasonPassSupportedAttachments>("SeasonPassSupportedAttachments")
        .As<ISeasonPassSupportedAttachments>();
    c.AddClass<SeasonPassSupportedAttachmentConsumer, IGameItemConsumerRegistry>(
         "SeasonPassSupportedAttachmentConsumer")
        .As<ISeasonPassSupportedAttachmentConsumer>();
    c.AddClass<SeasonPassCommands, Commands, SeasonPassSystemComposer, SeasonPassRules>(
        "SeasonPassCommands");
}

void RegisterSeasonPassClasses() {
    Kinds<SeasonPassStagesSetups>::Add<SeasonPassClientStagesSetups>(
        "SeasonPassClientStagesSetups");
    Kinds<SeasonPassPurchaseSetups>::Add<SeasonPassClientPurchaseSetups>(
        "SeasonPassClientPurchaseSetups");
    AddSeasonPassEvents(EventClasses::All());
}
