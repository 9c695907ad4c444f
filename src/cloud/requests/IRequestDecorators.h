// What others add to the body of requests. Register while modules are built.
#pragma once
#include "foundation/records/json.h"

// To "context", with each request.
struct IContextDecorationProvider {
    virtual ~IContextDecorationProvider() = default;
    virtual std::string GetKey() const = 0;
    virtual std::string GetValue() const = 0;  // empty: nothing is added
};

struct IContextDecorator {
    virtual ~IContextDecorator() = default;
    virtual void Register(const IContextDecorationProvider& provider) = 0;
};

// Beside the parameters, with requests to some endpoints.
struct IRequestMetaDataDecorator {
    virtual ~IRequestMetaDataDecorator() = default;
    virtual std::string GetMetaDataKey() const = 0;
    virtual Json GetMetaDataValue(std::string_view endPoint) const = 0;
    virtual std::vector<std::string> GetEndPoints() const = 0;  // a star stands for one word
};

struct IRequestMetaDataDecoratorRegistry {
    virtual ~IRequestMetaDataDecoratorRegistry() = default;
    virtual void RegisterProvider(const IRequestMetaDataDecorator& decorator) = 0;
};
