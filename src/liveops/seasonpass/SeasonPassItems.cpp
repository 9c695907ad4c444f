#include "SeasonPassItems.h"

#include "ISeasonPassRewards.h"
#include "SeasonPassPurchaser.h"
#include "SeasonPassStages.h"
#include "SeasonPassState.h"
#include "foundation/random/guid.h"

#include <algorithm>

using Factory = SeasonPassItemsFactory;

// True for everything that the player has paid for with money or coins: passes, and packages from
// the shop and from offers. Also true for gifts from customer support and by link.
static bool IsPaidFor(const std::string& descriptionOfOrigin) {
    return descriptionOfOrigin == SeasonPassPurchaser::descriptionOfOrigin ||
           descriptionOfOrigin == "Shop" || descriptionOfOrigin == "UserSupport" ||
           descriptionOfOrigin == "EngagementReward" ||
           descriptionOfOrigin.starts_with("EndlessOffer_IAP_") ||
           descriptionOfOrigin.starts_with("EndlessOffer_Coin_") ||
           descriptionOfOrigin.starts_with("SpecialOffer_");
}

static bool IsKnown(const GameItemId& id) {
    return id == Factory::CreateSeasonPassPointsItem() || id == Factory::CreateUnlockTierItem() ||
           id == Factory::CreateStageItem();
}

static bool IsOfPass(const std::string& descriptionOfOrigin) {
    return descriptionOfOrigin == SeasonPassPurchaser::descriptionOfOrigin;
}

std::string SeasonPassGameItemConsumer::DomainId() const { return Factory::domain; }

std::expected<void, std::string> SeasonPassGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (!IsKnown(itemAmount.id)) return std::unexpected("seasons don't have this item");
    if (!s_.querier.HasActiveFeature()) return std::unexpected("no season is on");
    return {};
}

std::expected<void, std::string> SeasonPassGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    if (IsKnown(itemAmount.id) && IsPaidFor(descriptionOfOrigin) && !s_.querier.HasTimeLeft() &&
        !IsWorthItNow(descriptionOfOrigin)) {
        KeepForNextSeason(itemAmount, descriptionOfOrigin);
        return {};
    }
    auto taken = CanConsumeGameItem(itemAmount);
    if (taken) Consume(itemAmount, descriptionOfOrigin);
    return taken;
}

// If the season is over but still open, a pass still pays for the stages that were reached.
bool SeasonPassGameItemConsumer::IsWorthItNow(const std::string& descriptionOfOrigin) const {
    return IsOfPass(descriptionOfOrigin) && s_.querier.HasActiveFeature() &&
           s_.stages.GetCurrentStageNumber() > 0;
}

void SeasonPassGameItemConsumer::KeepForNextSeason(const GameItemAmount& itemAmount,
                                                   const std::string& descriptionOfOrigin) {
    if (WaitsWithPass(itemAmount, descriptionOfOrigin)) return;
    const std::string id = NewGuid();
    if (itemAmount.id == Factory::CreateUnlockTierItem()) arrivingPass_ = id;
    s_.season.GetSeasonPassTypeCustomData().Owed.push_back({id, itemAmount});
    s_.season.Save();
}

void SeasonPassGameItemConsumer::Consume(const GameItemAmount& itemAmount,
                                         const std::string& descriptionOfOrigin) {
    if (itemAmount.id == Factory::CreateStageItem()) return ReachStage(itemAmount.amount);
    if (itemAmount.id == Factory::CreateSeasonPassPointsItem()) {
        if (!WaitsWithPass(itemAmount, descriptionOfOrigin)) s_.points.AddPoints(itemAmount.amount);
        return;
    }
    if (!IsPaidFor(descriptionOfOrigin)) return s_.lockedTiers.UnlockTier(itemAmount.amount);
    // If the season already has a pass, the next season gets this one.
    if (!s_.lockedTiers.IsTierLocked(itemAmount.amount))
        return KeepForNextSeason(itemAmount, descriptionOfOrigin);
    arrivingPass_ = NewGuid();
    UsePass({arrivingPass_, itemAmount});
}

