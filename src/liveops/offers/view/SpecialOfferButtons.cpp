/*
 * Gives the active offers to a fixed set of places for side buttons and keeps the buttons current.
 * When features or pictures change, AssignOffers distributes the offers and asks for a refresh;
 * each place then answers whether it can be shown, creates its button and tells if a button is
 * outdated. A click travels from the button through its place to SpecialOfferSideButtons, which
 * raises it with the offer. The end of an offer takes the same path but leads to a refresh.
 */
#include "SpecialOfferButtons.h"

#include "cloud/themes/AssetSyncEvents.h"
#include "engine/assets/asset_loader.h"

#include <algorithm>

// ---------------------------------------------------------------- the button
void LumoraSpecialOfferButton::Members(MemberList& m) {
    m("bg", bg_);
    m("timer", timer_);
}

void LumoraSpecialOfferButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] { Clicked.Raise(); });
}

void LumoraSpecialOfferButton::SetTexture(std::shared_ptr<const Texture> texture) const {
    bg_->texture = std::move(texture);
    bg_->colour = {};
}

void LumoraSpecialOfferButton::Show(const SpecialOffer& offer) {
    offer_ = offer;
    SetTexture(offer.LoadButtonTexture());
    SetTimeLeft(offer.GetTimeLeft());
}

// Removes the button as soon as its offer is over, without waiting for the next screen.
void LumoraSpecialOfferButton::OnUpdate() {
    if (!offer_) return;
    SetTimeLeft(offer_->GetTimeLeft());
    // Raised again on every update until the button is gone, so listeners have to cope with
    // repeats. At 0 seconds CanBeShown is false too, so the refresh finds nothing to show in this
    // place.
    if (offer_->GetSecondsLeft() < 1) Ended.Raise();
}

// ---------------------------------------------------------------- a place for a button
bool SpecialOfferSideButtonFactory::CanBeShown() const {
    return offer && offer->GetSecondsLeft() > 0 && offer->IsValid();
}

// Needs an offer in this place, so CanBeShown has to be true before the call.
FeatureSideButtonInstance* SpecialOfferSideButtonFactory::CreateInstance(Node& parent) {
    auto& button = Assets::Create<LumoraSpecialOfferButton>(LumoraSpecialOfferButton::path, parent);
    button.Show(*offer);
    clicked_ = button.Clicked.Connect([this] {
        // Asks again at the click, because the offer may have ended or become invalid since the
        // button was created.
        if (CanBeShown()) Clicked.Raise(*offer);
    });
    ended_ = button.Ended.Connect([this] { Ended.Raise(); });
    return &button;
}

// The cast isn't checked, so only instances from CreateInstance may be passed. Only the ids are
// compared: a button stays current while its place keeps the same offer.
bool SpecialOfferSideButtonFactory::IsOutdated(const FeatureSideButtonInstance& instance) const {
    return !offer || static_cast<const LumoraSpecialOfferButton&>(instance).FeatureInstanceId() !=
                         offer->FeatureInstanceId();
}

// ---------------------------------------------------------------- which offer has which place
SpecialOfferSideButtons::SpecialOfferSideButtons(const AvailableSpecialOffers& offers,
                                                 IFeatureEvents& features,
                                                 AssetSyncEvents& pictures,
                                                 IFeatureSideButtonsRegistry& registry,
                                                 IFeatureSideButtonsRefresher& refresher)
    : offers_(offers), refresher_(refresher) {
    for (SpecialOfferSideButtonFactory& place : factories_) {
        registry.Register(place);
        connections_.push_back(
            place.Clicked.Connect([this](const SpecialOffer& offer) { Clicked.Raise(offer); }));
        connections_.push_back(
            place.Ended.Connect([this] { refresher_.RefreshActiveContainers(); }));
    }
    for (Event<>* const event :
         {&features.OnFeatureListUpdated, &features.OnFeaturesSynced, &pictures.AssetsSynced})
        connections_.push_back(event->Connect([this] { AssignOffers(); }));
    for (Event<ActivatedFeatureInstanceData&>* const event :
         {&features.OnFeatureActivated, &features.OnFeatureDeactivated})
        connections_.push_back(event->Connect([this](const auto&) { AssignOffers(); }));
    AssignOffers();  // for offers that are active already: the calendar may take a while
}

// Places keep their offers where possible, so that buttons don't jump. If three places hold A, B
// and nothing, and B, C and D are active, the first pass empties A's place and the second puts C
// there and D in the third. Offers that find no free place get no button for now.
void SpecialOfferSideButtons::AssignOffers() {
    std::vector<SpecialOffer> waiting = offers_.GetAllOffers();
    std::erase_if(waiting, [](const SpecialOffer& offer) { return !offer.IsActivated(); });
    for (SpecialOfferSideButtonFactory& place : factories_) {
        const auto keeps = std::ranges::find_if(waiting, [&](const SpecialOffer& offer) {
            return place.offer && offer.FeatureInstanceId() == place.offer->FeatureInstanceId();
        });
        // An offer that keeps its place leaves the waiting list; otherwise the second pass would
        // give it another place as well.
        if (keeps != waiting.end())
            waiting.erase(keeps);
        else
            place.offer.reset();
    }
    for (SpecialOfferSideButtonFactory& place : factories_)
        if (!place.offer && !waiting.empty()) {
            place.offer = waiting.front();
            waiting.erase(waiting.begin());
        }
    // Refreshes even if no offer has moved, because CanBeShown also depends on the time left and
    // on validity.
    refresher_.RefreshActiveContainers();
}
