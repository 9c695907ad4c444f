#include "SeasonPassItems.h"

#include "ISeasonPassRewards.h"
#include "SeasonPassPurchaser.h"
#include "SeasonPassStages.h"
#include "SeasonPassState.h"
#include "foundation/random/guid.h"

#include <algorithm>

using Factory = SeasonPassItemsFactory;

// True for what the player has paid for with money or coins: passes, and packages from the shop and
// from offers. Also true for free special offers, and for gifts from customer support and by link.
// Must match what ShopViewFlow, GameItemAttachments, ClaimFlow, EndlessOfferPurchaser and
// SpecialOfferFlow name as the origin; otherwise, what arrives between two seasons is lost.
static bool IsPaidFor(const std::string& descriptionOfOrigin) {
    return descriptionOfOrigin == SeasonPassPurchaser::descriptionOfOrigin ||
           descriptionOfOrigin == "Shop" || descriptionOfOrigin == "UserSupport" ||
           descriptionOfOrigin == "EngagementReward" ||
           descriptionOfOrigin.starts_with("EndlessOffer_IAP_") ||
           descriptionOfOrigin.starts_with("EndlessOffer_Coin_") ||
           descriptionOfOrigin.starts_with("SpecialOffer_");
}

static bool IsSeasonPassItem(const GameItemId& id) {
    return id == Factory::CreateSeasonPassPointsItem() || id == Factory::CreateUnlockTierItem() ||
           id == Factory::CreateStageItem();
}

static bool IsFromPassPurchase(const std::string& descriptionOfOrigin) {
    return descriptionOfOrigin == SeasonPassPurchaser::descriptionOfOrigin;
}

std::string SeasonPassGameItemConsumer::DomainId() const { return Factory::domain; }

std::expected<void, std::string> SeasonPassGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (!IsSeasonPassItem(itemAmount.id)) return std::unexpected("seasons don't have this item");
    if (!services_.querier.HasActiveFeature()) return std::unexpected("no season is on");
    return {};
}

std::expected<void, std::string> SeasonPassGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    if (IsSeasonPassItem(itemAmount.id) && IsPaidFor(descriptionOfOrigin) &&
        !services_.querier.HasTimeLeft() && !CanPassStillPay(descriptionOfOrigin)) {
        KeepForNextSeason(itemAmount, descriptionOfOrigin);
        return {};
    }
    auto taken = CanConsumeGameItem(itemAmount);
    if (taken) Consume(itemAmount, descriptionOfOrigin);
    return taken;
}

// If the season is over but still open, a pass still pays for the stages that were reached.
bool SeasonPassGameItemConsumer::CanPassStillPay(const std::string& descriptionOfOrigin) const {
    return IsFromPassPurchase(descriptionOfOrigin) && services_.querier.HasActiveFeature() &&
           services_.stages.GetCurrentStageNumber() > 0;
}

void SeasonPassGameItemConsumer::KeepForNextSeason(const GameItemAmount& itemAmount,
                                                   const std::string& descriptionOfOrigin) {
    if (AddPointsToArrivingPass(itemAmount, descriptionOfOrigin)) return;
    const std::string id = NewGuid();
    if (itemAmount.id == Factory::CreateUnlockTierItem()) arrivingPassId_ = id;
    services_.season.GetSeasonPassTypeCustomData().OwedPayments.push_back({id, itemAmount});
    services_.season.Save();
}

void SeasonPassGameItemConsumer::Consume(const GameItemAmount& itemAmount,
                                         const std::string& descriptionOfOrigin) {
    if (itemAmount.id == Factory::CreateStageItem()) return ReachStage(itemAmount.amount);
    if (itemAmount.id == Factory::CreateSeasonPassPointsItem()) {
        if (!AddPointsToArrivingPass(itemAmount, descriptionOfOrigin))
            services_.points.AddPoints(itemAmount.amount);
        return;
    }
    if (!IsPaidFor(descriptionOfOrigin)) return services_.lockedTiers.UnlockTier(itemAmount.amount);
    // If the season already has a pass, the next season gets this one.
    if (!services_.lockedTiers.IsTierLocked(itemAmount.amount))
        return KeepForNextSeason(itemAmount, descriptionOfOrigin);
    arrivingPassId_ = NewGuid();
    UsePass({arrivingPassId_, itemAmount});
}

