// The current configuration.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <memory>

struct IConfigurationRepositoryGetter {
    virtual ~IConfigurationRepositoryGetter() = default;
    // Null if no section has this type.
    virtual std::shared_ptr<const void> GetConfig(TypeId type) const = 0;
};

struct IConfigurationRepository {
    virtual ~IConfigurationRepository() = default;
    // The document's version. It's sent along when a newer one is requested.
    virtual int GetVersion() const = 0;
    Event<> ConfigurationUpdated;
};

struct IConfigurationUpdateController {
    virtual ~IConfigurationUpdateController() = default;
    virtual void UpdateRepository() = 0;
    // Applies a downloaded document, and stores it. Ignores documents that are incomplete and,
    // until boot has completed, those that have broken an earlier start.
    virtual void UpdateRepository(const Json& rawConfiguration) = 0;
    virtual void ResetRepository() = 0;  // back to the shipped configuration
    // Overrides these members of a section until the program ends, even if a new configuration
    // arrives. Returns an error message, or an empty string.
    virtual std::string OverrideSection(std::string_view section, std::string_view json) = 0;
};
