// What any answer of the service may bring along.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <string_view>

class Json;

struct ICloudResponseEvents {
    virtual ~ICloudResponseEvents() = default;
    Event<const Json&, std::string_view> MetaDataReceived;  // and the endpoint's path
    Event<int> ServerTimeUpdated;                           // seconds since 1970
};

struct IServerInformation {
    virtual ~IServerInformation() = default;
    virtual int GetServerTime() const = 0;          // the last one that came
    virtual int GetServerTimeReceived() const = 0;  // by this machine's clock
    virtual std::string GetNonceSession() const = 0;
    virtual std::string GetNonceValue() const = 0;
};
