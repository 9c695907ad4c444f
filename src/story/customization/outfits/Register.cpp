#include "OutfitsBuyConfirmationFlow.h"
#include "OutfitsCustomizationModel.h"
#include "OutfitsRewards.h"
#include "UIScaleChildren.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "persistence/settings/SettingsSections.h"

void RegisterOutfits(Container& c) {
    AddSettings<OutfitsCustomizationPersistableState>(c, "outfits", Table::Private);
    AddSection<OutfitsPriceConfig>(c, "OutfitsPriceConfig");
    c.AddClass<OutfitsCustomizationModel, IUserSettings, IInventoryService,
               IConfigGetter<OutfitsPriceConfig>>("CustomizationOutfitsSystem")
        .As<IOutfitsCustomizationModel>();
    c.AddClass<OutfitsBuyServices, OutfitsCustomizationModel, IViewStack, IShopViewFlowFactory,
               ISpendItemAnimationFlowFactory>("OutfitsBuyServices");
    c.AddClass<OutfitsBuyConfirmationFlowFactory, OutfitsBuyServices>(
         "OutfitsBuyConfirmationFlowFactory")
        .As<IOutfitsBuyConfirmationFlowFactory>();
    c.AddClass<OutfitsCustomizationGameItemConsumer, OutfitsCustomizationModel,
               IGameItemConsumerRegistry, IGameItemAmountGetterRegistry,
               IGameItemInfoProviderRegistry>("OutfitsCustomizationGameItemConsumer");
    c.AddClass<OutfitsRewardIconFactory, OutfitsCustomizationModel, IRewardIconFactoryRegistry>(
        "OutfitsRewardIconFactory");
    c.AddClass<OutfitsGameItemVisualsFactory, OutfitsCustomizationModel,
               IGameItemVisualsFactoryRegistry>("OutfitsGameItemVisualsFactory");
}

void RegisterOutfitClasses() {
    RegisterComponent<OutfitsBuyConfirmationView>("OutfitsBuyConfirmationView");
    RegisterComponent<UIScaleChildren>("UIScaleChildren");
    RegisterData<OutfitsDatabase>(OutfitsDatabase::path);
}
