// Whether this build is too old for the player's document in the cloud.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <string>

struct CompatibilityStatus {
    bool IsSynchronizationEnabled = true;
    std::optional<std::string> RequiredApplicationVersion;
};

struct IUserSettingsStatus {
    virtual ~IUserSettingsStatus() = default;
    Event<const CompatibilityStatus&> CompatibilityStatusUpdated;
    virtual CompatibilityStatus GetCompatibilityStatus() const = 0;
};
