// The device as the host sees it.
#pragma once
#include "IActivityEvents.h"
#include "ISystemInfo.h"

class Host;

class HostActivityEvents : public IActivityEvents {
public:
    explicit HostActivityEvents(Host& host);

private:
    Connection focus_, pause_, quit_;
};

struct HostSystemInfo : ISystemInfo {
    std::string GetDeviceId() const override;
    std::string GetVersionCode() const override;
    std::string GetVersionName() const override;
};
