/*
 * Decides how the saved state of an offer begins, how the states of two devices are merged and how
 * older metadata is converted, one version per call. It also words the notification about an offer
 * that is about to end. The consumer at the end writes to the state that offers share: a paid
 * marker item adds the offer's id to PendingPurchases, and this is saved at once.
 */
#include "SpecialOffersHandler.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/text/format.h"
#include "liveops/features/IFeatureManager.h"
#include "ui/languages/L.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- saved state
void SpecialOfferInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("DidShowTimeStamp", DidShowTimeStamp);
    m("pl", PurchasesLeft);
}

void SpecialOfferCustomData::Members(MemberList& m) {
    FeatureTypeCustomData::Members(m);
    m("gct", GlobalCooldownTimestamp);
    m("pendingPurchases", PendingPurchases);
}

int SpecialOfferCustomData::CountPendingPurchases(std::string_view featureInstanceId) const {
    return int(std::ranges::count(PendingPurchases, featureInstanceId));
}

// Removes only the first match: taking a from a, b, a leaves b, a, so the second purchase of that
// offer is still pending. An unknown id changes nothing.
void SpecialOfferCustomData::RemovePendingPurchase(std::string_view featureInstanceId) {
    const auto found = std::ranges::find(PendingPurchases, featureInstanceId);
    if (found != PendingPurchases.end()) PendingPurchases.erase(found);
}

// Starts with the amount from the metadata. Without metadata the count stays 0, and a negative
// amount becomes 0 too.
SpecialOfferInstanceCustomData SpecialOffersHandler::NewFeatureInstanceCustomData(
    const FeatureData& featureData) const {
    SpecialOfferInstanceCustomData state;
    if (const auto metaData =
            featureManager_.GetFeatureInstanceMetaData<SpecialOfferMetaData>(featureData))
        state.PurchasesLeft = std::max(0, metaData->PurchaseCount.Amount);
    return state;
}

// Only purchases count: with 3 allowed and 2 left, 2 < 3 means progress, while opening the offer
// without buying doesn't.
bool SpecialOffersHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                       const IUserSettings&) const {
    return run.GetCustomInstanceData<SpecialOfferInstanceCustomData>()->PurchasesLeft <
           NewFeatureInstanceCustomData(run.GetFeatureData()).PurchasesLeft;
}

void SpecialOffersHandler::MergeFeatureInstanceStates(
    SpecialOfferInstanceCustomData& toMerge, const SpecialOfferInstanceCustomData& current,
    const SpecialOfferInstanceCustomData& cloud) const {
    toMerge.DidShowTimeStamp = std::max(current.DidShowTimeStamp, cloud.DidShowTimeStamp);
    // The smaller count wins, so a merge never gives purchases back: 2 left here and 1 in the
    // cloud become 1.
    toMerge.PurchasesLeft = std::min(current.PurchasesLeft, cloud.PurchasesLeft);
}

// Each device keeps its own purchases, because only the one that received the goods shows them.
void SpecialOffersHandler::MergeFeatureTypeState(SpecialOfferCustomData& toMerge,
                                                 const SpecialOfferCustomData& current,
                                                 const SpecialOfferCustomData& cloud) const {
    toMerge.GlobalCooldownTimestamp =
        std::max(current.GlobalCooldownTimestamp, cloud.GlobalCooldownTimestamp);
    toMerge.PendingPurchases = current.PendingPurchases;
}

// ---------------------------------------------------------------- older metadata
static Json TableIn(const Json& metaData, std::string_view name) {
    const Json* const table = metaData.Find(name);
    if (!table || table->Is() != Json::Kind::Table)
        throw std::invalid_argument(Format("The metadata has no \"{0}\"", name));
    return *table;
}

// If an old name is missing, its new name gets null.
static void CopyToNewNames(
    Json& metaData, std::string_view name,
    std::initializer_list<std::pair<std::string_view, std::string_view>> oldAndNew) {
    Json table = TableIn(metaData, name);
    for (const auto& [before, now] : oldAndNew) {
        const Json* const value = table.Find(before);
        // The value lies inside the table that Set changes, so a separate Json is built from it
        // before the call. The old name isn't removed.
        table.Set(now, value ? Json(*value) : Json());
    }
    metaData.Set(name, std::move(table));
}

// Converts a single step, so going from 6 to 9 takes three calls. Versions 0 to 10 are accepted,
// as 11 is the current one. Only the steps from 6 and 8 change something; apart from 3, the others
// return the metadata as it was.
std::optional<Json> SpecialOffersHandler::UpgradeMetaData(const Json& metaData, int fromVersion,
                                                          int toVersion) const {
    if (fromVersion < 0 || fromVersion >= MetaDataVersion() || toVersion != fromVersion + 1)
        throw std::invalid_argument(
            Format("Offers can't be upgraded from version {0} to {1}", fromVersion, toVersion));
    if (fromVersion == 3) return {};  // too old to convert, so the offer ends
    Json upgraded = metaData;
    if (fromVersion == 6) {
        CopyToNewNames(upgraded, "Overview",
                       {{"AnalyticsId", "analyticsId"},
                        {"NotificationDisplayName", "notificationDisplayName"},
                        {"TextureURL", "textureURL"},
                        {"SideMapButtonTextureURL", "buttonTextureURL"}});
        CopyToNewNames(upgraded, "Rewards",
                       {{"AutomaticRewardLayout", "automaticRewardLayout"},
                        {"OfferEntryRewardConfig", "reward"}});
    }
    if (fromVersion == 8) {
        Json count = TableIn(upgraded, "PurchaseCount");
        // Overwrites an amount that is already there, so an offer upgraded from version 8 can be
        // bought once. The other entries of the table stay.
        count.Set("Amount", 1);
        upgraded.Set("PurchaseCount", std::move(count));
    }
    return upgraded;
}

// ---------------------------------------------------------------- notifications
std::optional<FeatureNotificationSettings> SpecialOffersHandler::GetFeatureNotificationSettings()
    const {
    return config_.Get()->NotificationSettings;
}

std::string SpecialOffersHandler::GetNotificationText(
    TimeSpan beforeTheEnd, const ActivatedFeatureInstanceData& instance) const {
    const auto metaData =
        featureManager_.GetFeatureInstanceMetaData<SpecialOfferMetaData>(instance.GetFeatureData());
    // Both divisions round down: 7190 seconds are 119 minutes and are shown as 1 hour, 3599
    // seconds as 59 minutes.
    const int minutes = int(beforeTheEnd.Seconds()) / 60, hours = minutes / 60;
    const std::string time = hours < 1 ? Format("{0} {1}", minutes, L::Get("minutes"))
                                       : Format("{0} {1}", hours, L::Get("hours"));
    return Format(L::Get("The {0} will expire in {1}!"),
                  metaData ? L::Get(metaData->Overview.NotificationDisplayName) : "", time);
}

// ---------------------------------------------------------------- purchases
std::expected<void, std::string> SpecialOffersGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (itemAmount.id.item.empty()) return std::unexpected("The offer's id is missing");
    return {};
}

std::expected<void, std::string> SpecialOffersGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string&) {
    // Checks again, so that an empty id, which would match no offer, isn't recorded even if the
    // caller skipped the check. The amount is ignored: one call adds one entry.
    if (auto can = CanConsumeGameItem(itemAmount); !can) return can;
    featureManager_.GetFeatureTypeCustomData(handler_).AddPendingPurchase(itemAmount.id.item);
    // Saves right away, so that the purchase is still known if the game ends before the player has
    // seen the goods.
    featureManager_.Save();
    return {};
}
