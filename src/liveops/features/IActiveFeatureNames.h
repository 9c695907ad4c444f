// Comma-separated lists of the runs in which the player takes part. They're read for each analytics
// event, so reading them must not log any.
#pragma once
#include <string>

struct IActiveFeatureNames {
    virtual ~IActiveFeatureNames() = default;
    virtual std::string GetCommaSeparatedListOfActiveFeatureIds() const = 0;
    virtual std::string GetCommaSeparatedListOfActiveFeatureTypes() const = 0;  // with duplicates
};