void SeasonPassGameItemConsumer::UsePass(SeasonPassPayment pass) const {
    pass.Season = s_.season.GetActiveFeatureData()->Id;
    pass.IsUsedUp = false;
    s_.season.GetSeasonPassTypeCustomData().Passes.push_back(pass);
    OpenRowOf(pass);
}

void SeasonPassGameItemConsumer::OpenRowOf(const SeasonPassPayment& pass) const {
    s_.lockedTiers.UnlockTier(pass.Item.amount);
    if (pass.Points > 0) s_.points.AddPoints(pass.Points);
    s_.purchaser.OnPaidTierUnlocked();
}

// If these points belong to a pass that has just arrived, adds them to its payment. Returns true if
// the pass waits for the next season.
bool SeasonPassGameItemConsumer::WaitsWithPass(const GameItemAmount& itemAmount,
                                               const std::string& descriptionOfOrigin) const {
    if (itemAmount.id != Factory::CreateSeasonPassPointsItem() || !IsOfPass(descriptionOfOrigin))
        return false;
    SeasonPassTypeCustomData& state = s_.season.GetSeasonPassTypeCustomData();
    for (auto* const passes : {&state.Owed, &state.Passes}) {
        const auto pass = std::ranges::find(*passes, arrivingPass_, &SeasonPassPayment::PaymentId);
        if (pass == passes->end()) continue;
        pass->Points += itemAmount.amount;
        s_.season.Save();
        return passes == &state.Owed;
    }
    return false;
}

void SeasonPassGameItemConsumer::ReachStage(int stageNumber) const {
    const int missing = s_.stages.GetPointsNeededToUnlockStage(stageNumber);
    if (missing > 0) s_.points.AddPoints(missing);
}

// ---------------------------------------------------------------- what is owed
void SeasonPassGameItemConsumer::Initialize() {
    merged_ = s_.events.SeasonMerged.Connect([this] { TakeOwed(); });
    TakeOwed();
}

// Unlocks the rows of passes that the player already has, because they are locked again after going
// back to an older save. Leaves out passes that aren't used up: they may still move to the next
// season.
void SeasonPassGameItemConsumer::OpenRows() const {
    const auto season = s_.season.GetActiveFeatureData();
    if (!season) return;
    for (const SeasonPassPayment& pass : s_.season.GetSeasonPassTypeCustomData().Passes)
        if (pass.IsUsedUp && pass.Season == season->Id &&
            s_.lockedTiers.IsTierLocked(pass.Item.amount))
            OpenRowOf(pass);
}

// A pass waits for a season that doesn't have one.
bool SeasonPassGameItemConsumer::CanBeUsed(const SeasonPassPayment& owed) const {
    return owed.Item.id != Factory::CreateUnlockTierItem() ||
           s_.lockedTiers.IsTierLocked(owed.Item.amount);
}

void SeasonPassGameItemConsumer::TakeOwed() {
    OpenRows();
    while (s_.querier.HasTimeLeft()) {
        SeasonPassTypeCustomData& state = s_.season.GetSeasonPassTypeCustomData();
        const auto next = std::ranges::find_if(
            state.Owed, [this](const SeasonPassPayment& one) { return CanBeUsed(one); });
        if (next == state.Owed.end()) return;
        const SeasonPassPayment owed = *next;
        state.Owed.erase(next);
        state.SettledPayments.push_back(owed.PaymentId);
        if (owed.Item.id == Factory::CreateUnlockTierItem())
            UsePass(owed);
        else
            Consume(owed.Item, "");
        s_.season.Save();
    }
}

std::optional<int> SeasonPassGameItemConsumer::TryGetAmount(const GameItemId& gameItemId) const {
    return gameItemId == Factory::CreateSeasonPassPointsItem()
               ? std::optional(s_.points.GetPoints())
               : std::nullopt;
}

std::vector<GameItemInfo> SeasonPassGameItemConsumer::GetItemInfos() const {
    return {{.item = Factory::SEASON_PASS_POINTS, .name = "Season points"},
            {.item = Factory::UNLOCK_TIER, .name = "Season pass", .countsOnce = true}};
}
