// The configuration that is in force.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <memory>

struct IConfigurationRepositoryGetter {
    virtual ~IConfigurationRepositoryGetter() = default;
    // None for a type that no section has.
    virtual std::shared_ptr<const void> GetConfig(TypeId type) const = 0;
};

struct IConfigurationRepository {
    virtual ~IConfigurationRepository() = default;
    virtual int GetVersion()
        const = 0;  // of the document; sent to the server when a newer one is asked for
    Event<> ConfigurationUpdated;
};

struct IConfigurationUpdateController {
    virtual ~IConfigurationUpdateController() = default;
    virtual void UpdateRepository() = 0;
    virtual void UpdateRepository(
        const Json& rawConfiguration) = 0;  // a downloaded document; it is stored
    virtual void ResetRepository() = 0;     // back to the shipped one
    // Lays the members of a document over a section, whatever is in force, until the program ends.
    // Says what is wrong with it, or nothing.
    virtual std::string LayOver(std::string_view section, std::string_view json) = 0;
};
