// What any answer of the service may bring along.
#pragma once
#include "foundation/events/event.h"

#include <cstdint>
#include <string>
#include <string_view>

class Json;

struct ICloudResponseEvents {
    virtual ~ICloudResponseEvents() = default;
    Event<const Json&, std::string_view> MetaDataReceived;  // and the endpoint's path
    Event<std::int64_t> ServerTimeUpdated;                  // seconds since 1970
};

struct IServerInformation {
    virtual ~IServerInformation() = default;
    virtual std::int64_t GetServerTime() const = 0;          // the last one that came
    virtual std::int64_t GetServerTimeReceived() const = 0;  // by this machine's clock
    virtual std::string GetNonceSession() const = 0;
    virtual std::string GetNonceValue() const = 0;
};
