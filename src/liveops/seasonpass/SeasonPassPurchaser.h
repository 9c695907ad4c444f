// Sells passes through the shop. A pass may be paid while the player waits, or days later: the
// store then delivers its items by itself, and here they are recognised by their origin.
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
    explicit SeasonPassPurchaseFactory(const SeasonPassOfferServices& services) : s_(services) {}

    // How many points its stages are worth is settled now, whenever it is paid. Throws for a
    // product that brings nothing in this season.
    std::shared_ptr<const Purchase> CreatePurchase(const std::string& iap) const;
    // Products that bring nothing are left out.
    std::vector<SeasonPassPurchasablePass> GetPurchasablePasses() const override;

private:
    GameItemsPackage PackageOf(const SeasonPassPurchaseSetup& setup) const;
    bool IsAvailable(const SeasonPassPurchaseSetup& setup) const;

    const SeasonPassOfferServices s_;
};

class SeasonPassPurchaser : public ISeasonPassPurchaser, public ISeasonPassFeatureInitializer {
public:
    static constexpr auto descriptionOfOrigin = "SeasonPass2";

    SeasonPassPurchaser(IShop& shop, const ISeasonPassActiveFeatureRetriever& season,
                        const ISeasonPassActiveFeatureQuerier& querier)
        : shop_(shop), season_(season), querier_(querier) {}

    void PurchaseSeasonPass(std::shared_ptr<const Purchase> purchase) override;
    bool HasPurchasedSeasonPass() const override;
    bool IsPurchasing() const { return !purchaseFiber_.IsTerminated(); }

    // A row has been unlocked by a purchase. It is complete with the next frame at the latest.
    void PaidTierArrived();
    // The game may have ended before anybody was told.
    void Initialize() override;
    void Teardown() override { untoldFiber_.Terminate(); }

private:
    Routine Buy(std::shared_ptr<const Purchase> purchase);
    Routine TellOfPaidTier();
    void Complete();

    IShop& shop_;
    const ISeasonPassActiveFeatureRetriever& season_;
    const ISeasonPassActiveFeatureQuerier& querier_;
    Fiber purchaseFiber_, untoldFiber_;
};
