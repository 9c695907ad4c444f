// Everything that players see of a season.
#pragma once
#include "SeasonPassAssets.h"
#include "SeasonPassCards.h"
#include "SeasonPassSelling.h"
#include "SeasonPassSideButton.h"
#include "SeasonPassVisuals.h"

struct IDeepLinkHandlersRegistry;
struct IRewardIconAmountTextProviderRegistry;

struct SeasonPassScreenServices {
    IViewPresentation& viewPresentation;
    IFlowStack& flowStack;
    const ILivesManager& lives;
    const IProducts& products;
    IRewardFlowFactory& rewardFlowFactory;
    IVisualRewardFactory& visualRewardFactory;
    IRewardIconFactory& rewardIconFactory;
};

struct SeasonPassEntryServices {
    IPlacementRunnableRegistry& placements;
    IDeepLinkHandlersRegistry& deepLinks;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureSideButtonsRefresher& sideButtonsRefresher;
    IFeatureSideButtonAnimatorRegistry& sideButtonAnimators;
    AssetSyncEvents& assetSyncEvents;
    IGameItemVisualsFactoryRegistry& visuals;
    IRewardIconAmountTextProviderRegistry& amountTexts;
};

class SeasonPassClientSystemComposer {
public:
    SeasonPassClientSystemComposer(SeasonPassSystemComposer& season, SeasonPassRules& rules,
                                   SeasonPassAssetLoader& assets,
                                   const IConfigGetter<SeasonPassClientConfig>& config,
                                   const SeasonPassScreenServices& screens,
                                   const SeasonPassEntryServices& entries);

private:
    const SeasonPassViewServices views_;

public:
    SeasonPassInfoViewController infoViewController{views_};
    SeasonPassCardServices cards;

private:
    SeasonPassShowPurchasesButtonController showPurchases_;
    const SeasonPassFlowServices flows_{views_, infoViewController, showPurchases_};
    SeasonPassEndFlow end_{views_};
    SeasonPassIntroViewPlacement intro_{flows_};
    SeasonPassDeepLinkPlacement deepLink_{flows_, intro_};
    SeasonPassReminderPlacement reminder_;
    SeasonPassFeatureSideButtonFactory sideButton_;
    SeasonPassGameItemVisualFactory visuals_;
    const SeasonPassAmountTextProvider amountText_;
    const Connection assetsSynced_;
};
