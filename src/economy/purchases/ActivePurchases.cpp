/*
 * Keeps the list in memory and saves it only when a call really changes it, so a repeated Add or a
 * Remove of an unlisted product writes nothing.
 */
#include "ActivePurchases.h"

#include "foundation/collections/contains.h"

bool ActivePurchases::HasActivePurchase(const std::string& identifier) const {
    return Contains(purchases_.Purchases, identifier);
}

bool ActivePurchases::Add(const std::string& identifier) {
    if (HasActivePurchase(identifier)) return false;
    purchases_.Purchases.push_back(identifier);
    storage_.Save(purchases_);
    return true;
}

void ActivePurchases::Remove(const std::string& identifier) {
    if (std::erase(purchases_.Purchases, identifier)) storage_.Save(purchases_);
}
