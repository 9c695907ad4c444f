// Products that are being paid for: from just before the store is asked until the goods are granted
// or the payment has finally failed. A payment that arrives outside a purchase is only accepted for
// one of these.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <vector>

struct CurrentActivePurchases {
    std::vector<std::string> Purchases;
    void Members(MemberList& m) { m("CurrentActivePurchases", Purchases); }
};

class ActivePurchases {
public:
    bool Add(const std::string& identifier);  // false if it was there already
    void Remove(const std::string& identifier);
    bool HasActivePurchase(const std::string& identifier) const;
    const std::vector<std::string>& All() const { return purchases_.Purchases; }

private:
    PlayerPrefsSignedString slot_{"KorvaneModules.InAppPurchase.Data", "CurrentActivePurchases"};
    LocalStorageJSONObject<CurrentActivePurchases> storage_{slot_};
    CurrentActivePurchases purchases_ = storage_.Load();
};
