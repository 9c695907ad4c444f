// Analytics events about seasons.
#pragma once
#include "ISeasonPassFeature.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;
struct ISeasonPassPointsReader;
struct ISeasonPassPurchaser;
struct ISeasonPassRewardsClaimer;
struct ISeasonPassStageEvents;
struct ISeasonPassStageResolver;
struct SeasonPassRewardIdentifier;

struct SeasonPassBaseEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceId;  // empty if the season has already ended
    void Members(MemberList& m) override;
};

struct SeasonPassReceivePointsEvent : SeasonPassBaseEvent {
    RequiredParam<int> TotalPoints;
    RequiredParam<bool> PurchasedSeasonPass;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct SeasonPassStageAchievedEvent : SeasonPassBaseEvent {
    RequiredParam<int> Stage, Points;
    RequiredParam<bool> PurchasedSeasonPass;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct SeasonPassClaimRewardEvent : SeasonPassBaseEvent {
    RequiredParam<int> Stage, Tier;
    RequiredParam<bool> PurchasedSeasonPass;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct SeasonPassPurchasedEvent : SeasonPassBaseEvent {
    RequiredParam<int> SeasonPassStage;
    RequiredParam<std::string> Origin;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddSeasonPassEvents(EventClasses& classes);

struct SeasonPassAnalyticsServices {
    IAnalytics& analytics;
    const ISeasonPassActiveFeatureRetriever& season;
    ISeasonPassPurchaser& purchaser;
    ISeasonPassPointsReader& points;
    const ISeasonPassStageResolver& stages;
    ISeasonPassStageEvents& stageEvents;
    ISeasonPassRewardsClaimer& claimer;
};

class SeasonPassAnalyticsSender : public ISeasonPassFeatureInitializer {
public:
    explicit SeasonPassAnalyticsSender(const SeasonPassAnalyticsServices& services)
        : services_(services) {}
    void Initialize() override;
    void Teardown() override { connections_.clear(); }

private:
    template <class T> T Begin() const;
    void LogPointsReceivedEvent() const;
    void LogNewStageEvent() const;
    void LogRewardClaimedEvent(const SeasonPassRewardIdentifier& rewardIdentifier) const;
    void LogPurchasedEvent(const std::string& purchaseContext) const;

    const SeasonPassAnalyticsServices services_;
    std::vector<Connection> connections_;
};
