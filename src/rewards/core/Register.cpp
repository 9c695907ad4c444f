#include "FloatAwayRewardFlow.h"
#include "Presents.h"
#include "RewardCommands.h"
#include "RewardIcon.h"
#include "RewardIconGallery.h"
#include "RewardIcons.h"
#include "RewardPackageContentWidget.h"
#include "RewardPackageSample.h"
#include "RewardsSystemComposer.h"
#include "boot/di/Container.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterRewardIcons(Container& c) {
    constexpr auto icons = "RewardIconsSystem";
    c.Add<RewardIconsSystem>(icons);
    c.Provides(icons, &RewardIconsSystem::iconFactory)
        .As<IRewardIconFactory, IRewardIconFactoryRegistry>();
    c.Provides(icons, &RewardIconsSystem::amountTexts).As<IRewardIconAmountTextProviderRegistry>();
    c.AddClass<RewardIconGalleryHandler, IGameItemInfoProviderRegistry, IRewardIconFactory>(
        "RewardIconGallery");
}

void RegisterRewards(Container& c) {
    constexpr auto rewards = "RewardsSystemComposer";
    c.Add<RewardsSystemComposer, IViewStack, IViewPresentation, IGameItemAmountGetter,
          ITransactionEffectRunnerFactory, IRewardIconFactory>(rewards);
    c.Provides(rewards, &RewardsSystemComposer::visualRewardItemConverterRegistry)
        .As<IVisualRewardItemConverterRegistry>();
    c.Provides(rewards, &RewardsSystemComposer::visualRewardFactory).As<IVisualRewardFactory>();
    c.Provides(rewards, &RewardsSystemComposer::rewardPackageIconFactory)
        .As<IRewardPackageIconFactory, IRewardPackageIconProviderRegistry>();
    c.Provides(rewards, &RewardsSystemComposer::rewardWidgetControllerFactory)
        .As<IRewardWidgetControllerFactory>();
    c.Provides(rewards, &RewardsSystemComposer::rewardFlowEvents);
    c.Provides(rewards, &RewardsSystemComposer::rewardFlowFactory).As<IRewardFlowFactory>();
    c.AddClass<RewardPackageWidgetController, IRewardPackageIconFactory>(
        "RewardPackageWidgetController");
    c.AddClass<RewardPackageContentWidgetHandler, IRewardIconFactory>(
        "RewardPackageContentWidgetHandler");

    c.AddClass<RewardsPresentsSystem, IRewardPackageIconProviderRegistry, IRewardIconFactory>(
        "RewardsPresentsSystem");
    c.AddClass<PresentSounds, IManagedSoundEffectPlayer>("PresentSounds");
}

void RegisterRewardCommands(Container& c) {
    c.AddClass<RewardConsoleCheats, Commands, IGameItemsDistributor, IFlowStack,
               IVisualRewardFactory, IRewardFlowFactory>("RewardCheatsSystemBuilder");
    c.AddClass<GiveRewardsCommand, Commands, IGivableItems, IGameItemsDistributor, IFlowStack,
               IViewStack, IVisualRewardFactory, IRewardFlowFactory, IRewardFlowEvents>(
        "GiveRewardsCommand");
}

void RegisterRewardIconClasses() {
    RegisterComponent<FloatAwayEffect>("FloatAwayEffect");
    RegisterComponent<PresentVisuals>("PresentVisuals");
    RegisterComponent<RewardIcon>("RewardIcon");
    RegisterComponent<RewardIconGallery>("RewardIconGallery");
    RegisterComponent<RewardPackageContentWidget>("RewardPackageContentWidget");
    RegisterComponent<RewardPackageContentWidgetPopup>("RewardPackageContentWidgetPopup");
    RegisterComponent<RewardPackageSample>("RewardPackageSample");
    RegisterComponent<RewardPackageWidget>("RewardPackageWidget");
    RegisterComponent<RewardRows>("RewardRows");
    RegisterComponent<RewardView>("RewardView");
    RegisterComponent<RewardWidget>("RewardWidget");
    RegisterComponent<SingleItemVisuals>("SingleItemVisuals");
    Kinds<RewardPackage>::Add<PresentsRewardPackage>("PresentsRewardPackage");
    RegisterData<RewardIconDatabase>(RewardIconDatabase::path);
}
