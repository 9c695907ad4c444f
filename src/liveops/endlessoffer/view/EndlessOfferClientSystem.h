// Shows the endless offer to the player: the side button, the pop-up and the view.
#pragma once
#include "EndlessOfferButton.h"

class Commands;
struct AssetSyncEvents;
struct IFlowStack;

struct EndlessOfferEntryPoints {
    IPlacementRunnableRegistry& placements;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureSideButtonsRefresher& sideButtonsRefresher;
    AssetSyncEvents& assetSyncEvents;
    IFlowStack& flowStack;
    IViewPresentation& viewPresentation;
};

class EndlessOfferClientSystem : IEndlessOfferRequirement {
public:
    EndlessOfferClientSystem(const EndlessOfferFlowServices& services,
                             const EndlessOfferFeatureHandler& handler,
                             IFeatureManager& featureManager, ThemedFeatureAssetsGenerator& themes,
                             const EndlessOfferEntryPoints& entries, Commands& commands);

private:
    bool IsSatisfied() const override { return assets_->ArePrerequisitesResolved(); }
    std::shared_ptr<IFlow> CreateFlow(IViewPresentation& viewPresentation);

    const EndlessOfferFlowServices services_;
    const ThemedFeatureNameRetriever<EndlessOfferMetaData> theme_;
    const std::unique_ptr<EndlessOfferAssets> assets_;
    const EndlessOfferPresentableQuery query_;
    EndlessOfferFeatureSideButtonFactory sideButton_;
    EndlessOfferPlacement placement_;
    std::weak_ptr<EndlessOfferFlow> latestFlow_;  // for the command "EndlessOffer.Take"
    const Connection pressed_, ended_, assetsSynced_;
};
