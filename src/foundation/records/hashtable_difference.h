#pragma once
#include "json.h"

// Finds where a new tree differs from the current one. Numbers and texts are equal if they look the
// same: 5 and "5".
class HashtableDifference {
public:
    static bool AnyDifference(const Json& currentTable, const Json& newTable);

    // Adds entries such as "lives.count": 3 to pathsToChange and "lives.offer": true to
    // pathsToRemove, with rootPath in front. A changed list counts as one change.
    static void CollectDiffPaths(const Json& currentTable, const Json& newTable,
                                 const std::string& rootPath, Json& pathsToChange,
                                 Json& pathsToRemove);

    // Applies such changes, with paths from the top. Missing tables on the way are created.
    static void Apply(Json& table, const Json& pathsToChange, const Json& pathsToRemove);
};
