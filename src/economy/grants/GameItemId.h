// Identifies an item that the game can give: the domain names the module that owns it, and the key
// is unique there. Documents and templates write "Inventory.Coin".
#pragma once
#include "foundation/random/guid.h"
#include "foundation/records/members.h"

#include <vector>

struct GameItemId {
    std::string domain, item;

    bool operator==(const GameItemId&) const = default;
    std::string ToString() const { return domain + "." + item; }  // always has a dot, unlike ToText
};

inline std::string ToText(const GameItemId& id) {
    return id.domain.empty() ? id.item : id.ToString();
}

// Splits at the last dot. Text without a dot is a key without a domain.
inline bool FromText(std::string_view text, GameItemId& id) {
    const std::size_t dot = text.rfind('.');
    const bool plain = dot == text.npos;
    id = {std::string(plain ? "" : text.substr(0, dot)),
          std::string(plain ? text : text.substr(dot + 1))};
    return true;
}

struct GameItemAmount {
    GameItemId id;
    int amount = 0;  // seconds for unlimited items

    bool operator==(const GameItemAmount&) const = default;
    void Members(MemberList& m) {
        m("id", id);
        m("amount", amount);
    }
};

// Items that are granted together. The same id may appear more than once.
struct GameItemsPackage {
    std::string id = NewGuid();  // never stored: a package gets a new id whenever it is read
    std::vector<GameItemAmount> items;

    void Members(MemberList& m) { m("items", items); }
    void OnMembersRead() { id = NewGuid(); }
};

struct GameItemsDistributionPackage {
    GameItemsPackage package;
    // The reason for analytics: "Shop", "levelCompleted". Season passes also use it to recognise
    // what the player has paid for: see IsPaidFor in SeasonPassItems.cpp.
    std::string descriptionOfOrigin;
    // For grants that each of a player's machines can make on its own. The name must be the same on
    // all machines and used for nothing else, not even the prize of the next run. When the machines
    // synchronise, the grant then counts once.
    std::string commonName = {};
};
