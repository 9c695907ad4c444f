// The player's current personal data. Unknown values are empty.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IPersonalProperties {
    virtual ~IPersonalProperties() = default;
    Event<> AnyValueUpdated;  // something may have changed

    virtual std::string ProfileName() const = 0;
    virtual std::string ProfileCountry() const = 0;
    virtual std::string ExternalId() const = 0;
    virtual std::string Email() const = 0;
    virtual std::string FirstName() const = 0;
    virtual std::string LastName() const = 0;
    virtual std::string DisplayName() const = 0;
    virtual std::string AccountType() const = 0;
    virtual std::string AdvertisingId() const = 0;
    virtual std::string AdvertisingIdType() const = 0;
    virtual std::string DeviceId() const = 0;
    virtual std::string IdentifierForVendor() const = 0;
    virtual std::string AppSetId() const = 0;
    virtual std::string AndroidId() const = 0;
};
