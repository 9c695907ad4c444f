// Analytics events about the player's progress in the attic.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct HiddenItemData;
struct IAnalytics;
struct IFindHiddenItemsActivator;

struct HiddenItemsBaseEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceId;
    void Members(MemberList& m) override;
};

struct HiddenItemsToolsReceivedEvent : HiddenItemsBaseEvent {
    RequiredParam<int> CurrentToolCount;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct HiddenItemsItemMissEvent : HiddenItemsBaseEvent {
    RequiredParam<int> BoardX, BoardY, CurrentToolCount;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct HiddenItemsItemHitEvent : HiddenItemsItemMissEvent {
    RequiredParam<std::string> ItemId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct HiddenItemsTierCompletedEvent : HiddenItemsBaseEvent {
    RequiredParam<int> CompletedTier;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct HiddenItemsRewardsReceivedEvent : HiddenItemsBaseEvent {
    RequiredParam<int> CompletedTier;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddHiddenItemsEvents(EventClasses& classes);

class HiddenItemsAnalytics {
public:
    HiddenItemsAnalytics(IAnalytics& analytics, const IFindHiddenItemsActivator& activator)
        : analytics_(analytics), activator_(activator) {}

    void LogToolsReceived(int currentToolCount) const;
    void LogItemHit(int boardX, int boardY, const std::string& itemId, int currentToolCount) const;
    void LogItemMiss(int boardX, int boardY, int currentToolCount) const;
    // Tiers are counted from 1.
    void LogTierCompleted(int completedTier) const;
    void LogRewardsReceived(int completedTier) const;

private:
    template <class Event> Event Make() const;

    IAnalytics& analytics_;
    const IFindHiddenItemsActivator& activator_;
};
