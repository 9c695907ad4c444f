/*
 * Gathers the offers from the feature manager, drops the invalid ones and picks at most one for a
 * request. SpecialOfferSelector::GetOffer starts from the valid offers at the wanted location and
 * then tries three choices in turn: one with a pending purchase, one that can be activated and one
 * that is already active. The start of the cool-down lies in the custom data of the feature type
 * and is shared by all offers. Choosing an offer neither activates it nor starts the cool-down.
 */
#include "SpecialOfferSelection.h"

#include "SpecialOfferPrerequisites.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "level/next/IMainLevels.h"

#include <algorithm>

static constexpr LogCategory specialOffersLog{"SpecialOffers"};

// ---------------------------------------------------------------- cool-down
// A clock that was ahead mustn't make the cool-down longer.
std::int64_t SpecialOffersGlobalCoolDown::GetCoolDownTimeStamp() {
    // This is a reference to the stored value, so the assignment below changes the stored data
    // too. With 1000 stored and a server time of 900, it becomes 900.
    std::int64_t& begun =
        featureManager_.GetFeatureTypeCustomData(handler_).GlobalCooldownTimestamp;
    return begun = std::min(begun, featureManager_.ServerTime());
}

bool SpecialOffersGlobalCoolDown::IsCoolingDown() {
    // The last second still counts. A cool-down of 60 that began at 1000 lasts through 1060 and is
    // over at 1061.
    return featureManager_.ServerTime() <= GetCoolDownTimeStamp() + config_.Get()->GlobalCooldown;
}

void SpecialOffersGlobalCoolDown::Reset() { SetCoolDownTimeStamp(featureManager_.ServerTime()); }

// Saves at once. A time in the future is accepted here, but the next read lowers it to the
// server's time.
void SpecialOffersGlobalCoolDown::SetCoolDownTimeStamp(std::int64_t timeStamp) {
    featureManager_.GetFeatureTypeCustomData(handler_).GlobalCooldownTimestamp = timeStamp;
    featureManager_.Save();
}

// ---------------------------------------------------------------- available offers
std::vector<SpecialOffer> AvailableSpecialOffers::GetAllOffers() const {
    std::vector<SpecialOffer> all;
    for (const ActivatedFeature& active :
         services_.featureManager.GetActivatedFeatures(services_.handler))
        all.emplace_back(services_, active->Id());
    // An active offer may also be listed as available, so its id is checked first to keep it from
    // appearing twice. Active offers that are no longer available stay in the list.
    for (const FeatureData& available :
         services_.featureManager.GetAvailableFeatures(services_.handler))
        if (!Contains(all, available.Id, &SpecialOffer::FeatureInstanceId))
            all.emplace_back(services_, available.Id);
    return all;
}

std::vector<SpecialOffer> AvailableSpecialOffers::GetValidOffers() {
    std::vector<SpecialOffer> valid = GetAllOffers();
    std::erase_if(valid, [this](const SpecialOffer& offer) {
        if (offer.IsValid()) return false;
        LogProblem(offer);
        return true;
    });
    return valid;
}

// Logs what is wrong with an offer, whenever that changes. Waiting for pictures isn't an error.
void AvailableSpecialOffers::LogProblem(const SpecialOffer& invalid) {
    const std::string& id = invalid.FeatureInstanceId();
    const std::string info = invalid.GetValidationInfo();
    // Stores the new text and compares it with the one before. An offer that is checked again and
    // again with "No rewards" is therefore logged once, and again when the text changes.
    if (std::exchange(loggedProblems_[id], info) == info) return;
    if (SpecialOfferPrerequisitesValidator::AreOnlyPrerequisitesMissing(info))
        Log::Info(specialOffersLog, "Offer={0} is waiting. Info = {1}", id, info);
    else
        Log::Error(specialOffersLog, "Offer={0} is not valid. Info = {1}", id, info);
}

