// The analytics events about the outside service: how long its videos take to load, which errors
// occur, and what ads have earned.
#pragma once
#include "MedvaneEvents.h"
#include "PersonalizedAdsFormController.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;
struct IExternalAnalytics;

struct MedvaneRewardedVideoLoadEvent : BasicEvent {
    RequiredParam<bool> Success;
    RequiredParam<double> LoadTime;  // milliseconds
    OptionalParam<std::string> AuctionId, AdUnit, AdNetwork, InstanceName, InstanceId, Ab,
        SegmentName;
    OptionalParam<int> ErrorCode;
    OptionalParam<std::string> ErrorDescription;

    EventInfo Info() const override { return {.name = "medvaneRewardedVideoLoad"}; }
    void Members(MemberList& m) override;
};

struct MedvaneRewardedVideoFailedToShowEvent : BasicEvent {
    RequiredParam<int> ErrorCode;
    RequiredParam<std::string> ErrorDescription, AuctionId, AdUnit, AdNetwork, InstanceName,
        InstanceId, Ab;
    OptionalParam<std::string> SegmentName;

    EventInfo Info() const override { return {.name = "medvaneRewardedVideoFailedToShow"}; }
    void Members(MemberList& m) override;
};

struct MedvaneAdImpressionRevenueEvent : BasicEvent {
    RequiredParam<double> Revenue, LifeTimeRevenue;
    RequiredParam<std::string> CurrencyCode = std::string("USD");
    RequiredParam<std::string> Precision, Country, AuctionId, AdUnit, AdNetwork, InstanceName,
        InstanceId, Placement, Ab;
    OptionalParam<std::string> SegmentName;

    EventInfo Info() const override { return {.name = "medvaneAdImpressionRevenue"}; }
    void Members(MemberList& m) override;
};

struct ConsentFormShownEvent : BasicEvent {
    EventInfo Info() const override { return {.name = "cmpShown"}; }
};
struct ConsentFormClosedEvent : BasicEvent {
    EventInfo Info() const override { return {.name = "cmpClosed"}; }
};

void AddMedvaneEvents(EventClasses& events);

class PersonalizedAdsConsentAnalyticsReporter : public IPersonalizedAdsConsentAnalyticsReporter {
public:
    explicit PersonalizedAdsConsentAnalyticsReporter(IAnalytics& analytics)
        : analytics_(analytics) {}
    void ReportConsentFormShown() override;
    void ReportConsentFormClosed() override;

private:
    IAnalytics& analytics_;
};

// Measures how long videos take to load: from the moment when the service has started, or has run
// out of videos, until the next one has loaded or failed to load.
class MedvaneRewardedVideoEventsSender {
public:
    MedvaneRewardedVideoEventsSender(MedvaneEvents& events, IAnalytics& analytics);

private:
    void HandleEvent(const MedvaneEvent& event);
    void ReportLoad(const MedvaneEvent& event, bool success);
    void ReportFailedToShow(const MedvaneEvent& event);

    IAnalytics& analytics_;
    std::optional<double> loadStart_;
    std::string latestAuctionId_;  // the last ad's auctionId, because events may arrive twice
    const Connection eventReceived_;
};

class AdImpressionRevenueEventSender {
public:
    AdImpressionRevenueEventSender(MedvaneEvents& events, IAnalytics& analytics,
                                   IExternalAnalytics& externalAnalytics);

private:
    void OnImpressionDataReady(const MedvaneAd& ad);

    IAnalytics& analytics_;
    IExternalAnalytics& externalAnalytics_;
    std::string latestAuctionId_;  // the last ad's auctionId, because events may arrive twice
    const Connection eventReceived_;
};
