/*
 * Turns the service's events into analytics events. Two senders listen to the same MedvaneEvents:
 * one times how long a rewarded video takes to load and reports failures to show one, the other
 * reports what an ad has earned, to two analytics systems. Each sender remembers the latest
 * auction id by itself, so a load or revenue event that comes twice in a row isn't reported twice,
 * and neither sender disturbs the other. The consent reporter is separate from them and logs an
 * event for each call.
 */
#include "MedvaneAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/events/IExternalAnalytics.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <cmath>
#include <utility>

// Which optional fields have a value depends on Success: the fields about the ad after a load, the
// error fields after a failure. The quoted names are independent of the C++ names, so renaming a
// member doesn't rename the field.
void MedvaneRewardedVideoLoadEvent::Members(MemberList& m) {
    m("Success", Success);
    m("LoadTime", LoadTime);
    m("AuctionId", AuctionId);
    m("AdUnit", AdUnit);
    m("AdNetwork", AdNetwork);
    m("InstanceName", InstanceName);
    m("InstanceId", InstanceId);
    m("Ab", Ab);
    m("SegmentName", SegmentName);
    m("ErrorCode", ErrorCode);
    m("ErrorDescription", ErrorDescription);
    BasicEvent::Members(m);
}

void MedvaneRewardedVideoFailedToShowEvent::Members(MemberList& m) {
    m("ErrorCode", ErrorCode);
    m("ErrorDescription", ErrorDescription);
    m("AuctionId", AuctionId);
    m("AdUnit", AdUnit);
    m("AdNetwork", AdNetwork);
    m("InstanceName", InstanceName);
    m("InstanceId", InstanceId);
    m("Ab", Ab);
    m("SegmentName", SegmentName);
    BasicEvent::Members(m);
}

// The sender never sets CurrencyCode, which keeps its initial value "USD".
void MedvaneAdImpressionRevenueEvent::Members(MemberList& m) {
    m("Revenue", Revenue);
    m("LifeTimeRevenue", LifeTimeRevenue);
    m("CurrencyCode", CurrencyCode);
    m("Precision", Precision);
    m("Country", Country);
    m("AuctionId", AuctionId);
    m("AdUnit", AdUnit);
    m("AdNetwork", AdNetwork);
    m("InstanceName", InstanceName);
    m("InstanceId", InstanceId);
    m("Placement", Placement);
    m("Ab", Ab);
    m("SegmentName", SegmentName);
    BasicEvent::Members(m);
}

// The two consent events have no Members method of their own, because they add no fields to
// BasicEvent.
void AddMedvaneEvents(EventClasses& events) {
    events.Add<MedvaneRewardedVideoLoadEvent>();
    events.Add<MedvaneRewardedVideoFailedToShowEvent>();
    events.Add<MedvaneAdImpressionRevenueEvent>();
    events.Add<ConsentFormShownEvent>();
    events.Add<ConsentFormClosedEvent>();
}

void PersonalizedAdsConsentAnalyticsReporter::ReportConsentFormShown() {
    analytics_.LogEvent(ConsentFormShownEvent());
}
void PersonalizedAdsConsentAnalyticsReporter::ReportConsentFormClosed() {
    analytics_.LogEvent(ConsentFormClosedEvent());
}

// ---------------------------------------------------------------- videos
static void FillInAd(auto& event, const MedvaneAd& ad) {
    // Copies only the fields that the three events with ad details have in common. Country,
    // placement and revenue exist in the revenue event alone, so its sender sets them itself.
    event.AuctionId = ad.auctionId;
    event.AdUnit = ad.adUnit;
    event.AdNetwork = ad.adNetwork;
    event.InstanceName = ad.instanceName;
    event.InstanceId = ad.instanceId;
    event.Ab = ad.ab;
    event.SegmentName = ad.segmentName;
}

// eventReceived_ is the last member, so loadStart_ and latestAuctionId_ are already constructed
// when the handler is connected.
MedvaneRewardedVideoEventsSender::MedvaneRewardedVideoEventsSender(MedvaneEvents& events,
                                                                   IAnalytics& analytics)
    : analytics_(analytics),
      eventReceived_(
          events.EventReceived.Connect([this](const MedvaneEvent& event) { HandleEvent(event); })) {
}

