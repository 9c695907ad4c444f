/*
 * Lists the fields of the configuration under their keys, with notes for the people who edit them.
 */
#include "CollectableItemsConfig.h"

#include "CollectableItemsDefinitionDatabase.h"

// Ties Identifier to the ids from CollectableItemsCollectionsEnumExtractor, which reports the same
// identifier.
static const SchemaNote collectionIds{.schemaEnum =
                                          CollectableItemsCollectionsEnumExtractor::identifier};

void CollectableItemsCollectionConfig::Members(MemberList& m) {
    m("Identifier", Identifier,
      {"This ID should only be selected once in the list", 0, &collectionIds});
    m("Rewards", Rewards);
    m("UnlockLevel", UnlockLevel, "From what level can the player use this collection?");
}

void CollectableItemsConfig::Members(MemberList& m) {
    // The key isn't the name of the field, so the two can't be derived from each other.
    m("Collections", CollectionConfig);
    m("ConvertedItemPointsNeededForNewCardPoint", ConvertedItemPointsNeededForNewCardPoint,
      "Determines how many item points are needed to get a new card point");
}