// ---------------------------------------------------------------- choosing one
static bool Asks(const SpecialOfferDTO& wanted, SpecialOfferSelectorOptions option) {
    // Tests a single flag. A SelectorOption of 5, for example, asks for a pending purchase (1) and
    // an active offer (4), but not for one to activate (2).
    return (wanted.SelectorOption & option) != SpecialOfferSelectorOptions::None;
}

// An offer that is paid for, but whose goods the player hasn't seen yet, comes before all others.
std::optional<SpecialOffer> SpecialOfferSelector::GetOffer(const SpecialOfferDTO& wanted) {
    using enum SpecialOfferSelectorOptions;
    Offers offers = offers_.GetValidOffers();
    // The location applies to all three choices, so a pending purchase at another location isn't
    // returned either.
    std::erase_if(
        offers, [&](const SpecialOffer& offer) { return offer.GetLocation() != wanted.Location; });
    if (Asks(wanted, OfferWithDeferredPurchase))
        for (const SpecialOffer& offer : offers)
            if (offer.PendingPurchaseExists()) return offer;
    if (Asks(wanted, ActivatableOffer))
        if (const auto found = GetActivatableOffer(offers, wanted)) return found;
    if (!Asks(wanted, ActivatedOffer)) return {};
    const auto found = GetActivatedOffer(offers, wanted);
    // The cool-down holds back only this last choice. The two above have already returned by now.
    return found && !wanted.IgnoreCooldown && coolDown_.IsCoolingDown() ? std::nullopt : found;
}

std::optional<SpecialOffer> SpecialOfferSelector::GetActivatableOffer(
    Offers offers, const SpecialOfferDTO& wanted) const {
    // Sorts its own copy of the list. The sort is stable, so offers of equal priority keep their
    // order: with priorities 1, 5 and 5, the first 5 is tried first.
    std::ranges::stable_sort(offers, std::greater(), &SpecialOffer::GetPriority);
    // The tests stop at the first that fails, which spares most calls of CanActivatePersonalised,
    // as that builds the whole list of offers again. If no id is wanted, the offer's id is
    // compared with itself and passes.
    for (const SpecialOffer& offer : offers)
        if (!offer.IsActivated() && offer.CanActivate() && CanActivatePersonalised(offer) &&
            HasReachedLevel(offer) &&
            wanted.FeatureInstanceId.value_or(offer.FeatureInstanceId()) ==
                offer.FeatureInstanceId())
            return offer;
    return {};
}

// Only one personal offer can be active at a time.
bool SpecialOfferSelector::CanActivatePersonalised(const SpecialOffer& offer) const {
    // Looks at all offers and not just the valid ones, so an active personal offer blocks others
    // even while it's invalid.
    return !offer.IsPersonalised() ||
           std::ranges::none_of(offers_.GetAllOffers(), [](const SpecialOffer& other) {
               return other.IsPersonalised() && other.IsActivated();
           });
}

bool SpecialOfferSelector::HasReachedLevel(const SpecialOffer& offer) const {
    const int level = offer.GetLevelRequired();
    // The index counts from 0, so 1 is added to get a level: an offer for level 20 needs index 19.
    return mainLevels_.GetFarthestUnlockedLevelIndex() + 1 >=
           (level < 1 ? config_.Get()->MinimumLevel : level);
}

// Prefers the offer that was opened longest ago.
std::optional<SpecialOffer> SpecialOfferSelector::GetActivatedOffer(
    const Offers& offers, const SpecialOfferDTO& wanted) const {
    std::optional<SpecialOffer> found;
    for (const SpecialOffer& offer : offers) {
        if (!offer.IsActivated()) continue;
        // A wanted id decides alone, and the times of opening don't matter then. Without one, the
        // whole list is searched, and of two equal times the earlier entry wins.
        if (wanted.FeatureInstanceId) {
            if (offer.FeatureInstanceId() == *wanted.FeatureInstanceId) return offer;
        } else if (!found || offer.GetLastShowingTimeStamp() < found->GetLastShowingTimeStamp()) {
            found = offer;
        }
    }
    return found;
}
