#include "InAppProduct.h"

#include "IAPConfig.h"
#include "foundation/records/marks.h"
#include "foundation/text/numbers.h"
#include "persistence/device/SystemInfoHelper.h"

// ---------------------------------------------------------------- as configured
void InAppProductSaleInfo::Members(MemberList& m) {
    m("Amount", Amount);
    m("PercentageOff", PercentageOff);
}

void InAppProductKorvaneInfo::Members(MemberList& m) {
    m("Identifier", Identifier);
    m("Title", Title, Mark::SourceText);
    m("Description", Description, Mark::SourceText);
    m("Price", Price);
    m("CurrencyCode", CurrencyCode);
    m("FormattedPrice", FormattedPrice);
    m("Amount", Amount);
    m("ProductType", ProductType);
    m("OnSale", OnSale);
}

void IAPConfig::Members(MemberList& m) { m("InAppProducts", InAppProducts); }

std::string InAppProductKorvaneInfo::RemoveStorePartFromBundleIdentifier(
    std::string_view bundleIdentifier, std::string_view store) {
    if (store.empty() || !bundleIdentifier.ends_with(store)) return std::string(bundleIdentifier);
    return std::string(bundleIdentifier.substr(0, bundleIdentifier.rfind('.')));
}

std::string InAppProductKorvaneInfo::GetIdentifierPrefix(std::string_view bundleIdentifier,
                                                         std::string_view store) {
    return RemoveStorePartFromBundleIdentifier(bundleIdentifier, store) + ".iap.";
}

std::string InAppProductKorvaneInfo::IdentifierPrefix() {
    return GetIdentifierPrefix(SystemInfoHelper::BundleIdentifier(), platformStore);
}

std::string InAppProductKorvaneInfo::FullIdentifier(std::string_view key) {
    return key.empty() ? std::string() : IdentifierPrefix().append(key);
}

std::string InAppProductKorvaneInfo::KeyOf(std::string_view fullIdentifier) {
    const std::string prefix = IdentifierPrefix();
    return std::string(
        fullIdentifier.substr(fullIdentifier.starts_with(prefix) ? prefix.size() : 0));
}

// ---------------------------------------------------------------- as the game uses it
std::string InAppProduct::Identifier() const {
    return StoreInfo && !StoreInfo->ProductIdentifier.empty() ? StoreInfo->ProductIdentifier
                                                              : KorvaneInfo.FullIdentifier();
}

std::string InAppProduct::Title() const {
    return StoreInfo && !StoreInfo->Title.empty() ? StoreInfo->Title : KorvaneInfo.Title;
}

std::string InAppProduct::FormattedPrice() const {
    return StoreInfo && !StoreInfo->FormattedPrice.empty() ? StoreInfo->FormattedPrice
                                                           : KorvaneInfo.FormattedPrice;
}

bool InAppProduct::Consumable() const {
    return ProductType().empty() || ProductType() == InAppProductKorvaneInfo::CONSUMABLE;
}

double InAppProduct::GetParsedLocalPrice() const {
    return StoreInfo ? ReadNumber<double>(StoreInfo->Price).value_or(0) : 0;
}

std::string InAppProduct::GetCurrencyCode() const {
    return StoreInfo ? StoreInfo->CurrencyCode : std::string();
}

int InAppProduct::GetIntConvertedKorvaneInfoPrice() const { return int(KorvaneInfo.Price * 100); }
