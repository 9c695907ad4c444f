#include "SeasonPassItems.h"

#include "ISeasonPassRewards.h"
#include "SeasonPassPurchaser.h"
#include "SeasonPassStages.h"
#include "SeasonPassState.h"
#include "foundation/random/guid.h"

using Factory = SeasonPassItemsFactory;

// The store has the money: its own passes, parcels of the shop and of offers. What support has sent
// is owed as well.
static bool IsPaidFor(const std::string& descriptionOfOrigin) {
    return descriptionOfOrigin == SeasonPassPurchaser::descriptionOfOrigin ||
           descriptionOfOrigin == "Shop" || descriptionOfOrigin == "UserSupport" ||
           descriptionOfOrigin.starts_with("EndlessOffer_IAP_") ||
           descriptionOfOrigin.starts_with("SpecialOffer_");
}

static bool IsKnown(const GameItemId& id) {
    return id == Factory::CreateSeasonPassPointsItem() || id == Factory::CreateUnlockTierItem() ||
           id == Factory::CreateStageItem();
}

std::string SeasonPassGameItemConsumer::DomainId() const { return Factory::domain; }

std::expected<void, std::string> SeasonPassGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (!IsKnown(itemAmount.id)) return std::unexpected("seasons have no such item");
    if (!s_.querier.HasActiveFeature()) return std::unexpected("no season is on");
    return {};
}

std::expected<void, std::string> SeasonPassGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    auto taken = CanConsumeGameItem(itemAmount);
    if (taken) {
        Consume(itemAmount, descriptionOfOrigin);
    } else if (IsKnown(itemAmount.id) && IsPaidFor(descriptionOfOrigin)) {
        KeepForNextSeason(itemAmount);
        return {};
    }
    return taken;
}

void SeasonPassGameItemConsumer::KeepForNextSeason(const GameItemAmount& itemAmount) const {
    s_.season.GetSeasonPassTypeCustomData().Owed.push_back({NewGuid(), itemAmount});
    s_.season.Save();
}

void SeasonPassGameItemConsumer::Consume(const GameItemAmount& itemAmount,
                                         const std::string& descriptionOfOrigin) {
    if (itemAmount.id == Factory::CreateSeasonPassPointsItem())
        return s_.points.AddPoints(itemAmount.amount);
    if (itemAmount.id == Factory::CreateStageItem()) return ReachStage(itemAmount.amount);
    const bool isPass = descriptionOfOrigin == SeasonPassPurchaser::descriptionOfOrigin;
    // Two passes were paid for one season.
    if (isPass && !s_.lockedTiers.IsTierLocked(itemAmount.amount))
        return KeepForNextSeason(itemAmount);
    s_.lockedTiers.UnlockTier(itemAmount.amount);
    if (isPass) s_.purchaser.PaidTierArrived();
}

void SeasonPassGameItemConsumer::ReachStage(int stageNumber) const {
    const int missing = s_.stages.GetPointsNeededToUnlockStage(stageNumber);
    if (missing > 0) s_.points.AddPoints(missing);
}

void SeasonPassGameItemConsumer::Initialize() {
    SeasonPassTypeCustomData& state = s_.season.GetSeasonPassTypeCustomData();
    const auto owed = std::exchange(state.Owed, {});
    if (owed.empty()) return;
    for (const SeasonPassOwedItem& one : owed) state.SettledPayments.push_back(one.PaymentId);
    for (const SeasonPassOwedItem& one : owed)
        Consume(one.Item, SeasonPassPurchaser::descriptionOfOrigin);
    s_.season.Save();
}

std::optional<int> SeasonPassGameItemConsumer::TryGetAmount(const GameItemId& gameItemId) const {
    return gameItemId == Factory::CreateSeasonPassPointsItem()
               ? std::optional(s_.points.GetPoints())
               : std::nullopt;
}

std::vector<GameItemInfo> SeasonPassGameItemConsumer::GetItemInfos() const {
    return {{Factory::SEASON_PASS_POINTS, "Season points"}, {Factory::UNLOCK_TIER, "Season pass"}};
}
