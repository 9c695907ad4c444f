#pragma once
#include "cloud/requests/ITargetingParametersHandler.h"

struct IInstallTime;
struct ISystemInfo;

class TargetingParametersHandler : public ITargetingParametersHandler {
public:
    void RegisterTargetingParametersProvider(const ITargetingParametersProvider& provider) override;
    Json GetTargetingParameters() const override;

private:
    std::vector<const ITargetingParametersProvider*> allProviders_;
};

// Parameters that the client itself can provide.
class CloudTargetingParametersProvider : public ITargetingParametersProvider {
public:
    CloudTargetingParametersProvider(const IInstallTime& installTime, const ISystemInfo& systemInfo)
        : installTime_(installTime), systemInfo_(systemInfo) {}
    Json GetAdditionalTargetingParameters() const override;

private:
    const IInstallTime& installTime_;
    const ISystemInfo& systemInfo_;
};
