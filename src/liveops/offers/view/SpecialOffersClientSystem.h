// Shows special offers to the player: as a pop-up on the main screen, and as side buttons.
#pragma once
#include "SpecialOfferButtons.h"
#include "SpecialOfferFlow.h"
#include "liveops/placements/IPlacementRunnable.h"

class Commands;
struct IFlowStack;

// Opens an offer whose payment arrived late, if there is one. Otherwise opens the active offer that
// was opened longest ago, but not during the cool-down.
class SpecialOffersPlacementRunnable : public IPlacementRunnableNoBreak {
public:
    using CreateFlow =
        std::function<std::shared_ptr<IFlow>(const SpecialOffer&, FlowStartedReason)>;
    SpecialOffersPlacementRunnable(SpecialOfferSelector& selector, CreateFlow createFlow)
        : selector_(selector), createFlow_(std::move(createFlow)) {}

    std::string ID() const override { return "AvailableSpecialOffers"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    SpecialOfferSelector& selector_;
    const CreateFlow createFlow_;
};

struct SpecialOfferEntryPoints {
    IPlacementRunnableRegistry& placements;
    IFeatureSideButtonsRegistry& sideButtons;
    IFeatureSideButtonsRefresher& sideButtonsRefresher;
    IFeatureEvents& features;
    AssetSyncEvents& pictureEvents;
    IFlowStack& flowStack;
};

class SpecialOffersClientSystem {
public:
    SpecialOffersClientSystem(const AvailableSpecialOffers& offers, SpecialOfferSelector& selector,
                              const SpecialOfferDisplays& displays, const SpecialOfferRules& rules,
                              const SpecialOfferEntryPoints& entries, Commands& commands);

private:
    std::shared_ptr<IFlow> CreateFlow(const SpecialOffer& offer, FlowStartedReason reason);

    const SpecialOfferDisplays displays_;
    const SpecialOfferRules rules_;
    SpecialOfferPurchaseFlow purchases_;
    SpecialOffersPlacementRunnable popUp_;
    SpecialOfferSideButtons buttons_;
    const Connection clicked_;
};
