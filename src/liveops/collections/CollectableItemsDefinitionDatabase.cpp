/*
 * Looks up collections and items in the database, and loads that database from the templates'
 * data. The lookups search in order, so the first collection wins if an id occurs twice. The list
 * of ids for the schema comes from the same data.
 */
#include "CollectableItemsDefinitionDatabase.h"

#include "engine/node/templates.h"
#include "foundation/collections/contains.h"

const CollectionDefinition* CollectableItemsDefinitionDatabase::GetCollectionDefinition(
    std::string_view id) const {
    // The result points into collections, so it's only valid until that vector changes.
    const auto found = std::ranges::find(collections, id, &CollectionDefinition::id);
    return found == collections.end() ? nullptr : &*found;
}

bool CollectableItemsDefinitionDatabase::Has(const GameItemId& gameItemId) const {
    return std::ranges::any_of(collections, [&](const CollectionDefinition& one) {
        return Contains(one.items, gameItemId, &ItemDefinition::gameItemId);
    });
}

// Returns a copy. Without stored data it's an empty database, so callers need no check for null.
CollectableItemsDefinitionDatabase DefinitionAssetLocator::GetDefinitionDatabase() {
    using Database = CollectableItemsDefinitionDatabase;
    const auto* const written = Templates::Current().FindData<Database>(Database::path);
    return written ? *written : Database();
}

const std::vector<std::string>& CollectableItemsCollectionsEnumExtractor::Extract() {
    // Filled on the first call and kept until the program ends, so later changes to the data don't
    // show up here.
    static const std::vector<std::string> ids = [] {
        std::vector<std::string> all;
        for (const auto& one : DefinitionAssetLocator::GetDefinitionDatabase().collections)
            all.push_back(one.id);
        return all;
    }();
    return ids;
}
