// When the game came to this device.
#pragma once
#include <cstdint>

struct IInstallTime {
    virtual ~IInstallTime() = default;
    virtual std::int64_t GetSecondsSinceFirstInstall() const = 0;
};
