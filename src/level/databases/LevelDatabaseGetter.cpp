/*
 * Keeps pointers to the registered databases in the order of registration and finds one by
 * comparing ids from the front. The databases aren't owned here, so each must live as long as it
 * can be looked up.
 */
#include "LevelDatabaseGetter.h"

#include <algorithm>
#include <stdexcept>

ILevelDatabase* LevelDatabaseGetter::Find(const std::string& id) const {
    const auto found = std::ranges::find_if(
        databases_, [&](const ILevelDatabase* database) { return database->Id() == id; });
    return found == databases_.end() ? nullptr : *found;
}

ILevelDatabase& LevelDatabaseGetter::Get(const std::string& levelDatabaseId) const {
    if (ILevelDatabase* const database = Find(levelDatabaseId)) return *database;
    throw std::out_of_range("No level database found for id: " + levelDatabaseId);
}

void LevelDatabaseGetter::Register(ILevelDatabase& levelDatabase) {
    if (!Find(levelDatabase.Id())) databases_.push_back(&levelDatabase);
}
