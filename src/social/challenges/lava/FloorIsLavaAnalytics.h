// Reports the player's progress in the jam challenge to analytics.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "foundation/events/event.h"

class EventClasses;
struct IAnalytics;
struct IBattleRoyaleActivator;
struct IBattleRoyaleEvents;
struct IBattleRoyaleProgression;

// Holds the fields that all three events share. A subclass with a field of its own overrides
// Members and has to call this version too.
struct FloorIsLavaBaseEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceID;
    RequiredParam<int> CurrentProgress, PlayersAlive, AttemptNumber;
    void Members(MemberList& m) override;
};

struct FloorIsLavaProgressedEvent : FloorIsLavaBaseEvent {
    EventInfo Info() const override;
};

struct FloorIsLavaFailedEvent : FloorIsLavaBaseEvent {
    EventInfo Info() const override;
};

struct FloorIsLavaRewardClaimedEvent : FloorIsLavaBaseEvent {
    RequiredParam<int> RewardAmount;  // the player's share
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddFloorIsLavaEvents(EventClasses& classes);

class FloorIsLavaAnalyticsListener {
public:
    // Keeps using all four arguments' challenge through its handlers, so the analytics, activator
    // and progression must live at least as long as the connections.
    FloorIsLavaAnalyticsListener(IAnalytics& analytics, const IBattleRoyaleActivator& activator,
                                 const IBattleRoyaleProgression& progression,
                                 IBattleRoyaleEvents& events);

private:
    // Members are initialised in the order of this declaration, which the constructor's list
    // follows.
    const Connection failed_, reset_, started_, updated_, paid_;
};
