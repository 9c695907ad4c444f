// The properties of this build, from content/BuildProperties.json.
#pragma once
#include "foundation/values/build_properties.h"

struct ShippedBuildProperties : IBuildProperties {
    int GetBuildId() const override;
};
