// Makes the links that count how often advertisements are clicked and seen.
#pragma once
#include "MobileMeasurementPartner.h"

struct ISystemInfo;

class AttribraMobileMeasurementPartner : public IMobileMeasurementPartner {
public:
    explicit AttribraMobileMeasurementPartner(const ISystemInfo& systemInfo)
        : systemInfo_(systemInfo) {}

    std::string Name() const override { return "attribra"; }
    std::optional<std::string> GetClickTrackingUrl(const std::string& gameId,
                                                   const std::string& trackerToken,
                                                   const AdvertisingInfo& info) const override;
    std::optional<std::string> GetImpressionTrackingUrl(const std::string& gameId,
                                                        const std::string& trackerToken,
                                                        const AdvertisingInfo& info) const override;

private:
    std::optional<std::string> MakeUrl(const char* host, const std::string& gameId,
                                       const std::string& trackerToken,
                                       const AdvertisingInfo& info) const;

    const ISystemInfo& systemInfo_;
};
