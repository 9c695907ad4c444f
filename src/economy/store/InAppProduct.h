// A product that is sold for money: as we have configured it, and as the store describes it.
#pragma once
#include "foundation/records/members.h"

#include <optional>

// Name of the platform's store in package names and analytics.
inline constexpr std::string_view platformStore = "google";

struct InAppProductSaleInfo {
    int Amount = 0, PercentageOff = 0;
    void Members(MemberList& m);
};

struct InAppProductKorvaneInfo {
    static constexpr std::string_view CONSUMABLE = "Consumable", NON_CONSUMABLE = "Non-Consumable",
                                      AUTO_RENEWAL_SUBSCRIPTION = "Auto-Renewable Subscription";

    std::string Identifier;  // "coins1"
    std::string Title, Description;
    double Price = 0;
    std::string CurrencyCode, FormattedPrice;
    int Amount = 0;
    std::string ProductType;
    std::optional<InAppProductSaleInfo> OnSale;

    int RealAmount() const { return OnSale ? OnSale->Amount : Amount; }
    std::string FullIdentifier() const { return FullIdentifier(Identifier); }
    void Members(MemberList& m);

    // The store's name for a product: "org.example.game.iap.coins1". Empty if the key is empty.
    static std::string FullIdentifier(std::string_view key);
    static std::string KeyOf(std::string_view fullIdentifier);  // the reverse: "coins1"
    static std::string IdentifierPrefix();
    static std::string GetIdentifierPrefix(std::string_view bundleIdentifier,
                                           std::string_view store);
    static std::string RemoveStorePartFromBundleIdentifier(std::string_view bundleIdentifier,
                                                           std::string_view store);
};

// The store's own description. Price has a decimal point, FormattedPrice is for display.
struct ProductStoreInfo {
    std::string ProductIdentifier, Title, Description, Price, CurrencySymbol, CurrencyCode,
        FormattedPrice;
};

// All code shares one object for each product. It follows the configuration and the store.
class InAppProduct {
public:
    explicit InAppProduct(InAppProductKorvaneInfo info) : KorvaneInfo(std::move(info)) {}

    InAppProductKorvaneInfo KorvaneInfo;
    std::optional<ProductStoreInfo> StoreInfo;

    std::string Identifier() const;
    std::string Title() const;
    const std::string& Description() const { return KorvaneInfo.Description; }
    std::string FormattedPrice() const;
    int Amount() const { return KorvaneInfo.RealAmount(); }
    const std::string& ProductType() const { return KorvaneInfo.ProductType; }
    bool Consumable() const;
    double GetParsedLocalPrice() const;  // the store's, or 0
    std::string GetCurrencyCode() const;
    int GetIntConvertedKorvaneInfoPrice() const;  // in cents, rounded down: 1998 for 19.99
};
