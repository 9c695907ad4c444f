// Lists with commas of the runs in which the player takes part. They are read for each event, so
// reading them tells analytics nothing.
#pragma once
#include <string>

struct IActiveFeatureNames {
    virtual ~IActiveFeatureNames() = default;
    virtual std::string GetCommaSeparatedListOfActiveFeatureIds() const = 0;
    virtual std::string GetCommaSeparatedListOfActiveFeatureTypes() const = 0;  // with repeats
};
