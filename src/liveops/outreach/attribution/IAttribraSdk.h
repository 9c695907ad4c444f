// The library of those who measure where players come from.
#pragma once
#include "analytics/events/ExternalValue.h"

#include <functional>

struct IAttribraSdk {
    virtual ~IAttribraSdk() = default;
    // Before its start. Called on the main thread, with a number from 0 to 63.
    virtual void SetConversionValueUpdatedHandler(std::function<void(int value)> handler) = 0;
    virtual void SetCredentials(const std::string& apiKey, const std::string& apiSecret) = 0;
    virtual void SetGlobalProperty(const std::string& name, const std::string& value) = 0;
    virtual void Initialize() = 0;

    virtual void Purchase(const InAppPurchaseDTO& purchase) = 0;
    virtual void AdRevenue(const AdRevenueDTO& revenue) = 0;
    virtual void Event(const std::string& name, const ExternalValue& value) = 0;  // may have none
};
