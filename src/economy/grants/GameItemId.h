// What the game can give: each thing has a domain, which says who owns it, and a key in there.
// Documents and templates write "Inventory.Coin".
#pragma once
#include "foundation/random/guid.h"
#include "foundation/records/members.h"

#include <vector>

struct GameItemId {
    std::string domain, item;

    bool operator==(const GameItemId&) const = default;
    std::string ToString() const { return domain + "." + item; }  // only for messages
};

inline std::string ToText(const GameItemId& id) {
    return id.domain.empty() ? id.item : id.ToString();
}

// The last dot counts. Without one there is only a key.
inline bool FromText(std::string_view text, GameItemId& id) {
    const std::size_t dot = text.rfind('.');
    const bool plain = dot == text.npos;
    id = {std::string(plain ? "" : text.substr(0, dot)),
          std::string(plain ? text : text.substr(dot + 1))};
    return true;
}

struct GameItemAmount {
    GameItemId id;
    int amount = 0;  // of what is unlimited for a while: seconds

    bool operator==(const GameItemAmount&) const = default;
    void Members(MemberList& m) {
        m("id", id);
        m("amount", amount);
    }
};

// What is granted together. The same id may stand in it several times.
struct GameItemsPackage {
    std::string id = NewGuid();  // never stored: each package that is read has a new one
    std::vector<GameItemAmount> items;

    void Members(MemberList& m) { m("items", items); }
    void OnMembersRead() { id = NewGuid(); }
};

struct GameItemsDistributionPackage {
    GameItemsPackage package;
    std::string descriptionOfOrigin;  // "Shop", "levelCompleted": analytics names it as the reason
    // For what each machine of a player can give by itself: all call it the same, and nothing else
    // has that name, not even the prize of the next run. So it counts once when they meet.
    std::string commonName = {};
};
