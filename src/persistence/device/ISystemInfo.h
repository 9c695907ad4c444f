// Facts of the device and of the program.
#pragma once
#include <string>

struct ISystemInfo {
    virtual ~ISystemInfo() = default;
    virtual std::string GetDeviceId() const = 0;
    virtual std::string GetVersionCode() const = 0;  // a whole number that grows with each release
    virtual std::string GetVersionName() const = 0;  // "1.4.2"
};
