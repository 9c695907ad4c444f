/*
 * Reads the build id from the loaded template data, or uses the default properties if there are
 * none.
 */
#include "BuildSupport.h"

#include "engine/node/templates.h"

int ShippedBuildProperties::GetBuildId() const {
    const auto* const properties = Templates::Current().FindData<BuildProperties>(path);
    return properties ? properties->GetBuildId() : BuildProperties().GetBuildId();
}
