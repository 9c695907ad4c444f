#include "ActivePurchases.h"

#include <algorithm>

bool ActivePurchases::HasActivePurchase(const std::string& identifier) const {
    return std::ranges::find(purchases_.Purchases, identifier) != purchases_.Purchases.end();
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
