// With these interfaces, other modules add to the bodies of requests. Register them while modules
// are created.
#pragma once
#include "foundation/records/json.h"

// Adds to "context" in every request.
struct IContextDecorationProvider {
    virtual ~IContextDecorationProvider() = default;
    virtual std::string GetKey() const = 0;
    virtual std::string GetValue() const = 0;  // empty: nothing is added
};

struct IContextDecorator {
    virtual ~IContextDecorator() = default;
    virtual void Register(const IContextDecorationProvider& provider) = 0;
};

// Adds a member next to the parameters, in requests to some endpoints.
struct IRequestMetaDataDecorator {
    virtual ~IRequestMetaDataDecorator() = default;
    virtual std::string GetMetaDataKey() const = 0;
    virtual Json GetMetaDataValue(std::string_view endPoint) const = 0;
    // Patterns, in which a star matches one word. If an endpoint matches several patterns, only the
    // one that was registered first is used.
    virtual std::vector<std::string> GetEndPoints() const = 0;
};

struct IRequestMetaDataDecoratorRegistry {
    virtual ~IRequestMetaDataDecoratorRegistry() = default;
    virtual void RegisterProvider(const IRequestMetaDataDecorator& decorator) = 0;
};
