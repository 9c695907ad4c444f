#include "SeasonPassPurchaser.h"

#include "ISeasonPassRewards.h"
#include "ISeasonPassStages.h"
#include "SeasonPassStages.h"
#include "SeasonPassState.h"
#include "economy/shop/IPurchasePriceFormatter.h"
#include "economy/shop/IShop.h"
#include "economy/shop/Purchase.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- offers
// The pass must come before its points, because SeasonPassGameItemConsumer adds points to the pass
// that has just arrived. If the pass has to wait for the next season, they wait with it.
GameItemsPackage SeasonPassPurchaseFactory::PackageOf(const SeasonPassPurchaseSetup& setup) const {
    GameItemsPackage package;
    for (const int tier : setup.TiersUnlocked.value_or(std::vector<int>()))
        package.items.push_back({SeasonPassItemsFactory::CreateUnlockTierItem(), tier});
    if (setup.StagesProgressed > 0)
        package.items.push_back(
            {SeasonPassItemsFactory::CreateSeasonPassPointsItem(),
             services_.stages.GetPointsNeededToUnlockStage(
                 std::max(0, services_.stages.GetCurrentStageNumber()) + setup.StagesProgressed)});
    return package;
}

std::shared_ptr<const Purchase> SeasonPassPurchaseFactory::CreatePurchase(
    const std::string& iap) const {
    const auto setups = services_.setups.GetPurchaseSetups();
    const auto found = std::ranges::find(setups, iap, &SeasonPassPurchaseSetup::PurchaseIdentifier);
    GameItemsPackage package = found == setups.end() ? GameItemsPackage() : PackageOf(*found);
    if (package.items.empty())
        throw std::invalid_argument("There are no items to be given for the season pass for IAP " +
                                    iap);
    return std::make_shared<IAPPurchase>(iap, std::move(package));
}

bool SeasonPassPurchaseFactory::IsAvailable(const SeasonPassPurchaseSetup& setup) const {
    const int stage = services_.stages.GetCurrentStageNumber();
    const auto& when = setup.Availability;
    return (!when || (when->FromStage <= stage && stage < when->ToStage)) &&
           std::ranges::all_of(setup.TiersUnlocked.value_or(std::vector<int>()),
                               [&](int tier) { return services_.lockedTiers.IsTierLocked(tier); });
}

std::vector<SeasonPassPurchasablePass> SeasonPassPurchaseFactory::GetPurchasablePasses() const {
    std::vector<SeasonPassPurchasablePass> passes;
    for (const SeasonPassPurchaseSetup& setup : services_.setups.GetPurchaseSetups()) {
        if (PackageOf(setup).items.empty()) continue;
        const auto purchase = CreatePurchase(setup.PurchaseIdentifier);
        passes.push_back({setup.PurchaseIdentifier, purchase,
                          services_.prices.GetFormattedPrice(*purchase), setup.StagesProgressed,
                          IsAvailable(setup)});
    }
    return passes;
}

// ---------------------------------------------------------------- buying
void SeasonPassPurchaser::PurchaseSeasonPass(std::shared_ptr<const Purchase> purchase) {
    if (!IsPurchasing()) purchaseFiber_.Start(Buy(std::move(purchase)));
}

bool SeasonPassPurchaser::HasPurchasedSeasonPass() const {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    return state && state->SeasonPassPurchased;
}

// If the season's time is up when the payment arrives, ReportPaidTier reports the pass, perhaps
// only in the next season.
Routine SeasonPassPurchaser::Buy(std::shared_ptr<const Purchase> purchase) {
    const EnumeratorResult<PurchaseResult> result;
    co_yield shop_.Purchase(*purchase, descriptionOfOrigin, result);
    if (result.value.Success && querier_.HasTimeLeft()) Complete();
}

void SeasonPassPurchaser::Complete() {
    if (const auto state = season_.GetActiveSeasonPassInstanceCustomData()) {
        state->SeasonPassPurchased = true;
        state->PurchaseIsUnreported = false;
        season_.Save();
    }
    SeasonPassPurchased.Raise();
}

// ---------------------------------------------------------------- late payments
// The payment's other items are still arriving, so this waits for the next frame.
// PurchaseIsUnreported is saved together with all of them.
void SeasonPassPurchaser::OnPaidTierUnlocked() {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    if (!state) return;
    state->PurchaseIsUnreported = true;
    season_.Save();
    reportFiber_.Start(ReportPaidTier());
}

void SeasonPassPurchaser::Initialize() {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    if (state && state->PurchaseIsUnreported) reportFiber_.Start(ReportPaidTier());
}

// Waits while a purchase is running, because Buy then reports the pass itself.
Routine SeasonPassPurchaser::ReportPaidTier() {
    do co_yield NextStep;
    while (IsPurchasing());
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    if (state && state->PurchaseIsUnreported) Complete();
}
