// Reports the player's progress with super magic to analytics.
#pragma once
#include "ISuperMagic.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;
struct IFeatureActivation;

struct SuperMagicBaseEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceID;  // empty if the run has already ended
    void Members(MemberList& m) override;
};

struct SuperMagicAcquiredEvent : SuperMagicBaseEvent {
    EventInfo Info() const override;
};

struct SuperMagicLostEvent : SuperMagicBaseEvent {
    EventInfo Info() const override;
};

struct SuperMagicProgressChangedEvent : SuperMagicBaseEvent {
    RequiredParam<int> CurrentProgress;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddSuperMagicEvents(EventClasses& classes);

class SuperMagicAnalytics {
public:
    SuperMagicAnalytics(const IFeatureActivation& activation, ISuperMagic& superMagic,
                        IAnalytics& analytics);

private:
    const Connection connections_[3];
};
