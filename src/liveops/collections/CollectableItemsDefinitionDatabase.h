// The collections, and the items that belong to each.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/types/schema.h"

struct ItemDefinition {
    GameItemId gameItemId;
    void Members(MemberList& m) { m("gameItemId", gameItemId); }
};

struct CollectionDefinition {
    std::string id;
    std::vector<ItemDefinition> items;

    void Members(MemberList& m) {
        m("id", id);
        m("items", items);
    }
};

struct CollectableItemsDefinitionDatabase {
    static constexpr const char* path = "CollectableItems/CollectionDatabase";

    std::vector<CollectionDefinition> collections;

    void Members(MemberList& m) { m("collections", collections); }
    const CollectionDefinition* GetCollectionDefinition(std::string_view id) const;  // or null
    bool Has(const GameItemId& gameItemId) const;  // true if any collection contains it
};

struct DefinitionAssetLocator {
    static CollectableItemsDefinitionDatabase GetDefinitionDatabase();
};

// The collection ids that the configuration may use.
struct CollectableItemsCollectionsEnumExtractor : ICustomSchemaEnumValuesProvider {
    static constexpr auto identifier = "CollectableItemsCollections";
    static const std::vector<std::string>& Extract();  // read once

    std::vector<std::string> GetValues() const override { return Extract(); }
    std::string GetEnumIdentifier() const override { return identifier; }
};
