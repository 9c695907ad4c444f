// Passes milestones on to the adapters of all outside services, in the order of their registration.
#pragma once
#include "IExternalAnalytics.h"
#include "foundation/collections/contains.h"

#include <vector>

class ExternalAnalytics : public IExternalAnalytics {
public:
    void RegisterListener(IExternalAnalyticsListener& listener) override {
        if (!Contains(listeners_, &listener)) listeners_.push_back(&listener);
    }
    void Track(std::string_view eventName, const ExternalValue& value) override {
        for (IExternalAnalyticsListener* const listener : listeners_)
            listener->Track(eventName, value);
    }

private:
    std::vector<IExternalAnalyticsListener*> listeners_;
};
