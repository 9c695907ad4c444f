// Sets up the labels of an offer, for all kinds of screens. Each screen passes in a function that
// writes its kind of label.
#pragma once
#include "ISpecialOfferView.h"

namespace OfferLabels {
template <class Label> using Write = void (*)(Label& label, const LabelConfigDTO& wanted);

template <class Label> void Setup(Label& label, const LabelConfigDTO& wanted, Write<Label> write) {
    label.Owner().SetActive(wanted.showLabel);
    if (wanted.showLabel) write(label, wanted);
}

// Shows the price either in money or in coins, never both.
template <class Label>
void SetupPrice(Node& iapPivot, Node& coinsPivot, const LabelConfigDTO& price, Write<Label> write) {
    const bool isMoney = price.offerType == SpecialOfferTypeEnum::IAP,
               isCoins = price.offerType == SpecialOfferTypeEnum::Coins;
    iapPivot.SetActive(isMoney && price.showLabel);
    coinsPivot.SetActive(isCoins && price.showLabel);
    if (isMoney || isCoins)
        Setup(*(isMoney ? iapPivot : coinsPivot).template FindBelow<Label>(Search::All), price,
              write);
}
}  // namespace OfferLabels
