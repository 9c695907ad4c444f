// Begins new offers and ends expired ones at three moments: when the game has started, when the
// player comes back to it, and while the screen changes.
#pragma once
#include "SpecialOfferAnalytics.h"
#include "SpecialOfferSelection.h"

struct IApplicationLifeCycleEvents;
struct IFullScreenManager;

class OfferActivation {
public:
    OfferActivation(IFeatureManager& featureManager, const SpecialOffersHandler& handler,
                    const SpecialOfferAnalyticsReporter& reporter)
        : featureManager_(featureManager), handler_(handler), reporter_(reporter) {}

    void EnsureOfferIsActivated(const SpecialOffer& offer) const;
    void DeactivateExpiredOffers() const;
    void DeactivateOffer(const std::string& featureInstanceId, DeactivationReason reason) const;

private:
    IFeatureManager& featureManager_;
    const SpecialOffersHandler& handler_;
    const SpecialOfferAnalyticsReporter& reporter_;
};

class SpecialOfferUpdates {
public:
    SpecialOfferUpdates(IFeatureManager& featureManager, const SpecialOffersHandler& handler,
                        const OfferActivation& activation, SpecialOfferSelector& selector,
                        IFullScreenManager& fullScreenManager,
                        IApplicationLifeCycleEvents& lifeCycle);

    void Update();  // ends all expired offers, then begins at most one

private:
    void RemovePurchasesOfEndedOffers();

    IFeatureManager& featureManager_;
    const SpecialOffersHandler& handler_;
    const OfferActivation& activation_;
    SpecialOfferSelector& selector_;
    bool calendarIsKnown_ = false;
    const Connection connections_[4];
};
