// Events for what any answer of the service may contain.
#pragma once
#include "foundation/events/event.h"

#include <cstdint>
#include <string>
#include <string_view>

class Json;

struct ICloudResponseEvents {
    virtual ~ICloudResponseEvents() = default;
    Event<const Json&, std::string_view> MetaDataReceived;  // with the endpoint's path
    Event<std::int64_t> ServerTimeUpdated;                  // seconds since 1970
};

struct IServerInformation {
    virtual ~IServerInformation() = default;
    virtual std::int64_t GetServerTime() const = 0;          // from the latest answer
    virtual std::int64_t GetServerTimeReceived() const = 0;  // by this machine's clock
    virtual std::string GetNonceSession() const = 0;
    virtual std::string GetNonceValue() const = 0;
};
