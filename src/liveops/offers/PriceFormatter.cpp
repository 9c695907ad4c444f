/*
 * Chooses the price text by the type of offer. Coin prices get a prefix, store prices come
 * formatted from the product, and free offers leave the switch to reach the translated word at the
 * end.
 */
#include "PriceFormatter.h"

#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"

std::string PriceFormatter::GetPrice(SpecialOfferTypeEnum specialOfferType,
                                     const std::string& iapIdentifier, int coinsPrice) const {
    switch (specialOfferType) {
        case SpecialOfferTypeEnum::Coins: return Format("[C] {0}", coinsPrice);
        case SpecialOfferTypeEnum::IAP: {
            const auto product = products_.GetProductFromIdentifier(iapIdentifier);
            return product ? product->FormattedPrice() : "";
        }
        case SpecialOfferTypeEnum::Free: break;
    }
    return L::Get("FREE");
}
