// The id that the game's web service has given to this installation.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <string>

struct IInstallId {
    virtual ~IInstallId() = default;
    Event<> ValueSet;  // raised even if it's the same again

    virtual const std::optional<std::string>& Get() const = 0;
    virtual void Set(std::string installId) = 0;
    virtual bool IsSet() const = 0;  // false for an empty id
    virtual void Delete() = 0;
};
