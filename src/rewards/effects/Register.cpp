/*
 * Makes the reward effects known to the program: services and console commands go into the
 * container, component classes and data are registered under fixed names and paths. The commands
 * ask for ILayoutGridRewardFlowsFactory, which RegisterRewardEffects provides, so a container with
 * the commands needs both functions.
 */
#include "GameItemTransactionEffect.h"
#include "LandingSound.h"
#include "RewardEffectParts.h"
#include "RewardGridCommands.h"
#include "RewardMoveEffects.h"
#include "RewardsFromGridToWidgetsFlow.h"
#include "SpendItemAnimationAssets.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "story/media/IManagedSoundEffectPlayer.h"

void RegisterRewardEffects(Container& c) {
    // One name ties the system to its two parts below, so the three calls must use the same one.
    constexpr auto grids = "LayoutGridRewardFlowsSystemBuilder";
    c.Add<LayoutGridRewardFlowsSystem, IVisualReminders, IUnlimitedItemsService,
          IGameItemAmountGetter>(grids);
    // The factory and the registry are members of one system object and are handed out under their
    // interfaces.
    c.Provides(grids, &LayoutGridRewardFlowsSystem::layoutGridRewardFlowsFactory)
        .As<ILayoutGridRewardFlowsFactory>();
    c.Provides(grids, &LayoutGridRewardFlowsSystem::amountToSpawnModifierRegistry)
        .As<IAmountToSpawnModifierRegistry>();

    c.AddClass<GameItemTransactionEffects, ISceneObjectAnimationLogicRegistry>(
        "GameItemTransactionEffects");
    c.AddClass<SpendItemAnimationAssets>("SpendItemAnimationAssets")
        .As<ISpendItemAnimationAssets>();
    // Has no interface to be asked for: as a lifecycle handler it reacts to the creation of
    // LandingSound components.
    c.AddClass<LandingSoundHandler, IManagedSoundEffectPlayer>("LandingSoundHandler");
}

void RegisterRewardGridCommands(Container& c) {
    // The types after the class match its constructor's parameters in number and order; a changed
    // constructor needs a change here too.
    c.AddClass<RewardGridCommand, Commands, IViewStack, IGivableItems, IGameItemsDistributor,
               IGameItemAmountGetter, IRewardIconFactory, IVisualReminders,
               ILayoutGridRewardFlowsFactory>("RewardGridCommand");
    c.AddClass<SpendCommand, Commands, IViewStack, IInventoryManager,
               ISpendItemAnimationFlowFactory>("SpendCommand");
}

void RegisterRewardEffectClasses() {
    RegisterComponent<GameItemCollectionMoveEffect>("GameItemCollectionMoveEffect");
    RegisterComponent<GameItemTransactionEffect>("GameItemTransactionEffect");
    RegisterComponent<IconCollectionMoveEffect>("IconCollectionMoveEffect");
    RegisterComponent<IconCollectionMoveEffectWithFade>("IconCollectionMoveEffectWithFade");
    RegisterComponent<InventoryItemMoveEffect>("InventoryItemMoveEffect");
    RegisterComponent<LandingSound>("LandingSound");
    RegisterComponent<PivotScaler>("PivotScaler");
    RegisterComponent<RewardEffectTransformInfo>("RewardEffectTransformInfo");
    RegisterComponent<RewardGridView>("RewardGridView");
    RegisterComponent<RewardTransactionTarget>("RewardTransactionTarget");
    RegisterComponent<RotatingEocTokenMoveEffect>("RotatingEocTokenMoveEffect");
    RegisterComponent<RotatingInventoryItemMoveEffect>("RotatingInventoryItemMoveEffect");
    RegisterComponent<ScaleAndParticlesImpactEffect>("ScaleAndParticlesImpactEffect");

    // The same database type is registered for two paths, so flights from grids and payments can
    // have different effects.
    RegisterData<RewardEffectsDatabase>(LayoutGridRewardFlowsFactory::effectsPath);
    RegisterData<RewardEffectsDatabase>(SpendItemAnimationAssets::path);
    RegisterData<RewardTransactionEffectDatabase>(RewardTransactionEffectDatabase::path);
}
