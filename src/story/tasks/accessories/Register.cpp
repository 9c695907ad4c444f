/*
 * Tells the container how to build the classes for accessory tasks, from finding the tasks to
 * showing and running them. The types listed after a class are what it depends on, in the order of
 * its constructor's parameters or its members, so a change there needs the same change here.
 * Classes with an As call can be requested through the interface named in it.
 */
#include "AccessoryTaskButtons.h"
#include "boot/di/Container.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/accessories/AccessoryVisualizer.h"
#include "story/customizables/accessories/IEpisodeAccessoriesFactory.h"
#include "story/customization/room/CustomizableButtonPools.h"
#include "story/customization/view/CustomizableIcon.h"

// The buttons next to people whose accessories the player can change.
struct AccessoryCustomizableButtons {
    // The pool is declared below, but members are initialised before the constructor's body runs,
    // so it is complete when it is registered.
    explicit AccessoryCustomizableButtons(ICustomizableButtonPoolRegistry& registry) {
        registry.Register(pool);
    }
    SpecificCustomizableTasksButtonPool<AccessoryVisualizer> pool{
        "AccessoryTasks/AccessoryCustomizableButton"};
};

void RegisterAccessoryTasks(Container& c) {
    c.AddClass<AccessoryTaskRetriever, ICustomizationModel, IAvailableCustomizationItemModel,
               IAccessoryDatabase, IEpisodeAccessoriesFactory, IEpisodeModel>(
         "AccessoryTaskRetriever")
        .As<IAccessoryTaskRetriever>();
    c.AddClass<NewAccessoryTaskCollection>("NewAccessoryTaskCollection")
        .As<INewAccessoryTaskCollection>();
    // It has no interface, since its work is done by the event connections that its constructor
    // makes.
    c.AddClass<NewAccessoryTaskCollectionController, INewAccessoryTaskCollection,
               IAccessoryTaskRetriever, ICustomizationItemsModel, IAccessoryDatabase,
               IChooseCustomizationFlowEvents, IEpisodeAccessoriesFactory, IEpisodeModel>(
        "NewAccessoryTaskCollectionController");

    // Despite its prefix this is a concrete class, so it is registered as itself. The flow raises
    // Ended on it.
    c.AddClass<IAccessoryTaskFlowEvents>("AccessoryTaskFlowEvents").As<IAccessoryTaskFlowEvents>();
    c.AddClass<AccessoryTaskFlowServices, IChooseCustomizationFlowFactory, IEpisodeModel,
               ICustomizablesRegistry, IAccessoryTaskFlowEvents>("AccessoryTaskFlowServices");
    c.AddClass<AccessoryTaskFlowFactory, AccessoryTaskFlowServices>("AccessoryTaskFlowFactory")
        .As<IAccessoryTaskFlowFactory>();
    c.AddClass<AccessoryTaskFactory, IAccessoryTaskRetriever, IFlowStack, IAccessoryTaskFlowFactory,
               IViewFocusAnimatorController, IChooseTaskButtonFactoryRegistry>(
        "AccessoryTaskFactory");
    // Asks for the interface of the collection that the controller above adds new tasks to.
    c.AddClass<AccessoryTaskCardFactory, INewAccessoryTaskCollection, ITaskCardFactoryRegistry>(
        "AccessoryTaskCardFactory");
    c.AddClass<AffordableAccessoryTaskProvider, IAccessoryTaskRetriever, IAccessoryTaskFlowEvents,
               ICustomizationItemsModel, IChooseCustomizationFlowEvents, IUserSettings,
               IAffordableTaskCountWidgetProviderFactory>("AffordableAccessoryTaskProvider");
    // Creating this object is what registers the button pool.
    c.AddClass<AccessoryCustomizableButtons, ICustomizableButtonPoolRegistry>(
        "AccessoryCustomizableButtons");
}