void MedvaneRewardedVideoEventsSender::HandleEvent(const MedvaneEvent& event) {
    using enum MedvaneEventKind;
    switch (event.kind) {
        case SdkInitializationCompleted:
        // Both events mean that there's no video from now on. If another one arrives before a load
        // has ended, the measurement starts again from the later time.
        case RewardedVideoAdUnavailable: loadStart_ = frameClock.unscaledTime; break;
        // Ready comes from manual loading and Available from automatic loading. Both end the
        // measurement in the same way.
        case RewardedVideoAdReady:
        case RewardedVideoAdAvailable: ReportLoad(event, true); break;
        case RewardedVideoAdLoadFailed: ReportLoad(event, false); break;
        case RewardedVideoAdShowFailed: ReportFailedToShow(event); break;
        default: break;
    }
}

void MedvaneRewardedVideoEventsSender::ReportLoad(const MedvaneEvent& event, bool success) {
    // Takes the start time and clears it, so each start gives at most one report. After a failure,
    // for example, a retry that succeeds isn't reported unless a new start was recorded in
    // between.
    const std::optional<double> from = std::exchange(loadStart_, std::nullopt);
    const std::string& id = event.ad.auctionId;
    // Stores the new id while comparing it with the previous one. If "a" is stored, another "a" is
    // known, whereas "b" isn't known and replaces it. An empty id can't identify an ad, so it's
    // never known and leaves the stored id as it was.
    const bool isKnown = !id.empty() && std::exchange(latestAuctionId_, id) == id;
    if (!from || isKnown) return;
    MedvaneRewardedVideoLoadEvent load;
    load.Success = success;
    // The clock counts in seconds, the event in whole milliseconds, rounded down: from 10.0 to
    // 12.3456 gives 2345.
    load.LoadTime = std::floor((frameClock.unscaledTime - *from) * 1000);
    if (success) {
        FillInAd(load, event.ad);
    } else {
        load.ErrorCode = event.error.code;
        load.ErrorDescription = event.error.description;
    }
    analytics_.LogEvent(load);
}

// Leaves loadStart_ and latestAuctionId_ alone, so a failed show has no effect on the measurement
// of loads.
void MedvaneRewardedVideoEventsSender::ReportFailedToShow(const MedvaneEvent& event) {
    MedvaneRewardedVideoFailedToShowEvent failure;
    failure.ErrorCode = event.error.code;
    failure.ErrorDescription = event.error.description;
    FillInAd(failure, event.ad);
    analytics_.LogEvent(failure);
}

// ---------------------------------------------------------------- money
AdImpressionRevenueEventSender::AdImpressionRevenueEventSender(
    MedvaneEvents& events, IAnalytics& analytics, IExternalAnalytics& externalAnalytics)
    : analytics_(analytics),
      externalAnalytics_(externalAnalytics),
      eventReceived_(events.EventReceived.Connect([this](const MedvaneEvent& event) {
          if (event.kind == MedvaneEventKind::ImpressionDataReady) OnImpressionDataReady(event.ad);
      })) {}

void AdImpressionRevenueEventSender::OnImpressionDataReady(const MedvaneAd& ad) {
    // Ids a, a, b give two reports, because only the latest id is compared. Ads without an id are
    // all reported, as they can't be told apart.
    if (!ad.auctionId.empty() && std::exchange(latestAuctionId_, ad.auctionId) == ad.auctionId)
        return;
    MedvaneAdImpressionRevenueEvent event;
    // A missing revenue is reported as 0, because the field is required.
    event.Revenue = ad.revenue.value_or(0);
    event.LifeTimeRevenue = ad.lifetimeRevenue.value_or(0);
    event.Precision = ad.precision;
    event.Country = ad.country;
    event.Placement = ad.placement;
    FillInAd(event, ad);
    analytics_.LogEvent(event);
    // The same impression goes to the second system under other field names. Its guard is the
    // check above, so both systems get the same impressions.
    externalAnalytics_.Track("ad_revenue", {AdRevenueDTO{.AdPlatform = "Medvane",
                                                         .CurrencyCode = "USD",
                                                         .Revenue = ad.revenue.value_or(0),
                                                         .AdUnitId = ad.instanceId,
                                                         .AdUnitName = ad.instanceName,
                                                         .ImpressionId = ad.auctionId,
                                                         .NetworkName = ad.adNetwork,
                                                         .AdPlacementName = ad.placement,
                                                         .AdType = ad.adUnit}});
}
