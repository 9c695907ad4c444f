#include "SeasonPassCards.h"
#include "SeasonPassClientSystemComposer.h"
#include "SeasonPassTrack.h"
#include "SeasonPassWidgets.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"

template <class Widget, class... Services>
static void AddSeasonWidget(Container& c, std::string_view name) {
    c.AddClass<ComponentInjector<Widget, Services...>, Services...>(name);
}

static void RegisterSeasonPassWidgets(Container& c) {
    AddSeasonWidget<SeasonPassMainView, SeasonPassAssetLoader>(
        c, "SeasonPassMainViewLifecycleHandler");
    AddSeasonWidget<SeasonPassRewardCard, SeasonPassCardServices>(
        c, "SeasonPassRewardCardLifecycleHandler");
    AddSeasonWidget<SeasonPassCardTooltip, SeasonPassCardServices>(
        c, "SeasonPassCardTooltipLifecycleController");
    AddSeasonWidget<SeasonPassVaultWidget, SeasonPassSystemComposer, SeasonPassRules>(
        c, "SeasonPassVaultWidgetLifecycleHandler");
    AddSeasonWidget<SeasonPassProgressWidget, SeasonPassSystemComposer, SeasonPassRules>(
        c, "SeasonPassProgressWidgetLifecycleHandler");
    AddSeasonWidget<SeasonPassTimer, SeasonPassSystemComposer>(c,
                                                               "SeasonPassTimerLifecycleHandler");
    AddSeasonWidget<SeasonPassInfoViewButton, SeasonPassInfoViewController>(
        c, "SeasonPassInfoViewLifecycleHandler");
}

void RegisterSeasonPassViews(Container& c) {
    c.AddClass<SeasonPassAssetLoader, ThemedFeatureAssetsGenerator, FeatureAssetsServices,
               IFeatureManager, SeasonPassSystemComposer>("SeasonPassAssetLoader")
        .As<SeasonPassAssetLoader>();
    c.AddClass<SeasonPassScreenServices, IViewPresentation, IFlowStack, ILivesManager, IProducts,
               IRewardFlowFactory, IVisualRewardFactory, IRewardIconFactory>(
         "SeasonPassScreenServices")
        .As<SeasonPassScreenServices>();
    c.AddClass<SeasonPassEntryServices, IPlacementRunnableRegistry, IDeepLinkHandlersRegistry,
               IFeatureSideButtonsRegistry, IFeatureSideButtonsRefresher,
               IFeatureSideButtonAnimatorRegistry, AssetSyncEvents, IGameItemVisualsFactoryRegistry,
               IRewardIconAmountTextProviderRegistry>("SeasonPassEntryServices")
        .As<SeasonPassEntryServices>();
    constexpr auto composer = "SeasonPassClientSystemComposer";
    using Composer = SeasonPassClientSystemComposer;
    c.Add<Composer, SeasonPassSystemComposer, SeasonPassRules, SeasonPassAssetLoader,
          IConfigGetter<SeasonPassClientConfig>, SeasonPassScreenServices, SeasonPassEntryServices>(
        composer);
    c.Provides(composer, &Composer::infoViewController);
    c.Provides(composer, &Composer::cards);
    RegisterSeasonPassWidgets(c);
}

void RegisterSeasonPassViewClasses() {
    RegisterComponent<LockSkeldaIcon>("LockSkeldaIcon");
    RegisterComponent<SeasonPassBuyButton>("SeasonPassBuyButton");
    RegisterComponent<SeasonPassCardTooltip>("SeasonPassCardTooltip");
    RegisterComponent<SeasonPassEndView>("SeasonPassEndView");
    RegisterComponent<SeasonPassFeatureButton>("SeasonPassFeatureButton");
    RegisterComponent<SeasonPassInfoView>("SeasonPassInfoView");
    RegisterComponent<SeasonPassInfoViewButton>("SeasonPassInfoViewButton");
    RegisterComponent<SeasonPassIntroView>("SeasonPassIntroView");
    RegisterComponent<SeasonPassMainView>("SeasonPassMainView");
    RegisterComponent<SeasonPassProgressWidget>("SeasonPassProgressWidget");
    RegisterComponent<SeasonPassPurchasedView>("SeasonPassPurchasedView");
    RegisterComponent<SeasonPassPurchaseView>("SeasonPassPurchaseView");
    RegisterComponent<SeasonPassReminderView>("SeasonPassReminderView");
    RegisterComponent<SeasonPassRewardCard>("SeasonPassRewardCard");
    RegisterComponent<SeasonPassShowPurchasesButton>("SeasonPassShowPurchasesButton");
    RegisterComponent<SeasonPassStage>("SeasonPassStage");
    RegisterComponent<SeasonPassStageProgress>("SeasonPassStageProgress");
    RegisterComponent<SeasonPassTimer>("SeasonPassTimer");
    RegisterComponent<SeasonPassVaultPivots>("SeasonPassVaultPivots");
    RegisterComponent<SeasonPassVaultWidget>("SeasonPassVaultWidget");
}
