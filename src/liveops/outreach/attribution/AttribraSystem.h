// Forwards the game's external analytics events to the measurement library, and registers the
// partner that makes tracking links.
#pragma once
#include "AttribraMobileMeasurementPartner.h"
#include "IAttribraSdk.h"
#include "analytics/events/AnalyticsEvent.h"
#include "analytics/events/IExternalAnalytics.h"

class Commands;
class EventClasses;
class ServedAttribution;
struct IAnalytics;
struct IConstantsProvider;
struct IWebRequestFactory;

struct SKAdNetworkConversionValueUpdatedEvent : BasicEvent {
    RequiredParam<int> ConversionValue;  // from 0 to 63
    RequiredParam<std::string> Provider;

    EventInfo Info() const override { return {.name = "sKAdNetworkConversionValueUpdated"}; }
    void Members(MemberList& m) override;
};
void AddAttributionEvents(EventClasses& events);

class AttribraExternalAnalyticsListener : public IExternalAnalyticsListener {
public:
    explicit AttribraExternalAnalyticsListener(IAttribraSdk& sdk) : sdk_(sdk) {}
    void Track(std::string_view eventName, const ExternalValue& value) override;

private:
    IAttribraSdk& sdk_;
};

class AttribraSystem {
public:
    AttribraSystem(IExternalAnalytics& externalAnalytics, IAnalytics& analytics,
                   const ISystemInfo& systemInfo, IMobileMeasurementPartnerRegistry& registry,
                   IAttribraSdk& sdk, const IConstantsProvider& constants);

    AttribraExternalAnalyticsListener listener;
    AttribraMobileMeasurementPartner partner;
    std::function<void(int value)> conversionValueUpdated;
};

// "Attribution.Print", and commands for trying out the library.
class AttributionCommands {
public:
    AttributionCommands(Commands& commands, AttribraSystem& system, const ISystemInfo& systemInfo,
                        ServedAttribution& sdk, IWebRequestFactory& web);

private:
    static Routine Print(Commands* commands, const ServedAttribution* sdk, IWebRequestFactory* web);
};
