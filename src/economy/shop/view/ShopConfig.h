// The section "Shop" of the configuration: the packs for sale, and which of them are seen first.
#pragma once
#include "economy/shop/Purchase.h"

#include <memory>

// A package with a price. Its style says how it's drawn; one with a style that nobody knows isn't
// shown.
struct ShopGemPackConfig {
    std::string Id, StyleId;
    std::shared_ptr<Purchase> purchase;  // none if this program doesn't know its kind

    void Members(MemberList& m);
};

struct ShopSpecialPackConfig {
    std::string Id, StyleId;
    std::string Title, Subtitle;  // source texts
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
