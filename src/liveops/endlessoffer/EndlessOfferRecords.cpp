/*
 * Maps the offer's settings and metadata to their keys, and finds the box that belongs to a
 * position in the row.
 */
#include "EndlessOfferRecords.h"

#include "foundation/text/numbers.h"

void EndlessOfferConfig::Members(MemberList& m) {
    m("LevelRequired", LevelRequired,
      "The unlocked human number level requirement to show EndlessOffer.");
    m("Enabled", Enabled, "Kill switch");
    m("GlobalCooldown", GlobalCooldown, "The cooldown between 2 successive automatic popups");
}

void EndlessOfferWidgetTierData::Members(MemberList& m) {
    m("purchaseType", PurchaseType);
    m("purchaseTypeData", PurchaseTypeData);
    m("reward", Rewards);
    m("rewardChest", RewardChest);
}

std::optional<int> EndlessOfferWidgetTierData::CoinPrice() const {
    const auto price = ReadNumber<int>(PurchaseTypeData);
    // A price of 0 is accepted. A negative number is treated like text that isn't a number.
    return price && *price >= 0 ? price : std::nullopt;
}

void EndlessOfferMetaData::ClientCustomSettings::Members(MemberList& m) {
    // OnMembersRead copies this value to the outer Theme, so it has to be read from here.
    m("th", Theme, "A folder in content/Themes/EndlessOffer");
    m("os", OffersShown);
}

void EndlessOfferMetaData::Members(MemberList& m) {
    m("defaultTiers", DefaultTiers, "The tiers that will be presented to the player first.");
    m("loopingTiers", LoopingTiers,
      "The tiers that will keep looping once the player complete the default tiers.");
    m("customSettings", CustomSettings);
}

// The pointer leads into this object's vectors, so the metadata must be kept alive while it's
// used.
const EndlessOfferWidgetTierData* EndlessOfferMetaData::GetTier(int progress) const {
    if (progress < 0) return nullptr;
    const auto place = std::size_t(progress);
    if (place < DefaultTiers.size()) return &DefaultTiers[place];
    // Also keeps the remainder below from dividing by zero.
    if (LoopingTiers.empty()) return nullptr;
    // With 2 default and 3 looping tiers, position 6 gives (6 - 2) % 3 = 1, the second looping
    // tier.
    return &LoopingTiers[(place - DefaultTiers.size()) % LoopingTiers.size()];
}
