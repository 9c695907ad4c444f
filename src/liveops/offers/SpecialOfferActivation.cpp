/*
 * Moves offers between inactive and active and reports each change to analytics. OfferActivation
 * does this for single offers and for expired ones. SpecialOfferUpdates decides when: its
 * connections lead to Update, which clears away the old before the selector picks a new offer. A
 * further connection notes that the calendar has arrived, which the cleanup of purchases waits
 * for.
 */
#include "SpecialOfferActivation.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/flows/full_screen.h"

// ---------------------------------------------------------------- one offer
// Reports the offer even if the feature manager refuses to activate it.
void OfferActivation::EnsureOfferIsActivated(const SpecialOffer& offer) const {
    if (offer.IsActivated()) return;
    offer.Activate();
    reporter_.LogSpecialOfferActivated(offer);
}

void OfferActivation::DeactivateExpiredOffers() const {
    // This list has the runs of other feature types too, so the type is checked before the offers'
    // handler is asked.
    for (const ActivatedFeature& instance : featureManager_.GetAllActivatedFeaturesUnfiltered())
        if (instance->GetFeatureData().Type == handler_.FeatureType() &&
            featureManager_.ShouldDeactivateFeature(handler_, *instance)) {
            // Reported first, while the offer's data can still be found under its id.
            reporter_.LogSpecialOfferDeactivated(instance->Id(), DeactivationReason::Expiration);
            featureManager_.DeactivateFeature(handler_, *instance);
        }
}

void OfferActivation::DeactivateOffer(const std::string& featureInstanceId,
                                      DeactivationReason reason) const {
    const ActivatedFeature instance =
        featureManager_.GetActivatedFeature(handler_, featureInstanceId);
    // An offer that has already ended is neither reported nor ended again, so a second call does
    // no harm.
    if (!instance) return;
    reporter_.LogSpecialOfferDeactivated(featureInstanceId, reason);
    featureManager_.DeactivateFeature(handler_, *instance);
}

// ---------------------------------------------------------------- all offers
static Routine UpdateWhileCovered(SpecialOfferUpdates* updates) {
    // Does its work at once and then finishes, so the screen change isn't held up. The pointer is
    // a parameter because a coroutine keeps its parameters, but not the captures of a lambda.
    updates->Update();
    co_return;
}

// The header declares connections_ last, so the members used by these callbacks are set up before
// the first connection is made and destroyed after the last one is gone.
SpecialOfferUpdates::SpecialOfferUpdates(IFeatureManager& featureManager,
                                         const SpecialOffersHandler& handler,
                                         const OfferActivation& activation,
                                         SpecialOfferSelector& selector,
                                         IFullScreenManager& fullScreenManager,
                                         IApplicationLifeCycleEvents& lifeCycle)
    : featureManager_(featureManager),
      handler_(handler),
      activation_(activation),
      selector_(selector),
      connections_{
          fullScreenManager.MidChange.Register(
              [this](const ChangeInfo&) { return UpdateWhileCovered(this); }),
          lifeCycle.ApplicationWillEnterForeground.Connect([this] { Update(); }),
          lifeCycle.BootCompleted.Connect([this] { Update(); }),
          featureManager.OnFeatureListUpdated.Connect([this] { calendarIsKnown_ = true; }),
      } {}

void SpecialOfferUpdates::Update() {
    // Ending comes first, so that an expired offer isn't active any more when purchases are
    // checked and the next offer is chosen.
    activation_.DeactivateExpiredOffers();
    RemovePurchasesOfEndedOffers();
    if (const auto offer =
            selector_.GetOffer({.SelectorOption = SpecialOfferSelectorOptions::ActivatableOffer}))
        activation_.EnsureOfferIsActivated(*offer);
}

// The player has the goods of these purchases, but no offer is left that could show them.
void SpecialOfferUpdates::RemovePurchasesOfEndedOffers() {
    // Before the calendar arrives, GetFeature could miss an offer that still exists, and its
    // purchase would be removed too early.
    if (!calendarIsKnown_) return;
    auto& pending = featureManager_.GetFeatureTypeCustomData(handler_).PendingPurchases;
    // An offer that has left the calendar but is still active isn't gone, and neither is one that
    // is in the calendar but not active.
    const auto isGone = [this](const std::string& id) {
        return !featureManager_.GetActivatedFeature(handler_, id) &&
               !featureManager_.GetFeature(handler_, id);
    };
    // Saves only if something was removed, because this runs at each screen change.
    if (std::erase_if(pending, isGone)) featureManager_.Save();
}
