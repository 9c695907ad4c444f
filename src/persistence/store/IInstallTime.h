// When the game was first installed on this device.
#pragma once
#include <cstdint>

struct IInstallTime {
    virtual ~IInstallTime() = default;
    virtual std::int64_t GetSecondsSinceFirstInstall() const = 0;
};
