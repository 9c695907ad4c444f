#include "MysteryBoxCommands.h"
#include "MysteryBoxRewardIcons.h"
#include "MysteryBoxSystem.h"
#include "MysteryBoxVisuals.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"
#include "foundation/console/commands.h"

void RegisterMysteryBoxes(Container& c) {
    AddSection<MysteryBoxesConfig>(c, "MysteryBoxes");
    c.AddClass<GameItemLotteryRegistryFactory, ITextureDatabaseIdProvider, IFabricDatabase,
               IAccessoryDatabase, IMakeupDatabase, IHairColourDatabase, ICustomizationItemsModel>(
        "GameItemLotteryRegistryFactory");
    c.AddClass<MysteryBoxServices, IGameItemConsumerRegistry, IGameItemInfoProviderRegistry,
               IVisualRewardItemConverterRegistry, IGameItemsDistributor, IAnalytics>(
        "MysteryBoxServices");
    constexpr auto name = "MysteryBoxSystem";
    c.Add<MysteryBoxSystem, MysteryBoxServices, GameItemLotteryRegistryFactory,
          IConfigGetter<MysteryBoxesConfig>>(name);
    c.Provides(name, &MysteryBoxSystem::mysteryBoxResolver).As<IMysteryBoxResolver>();
    c.Provides(name, &MysteryBoxSystem::mysteryBoxEntriesGetter).As<IMysteryBoxEntriesGetter>();
    c.AddClass<MysteryBoxVisuals, IGameItemVisualsFactoryRegistry>("MysteryBoxVisuals");
    c.AddClass<MysteryBoxRewardIconsSystem, IRewardIconFactoryRegistry, IMysteryBoxEntriesGetter,
               ICustomizationItemCollection>("MysteryBoxRewardIconsSystem");
    c.AddClass<MysteryBoxCommands, Commands, IMysteryBoxResolver,
               IConfigGetter<MysteryBoxesConfig>>("MysteryBoxCommands");
}

void RegisterMysteryBoxClasses() { RegisterData<IconCollection>(MysteryBoxVisuals::iconsPath); }
