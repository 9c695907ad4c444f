/*
 * Wires the item visuals into the container and makes their components known by name. Services and
 * lifecycle handlers are added with the interfaces they need, and are offered to others under the
 * interfaces given to As or through fields of a system. The component classes are registered apart
 * from the container.
 */
#include "GameItemVisualsSystem.h"
#include "InventoryCollectTarget.h"
#include "InventoryTransactions.h"
#include "InventoryWidget.h"
#include "LifeWidget.h"
#include "SpendItemAnimationFlow.h"
#include "TransactionEffectRunner.h"
#include "VisualInventory.h"
#include "VisualItems.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryManager.h"
#include "economy/lives/ILivesManager.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "ui/views/stack/IViewStack.h"

// The interfaces after the class are its constructor's parameters, in the same order.
// LifeWidgetHandler, for example, takes the inventory and then the lives manager.
void RegisterItemVisuals(Container& c) {
    constexpr auto visuals = "GameItemsVisualsSystemComposer";
    c.Add<GameItemVisualsSystem, IInventoryService>(visuals);
    // Offers a field of the system that was added under the same name, so both calls have to use
    // the same constant.
    c.Provides(visuals, &GameItemVisualsSystem::visualsFactory)
        .As<IGameItemVisualsFactory, IGameItemVisualsFactoryRegistry>();
    c.AddClass<GameItemWidgetHandler, IGameItemVisualsFactory>("GameItemWidgetHandler");
    c.AddClass<InventoryWidgetHandler, IInventoryService>("InventoryWidgetHandler");
    c.AddClass<LifeWidgetHandler, IInventoryService, ILivesManager>("LifeWidgetHandler");

    c.AddClass<VisualInventory>("VisualInventory").As<IVisualInventory>();
    using TransactionFactory = VisualInventoryTransactionFactory<IInventoryService>;
    c.AddClass<TransactionFactory, IInventoryService, IVisualInventory>(
         "VisualInventoryTransactionFactory")
        .As<IInventoryTransactionFactory>();
    // One class plays both roles: widgets enter through the register, and animations look them up
    // through the locator. Both have to reach the same list.
    c.AddClass<VisualItemsWidgets>("VisualItemsWidgets")
        .As<IVisualItemWidgetRegister, IVisualItemWidgetLocator>();
    c.AddClass<VisualItemWidgetLifecycleHandler, IVisualItemWidgetRegister>(
        "VisualItemWidgetLifecycleHandler");
    c.AddClass<VisualItemsAnimationFactory>("VisualItemsAnimationFactory")
        .As<VisualItemsAnimationFactory>();
}

void RegisterItemFlights(Container& c) {
    c.AddClass<TransactionEffectRunnerFactory, ISceneObjectAnimationPlayerFactory>(
         "TransactionEffectsSystemBuilder")
        .As<ITransactionEffectRunnerFactory>();
    constexpr auto spending = "SpendItemAnimationFlowSystem";
    c.Add<SpendItemAnimationFlowSystem, IInventoryManager, IViewStack, ISpendItemAnimationAssets>(
        spending);
    // These two fields are the way to the system for others: the first creates flows, the second
    // tells when they start and end.
    c.Provides(spending, &SpendItemAnimationFlowSystem::spendItemAnimationFlowFactory);
    c.Provides(spending, &SpendItemAnimationFlowSystem::spendItemAnimationFlowEvents);
}

void RegisterItemVisualsClasses() {
    RegisterComponent<GameItemWidget>("GameItemWidget");
    RegisterComponent<InventoryCollectTarget>("InventoryCollectTarget");
    RegisterComponent<InventoryWidget>("InventoryWidget");
    RegisterComponent<LifeWidget>("LifeWidget");
    RegisterComponent<LifeWidgetTransactionTarget>("LifeWidgetTransactionTarget");
    RegisterData<IconCollection>(GameItemVisualsSystem::livesIconsPath);
}
