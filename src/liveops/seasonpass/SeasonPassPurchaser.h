// Sells passes through the shop. The payment may arrive while the player waits, or days later. In
// the second case, the store grants the items by itself, and they are recognised by their origin.
#pragma once
#include "ISeasonPassFeature.h"
#include "ISeasonPassPurchaser.h"
#include "economy/grants/GameItemId.h"
#include "foundation/fibers/fiber.h"

struct IPurchasePriceFormatter;
struct ISeasonPassLockedTierStorage;
struct ISeasonPassStageResolver;
struct IShop;

struct SeasonPassOfferServices {
    const ISeasonPassSetupRetriever& setups;
    const ISeasonPassStageResolver& stages;
    const ISeasonPassLockedTierStorage& lockedTiers;
    const IPurchasePriceFormatter& prices;
};

class SeasonPassPurchaseFactory : public ISeasonPassOffers {
public:
    explicit SeasonPassPurchaseFactory(const SeasonPassOfferServices& services)
        : services_(services) {}

    // Fixes how many points the stages are worth, even if the payment arrives later. Throws if the
    // product gives nothing in this season.
    std::shared_ptr<const Purchase> CreatePurchase(const std::string& iap) const;
    // Leaves out products that give nothing.
    std::vector<SeasonPassPurchasablePass> GetPurchasablePasses() const override;

private:
    GameItemsPackage PackageOf(const SeasonPassPurchaseSetup& setup) const;
    bool IsAvailable(const SeasonPassPurchaseSetup& setup) const;

    const SeasonPassOfferServices services_;
};

class SeasonPassPurchaser : public ISeasonPassPurchaser, public ISeasonPassFeatureInitializer {
public:
    // Saved with payments that are still on their way, so the game wouldn't recognise their passes
    // after a change.
    static constexpr auto descriptionOfOrigin = "SeasonPass2";

    SeasonPassPurchaser(IShop& shop, const ISeasonPassActiveFeatureRetriever& season,
                        const ISeasonPassActiveFeatureQuerier& querier)
        : shop_(shop), season_(season), querier_(querier) {}

    void PurchaseSeasonPass(std::shared_ptr<const Purchase> purchase) override;
    bool HasPurchasedSeasonPass() const override;
    bool IsPurchasing() const { return !purchaseFiber_.IsTerminated(); }

    // Call this when a purchase has unlocked a row. The pass is complete with the next frame.
    void OnPaidTierUnlocked();
    // Reports a pass that was still unreported when the game ended.
    void Initialize() override;
    void Teardown() override { reportFiber_.Terminate(); }

private:
    Routine Buy(std::shared_ptr<const Purchase> purchase);
    Routine ReportPaidTier();
    void Complete();

    IShop& shop_;
    const ISeasonPassActiveFeatureRetriever& season_;
    const ISeasonPassActiveFeatureQuerier& querier_;
    Fiber purchaseFiber_, reportFiber_;
};
