#include "GameItemVisualsSystem.h"
#include "InventoryCollectTarget.h"
#include "InventoryWidget.h"
#include "LifeWidget.h"
#include "VisualInventory.h"
#include "VisualItems.h"
#include "boot/di/Container.h"
#include "economy/lives/ILivesManager.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterItemVisuals(Container& c) {
    constexpr auto visuals = "GameItemsVisualsSystemComposer";
    c.Add<GameItemVisualsSystem, IInventoryService>(visuals);
    c.Gives(visuals, &GameItemVisualsSystem::visualsFactory)
        .As<IGameItemVisualsFactory, IGameItemVisualsFactoryRegistry>();
    c.Gives(visuals, &GameItemVisualsSystem::icons).As<IIconCollection>();
    c.AddClass<GameItemWidgetHandler, IGameItemVisualsFactory>("GameItemWidgetHandler");
    c.AddClass<InventoryWidgetHandler, IInventoryService>("InventoryWidgetHandler");
    c.AddClass<LifeWidgetHandler, IInventoryService, ILivesManager>("LifeWidgetHandler");

    c.AddClass<VisualInventory>("VisualInventory").As<IVisualInventory>();
    c.AddClass<VisualItemsWidgets>("VisualItemsWidgets")
        .As<IVisualItemWidgetRegister, IVisualItemWidgetLocator>();
    c.AddClass<VisualItemWidgetLifecycleHandler, IVisualItemWidgetRegister>(
        "VisualItemWidgetLifecycleHandler");
    c.AddClass<VisualItemsAnimationFactory>("VisualItemsAnimationFactory")
        .As<VisualItemsAnimationFactory>();
}

void RegisterItemVisualsClasses() {
    RegisterComponent<GameItemWidget>("GameItemWidget");
    RegisterComponent<InventoryCollectTarget>("InventoryCollectTarget");
    RegisterComponent<InventoryWidget>("InventoryWidget");
    RegisterComponent<LifeWidget>("LifeWidget");
    RegisterComponent<LifeWidgetTransactionTarget>("LifeWidgetTransactionTarget");
    RegisterData<IconCollection>(GameItemVisualsSystem::livesIconsPath);
}
