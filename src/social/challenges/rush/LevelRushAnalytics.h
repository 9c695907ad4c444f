// Reports the player's progress on the mail run to analytics.
#pragma once
#include "ILevelRush.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;

// What the events for moving forward and back have in common. The claim event stays outside, as it
// reports a street and not a position.
struct LevelRushBaseEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceID;
    RequiredParam<int> CurrentProgress, TierReached;
    void Members(MemberList& m) override;
};

struct LevelRushProgressedEvent : LevelRushBaseEvent {
    EventInfo Info() const override;
};

struct LevelRushRegressedEvent : LevelRushBaseEvent {
    // The stage before the fall. The drop is this minus CurrentProgress, and can be 0 if no level
    // of the street had been won.
    RequiredParam<int> PreviousProgress;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct LevelRushRewardClaimedEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceID;
    RequiredParam<int> TierClaimed;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddLevelRushEvents(EventClasses& classes);

class LevelRushAnalytics {
public:
    LevelRushAnalytics(const ILevelRushActivator& activator,
                       const ILevelRushProgression& progression,
                       ILevelRushProgressionEvents& progressionEvents, ILevelRushRewards& rewards,
                       IAnalytics& analytics);

private:
    // Holding these is the object's whole job: it has no methods to call after construction.
    const Connection progressed_, regressed_, claimed_;
};
