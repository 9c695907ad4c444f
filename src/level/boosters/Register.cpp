/*
 * Two functions make the booster code available to the rest of the program. RegisterLevelBoosters
 * tells the container which classes it can build, which types they need and under which interface
 * they are handed out. RegisterLevelBoostersClasses registers the components by name and the
 * overlay data by its path. The container part forms a chain: the refill services go into the
 * refiller factory, which goes into the factory for the in-game controllers.
 */
#include "AddBoosterFlows.h"
#include "BoosterConfirmationOverlay.h"
#include "BoosterOverlayDatabase.h"
#include "BoosterPanel.h"
#include "BoosterPanelSimplePositionAnimation.h"
#include "BoosterRefiller.h"
#include "BoosterStateInfo.h"
#include "BoostersUnlockedRewarded.h"
#include "IngameBoosterController.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryManager.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/start/IBoosterModel.h"
#include "level/start/IBoostersCostProvider.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/views/stack/IViewPresentation.h"

// In each AddClass, the first type is the class to build and the types after it are what it
// depends on. Those lists have to be kept in step with what the classes take.
void RegisterLevelBoosters(Container& c) {
    c.AddClass<AddMovesFlowFactory>("AddMovesFlowFactory").As<IAddMovesFlowFactory>();
    c.AddClass<AddPreGameBoosterFlowFactory>("AddPreGameBoosterFlowFactory")
        .As<IAddPreGameBoosterFlowFactory>();
    c.AddClass<AddContinueBoostersFlowFactory>("AddContinueBoostersFlowFactory")
        .As<IAddContinueBoostersFlowFactory>();
    // This one is registered without As, so no interface leads to it here.
    c.AddClass<BoostersUnlockedRewarded, ILevelSessionEvents, IBoosterModel, IInventoryService,
               IUserSettings, IMainProgressionModel>("BoostersUnlockedRewarded");
    c.AddClass<BoosterStateInfoFactory, IBoosterModel>("BoosterStateInfoFactory")
        .As<IBoosterStateInfoFactory>();
    // Registered as itself rather than under an interface. It bundles seven dependencies, so that
    // BoosterRefillerFactory can ask for this one type.
    c.AddClass<BoosterRefillServices, IBoostersCostProvider, IInventoryService,
               IShopViewFlowFactory, IRewardFlowFactory, IVisualRewardFactory, IViewPresentation,
               ISpendItemAnimationFlowFactory>("BoosterRefillServices")
        .As<BoosterRefillServices>();
    c.AddClass<BoosterRefillerFactory, BoosterRefillServices>("BoosterRefillerFactory")
        .As<IBoosterRefillerFactory>();
    // Asks for IBoosterRefillerFactory, so it depends on the interface registered just above and
    // not on the concrete factory.
    c.AddClass<IngameBoosterControllerFactory, IBoosterModel, IBoosterRefillerFactory,
               IInventoryManager>("IngameBoosterControllerFactory")
        .As<IIngameBoosterControllerFactory>();
}

// The name is a separate string, so renaming a class in C++ doesn't change the name it's
// registered under.
void RegisterLevelBoostersClasses() {
    RegisterComponent<ActiveStateBoosterButton>("ActiveStateBoosterButton");
    RegisterComponent<BoosterButton>("BoosterButton");
    RegisterComponent<BoosterConfirmationButton>("BoosterConfirmationButton");
    RegisterComponent<BoosterConfirmationOverlay>("BoosterConfirmationOverlay");
    RegisterComponent<BoosterConfirmationOverlayContainer>("BoosterConfirmationOverlayContainer");
    RegisterComponent<BoosterOverlayFade>("BoosterOverlayFade");
    RegisterComponent<BoosterPanel>("BoosterPanel");
    RegisterComponent<BoosterPanelSimplePositionAnimation>("BoosterPanelSimplePositionAnimation");
    RegisterComponent<BoosterRefillRewardView>("BoosterRefillRewardView");
    RegisterComponent<BoosterRefillView>("BoosterRefillView");
    RegisterComponent<DeactiveStateBoosterButton>("DeactiveStateBoosterButton");
    RegisterComponent<SelectedStateBoosterButton>("SelectedStateBoosterButton");
    // Data is registered by a path that the class itself supplies, not by a class name.
    RegisterData<BoosterOverlayDatabase>(BoosterOverlayDatabase::path);
}
