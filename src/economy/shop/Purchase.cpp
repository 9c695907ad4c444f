/*
 * Finds the amount of an item in a purchase, builds store names, and lists the fields that each
 * kind of purchase has.
 */
#include "Purchase.h"

#include "economy/store/InAppProduct.h"

#include <algorithm>

int Purchase::Amount(const GameItemId& gameItemId) const {
    const auto found = std::ranges::find(Rewards.items, gameItemId, &GameItemAmount::id);
    return found == Rewards.items.end() ? 0 : found->amount;
}

std::string IAPPurchase::FullIAPIdentifier() const {
    return InAppProductKorvaneInfo::FullIdentifier(IAPIdentifier);
}

void IAPPurchase::Members(MemberList& m) {
    m("IAPIdentifier", IAPIdentifier);
    // The override replaces the base's list, so Rewards would be left out without this call.
    Purchase::Members(m);
}

void CoinPurchase::Members(MemberList& m) {
    m("CoinPrice", CoinPrice, AtLeast(0));
    Purchase::Members(m);
}
