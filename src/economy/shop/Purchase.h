// Something for sale. The derived class defines how it's paid, and Rewards is what the buyer gets.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/kinds.h"

struct Purchase {
    GameItemsPackage Rewards;
    std::string CommonName;  // see GameItemsDistributionPackage::commonName

    Purchase() = default;
    explicit Purchase(GameItemsPackage rewards) : Rewards(std::move(rewards)) {}
    virtual ~Purchase() = default;

    virtual std::string_view PurchaseTypeName() const = 0;  // the currency, for analytics
    virtual void Members(MemberList& m) { m("Rewards", Rewards); }
    virtual void OnMembersRead() {}

    int Amount(const GameItemId& gameItemId) const;  // of the first entry with this id
};

struct FreePurchase : Purchase {
    using Purchase::Purchase;
    std::string_view PurchaseTypeName() const override { return "Free"; }
};

// Paid with money, through the store.
struct IAPPurchase : Purchase {
    std::string IAPIdentifier;  // "coins1", as configured in IAPConfig

    IAPPurchase() = default;
    IAPPurchase(std::string iapIdentifier, GameItemsPackage rewards)
        : Purchase(std::move(rewards)), IAPIdentifier(std::move(iapIdentifier)) {}

    std::string FullIAPIdentifier() const;  // the store's name for the product
    std::string_view PurchaseTypeName() const override { return "IAP"; }
    void Members(MemberList& m) override;
};

// Paid with the player's coins.
struct CoinPurchase : Purchase {
    int CoinPrice = 0;

    CoinPurchase() = default;
    CoinPurchase(int coinPrice, GameItemsPackage rewards)
        : Purchase(std::move(rewards)), CoinPrice(coinPrice) {}

    std::string_view PurchaseTypeName() const override { return "Coin"; }
    void Members(MemberList& m) override;
};
