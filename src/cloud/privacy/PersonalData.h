// Sends the player's personal data to analytics: once, and again after each change.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "foundation/events/event.h"
#include "persistence/store/KorvanePlayerPrefs.h"

class EventClasses;
struct IAnalytics;
struct IApplicationLifeCycleEvents;
struct IPersonalProperties;

struct PersonalDataEvent : AnalyticsEvent {
    PersonalDataEvent() = default;
    explicit PersonalDataEvent(const IPersonalProperties& properties);

    OptionalParam<std::string> ProfileName, FirstName, LastName, DisplayName, Email, ProfileCountry,
        AdvertisingId, AdvertisingIdType, ExternalId, AccountType;
    RequiredParam<std::string> DeviceId;
    OptionalParam<std::string> IdentifierForVendor, AppSetId, AndroidId;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

class PersonalDataUpdateController {
public:
    PersonalDataUpdateController(IPersonalProperties& properties, IAnalytics& analytics,
                                 IApplicationLifeCycleEvents& lifeCycle);

private:
    void Update();

    const IPersonalProperties& properties_;
    IAnalytics& analytics_;
    PlayerPrefsSignedString fingerprint_{"personal-data", "personal-properties"};  // as last sent
    const Connection booted_, resumed_, changed_;
};

void AddPersonalDataEvents(EventClasses& events);
