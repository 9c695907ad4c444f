// The library of the company that measures which advertisements players come from.
#pragma once
#include "analytics/events/ExternalValue.h"

#include <functional>

struct IAttribraSdk {
    virtual ~IAttribraSdk() = default;
    // Call this before Initialize. The handler runs on the main thread, with a number from 0 to 63.
    virtual void SetConversionValueUpdatedHandler(std::function<void(int value)> handler) = 0;
    virtual void SetCredentials(const std::string& apiKey, const std::string& apiSecret) = 0;
    virtual void SetGlobalProperty(const std::string& name, const std::string& value) = 0;
    virtual void Initialize() = 0;

    virtual void Purchase(const InAppPurchaseDTO& purchase) = 0;
    virtual void AdRevenue(const AdRevenueDTO& revenue) = 0;
    // The value may be empty.
    virtual void Event(const std::string& name, const ExternalValue& value) = 0;
};
