// The properties of this build, from content/BuildProperties.json.
#pragma once
#include "foundation/values/build_properties.h"

struct ShippedBuildProperties : IBuildProperties {
    static constexpr const char* path = BuildProperties::path;
    int GetBuildId() const override;
};
