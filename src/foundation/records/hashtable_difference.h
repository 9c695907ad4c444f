#pragma once
#include "json.h"

// Where a new tree differs from the current one. Numbers and texts are equal when they read the
// same: 5 and "5".
class HashtableDifference {
public:
    static bool AnyDifference(const Json& currentTable, const Json& newTable);

    // Adds "lives.count": 3 to the paths to change, and "lives.offer": true to those to remove,
    // each behind the root path. A changed list is one change.
    static void CollectDiffPaths(const Json& currentTable, const Json& newTable,
                                 const std::string& rootPath, Json& pathsToChange,
                                 Json& pathsToRemove);

    // The other way round, with paths from the top. Tables on the way to a new value are made.
    static void Apply(Json& table, const Json& pathsToChange, const Json& pathsToRemove);
};
