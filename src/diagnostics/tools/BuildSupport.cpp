#include "BuildSupport.h"

#include "boot/di/Container.h"
#include "engine/node/content_check.h"

static constexpr const char* path = "BuildProperties";

int ShippedBuildProperties::GetBuildId() const {
    const auto* const properties = Templates::Current().FindData<BuildProperties>(path);
    return properties ? properties->GetBuildId() : BuildProperties().GetBuildId();
}

void RegisterBuildSupport(Container& c) {
    c.AddClass<ShippedBuildProperties>("BuildSupportSystemBuilder").As<IBuildProperties>();
}

void RegisterBuildSupportFiles() { RegisterData<BuildProperties>(path); }