void SeasonPassGameItemConsumer::UsePass(SeasonPassPayment pass) const {
    pass.Season = services_.season.GetActiveFeatureData()->Id;
    pass.IsUsedUp = false;
    services_.season.GetSeasonPassTypeCustomData().Passes.push_back(pass);
    UnlockRowOf(pass);
}

void SeasonPassGameItemConsumer::UnlockRowOf(const SeasonPassPayment& pass) const {
    services_.lockedTiers.UnlockTier(pass.Item.amount);
    if (pass.Points > 0) services_.points.AddPoints(pass.Points);
    services_.purchaser.OnPaidTierUnlocked();
}

// If these points belong to a pass that has just arrived, adds them to its payment. Returns true if
// the pass waits for the next season.
bool SeasonPassGameItemConsumer::AddPointsToArrivingPass(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) const {
    if (itemAmount.id != Factory::CreateSeasonPassPointsItem() ||
        !IsFromPassPurchase(descriptionOfOrigin))
        return false;
    SeasonPassTypeCustomData& state = services_.season.GetSeasonPassTypeCustomData();
    for (auto* const passes : {&state.OwedPayments, &state.Passes}) {
        const auto pass =
            std::ranges::find(*passes, arrivingPassId_, &SeasonPassPayment::PaymentId);
        if (pass == passes->end()) continue;
        pass->Points += itemAmount.amount;
        services_.season.Save();
        return passes == &state.OwedPayments;
    }
    return false;
}

void SeasonPassGameItemConsumer::ReachStage(int stageNumber) const {
    const int missing = services_.stages.GetPointsNeededToUnlockStage(stageNumber);
    if (missing > 0) services_.points.AddPoints(missing);
}

// ---------------------------------------------------------------- what is owed
void SeasonPassGameItemConsumer::Initialize() {
    merged_ = services_.events.SeasonMerged.Connect([this] { GrantOwedPayments(); });
    GrantOwedPayments();
}

// After going back to an older save, the rows are locked again although the player has paid for
// them. This unlocks them. Skips passes that haven't paid out any reward yet, because those may
// still move to the next season.
void SeasonPassGameItemConsumer::UnlockPaidRows() const {
    const auto season = services_.season.GetActiveFeatureData();
    if (!season) return;
    for (const SeasonPassPayment& pass : services_.season.GetSeasonPassTypeCustomData().Passes)
        if (pass.IsUsedUp && pass.Season == season->Id &&
            services_.lockedTiers.IsTierLocked(pass.Item.amount))
            UnlockRowOf(pass);
}

// A pass waits for a season that doesn't have one.
bool SeasonPassGameItemConsumer::CanBeUsed(const SeasonPassPayment& owed) const {
    return owed.Item.id != Factory::CreateUnlockTierItem() ||
           services_.lockedTiers.IsTierLocked(owed.Item.amount);
}

void SeasonPassGameItemConsumer::GrantOwedPayments() {
    UnlockPaidRows();
    while (services_.querier.HasTimeLeft()) {
        SeasonPassTypeCustomData& state = services_.season.GetSeasonPassTypeCustomData();
        const auto next = std::ranges::find_if(
            state.OwedPayments, [this](const SeasonPassPayment& one) { return CanBeUsed(one); });
        if (next == state.OwedPayments.end()) return;
        const SeasonPassPayment owed = *next;
        state.OwedPayments.erase(next);
        state.SettledPayments.push_back(owed.PaymentId);
        if (owed.Item.id == Factory::CreateUnlockTierItem())
            UsePass(owed);
        else
            Consume(owed.Item, "");
        services_.season.Save();
    }
}

std::optional<int> SeasonPassGameItemConsumer::TryGetAmount(const GameItemId& gameItemId) const {
    return gameItemId == Factory::CreateSeasonPassPointsItem()
               ? std::optional(services_.points.GetPoints())
               : std::nullopt;
}

std::vector<GameItemInfo> SeasonPassGameItemConsumer::GetItemInfos() const {
    return {{.item = Factory::SEASON_PASS_POINTS, .name = "Season points"},
            {.item = Factory::UNLOCK_TIER, .name = "Season pass", .ignoresAmount = true}};
}
