// Configuration section "Shop": the packs for sale, and which of them are shown first.
#pragma once
#include "economy/shop/Purchase.h"

#include <memory>

// A package with a price. The style chooses its template; packs with an unknown style aren't shown.
struct ShopGemPackConfig {
    std::string Id, StyleId;
    std::shared_ptr<Purchase> purchase;  // null if this version doesn't know its kind

    void Members(MemberList& m);
};

struct ShopSpecialPackConfig {
    std::string Id, StyleId;
    std::string Title, Subtitle;  // untranslated; pass to L::Get
    std::shared_ptr<Purchase> purchase;

    void Members(MemberList& m);
};

struct ShopConfig {
    std::vector<ShopSpecialPackConfig> SpecialPacks;
    std::vector<std::string> FirstShownSpecialPacks;  // by their identifiers, in this order
    std::vector<ShopGemPackConfig> GemPacks;
    std::vector<std::string> FirstShownGemPacks;

    void Members(MemberList& m);
};
