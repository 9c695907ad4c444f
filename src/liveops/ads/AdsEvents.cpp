/*
 * Names the members of each ad event for a MemberList and registers the event types. A derived
 * event lists its own members first and then calls its base, so a completed video passes
 * ForceClose, the shared video members and those of BasicEvent. The impression events add no
 * members and use the inherited list.
 */
#include "AdsEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

void RewardedVideoPlacementDisplayedEvent::Members(MemberList& m) {
    m("Location", Location);
    m("Rewards", Rewards);
    m("TransactionId", TransactionId);
    BasicEvent::Members(m);
}

void RewardedVideoBasicEvent::Members(MemberList& m) {
    m("Location", Location);
    m("Rewards", Rewards);
    m("AdProvider", AdProvider);
    m("TransactionId", TransactionId);
    m("UniqueIdentifier", UniqueIdentifier);
    m("AdsContext", AdsContext);
    BasicEvent::Members(m);
}

void RewardedVideoCompletedEvent::Members(MemberList& m) {
    m("ForceClose", ForceClose);
    RewardedVideoBasicEvent::Members(m);
}

void InterstitialBasicEvent::Members(MemberList& m) {
    m("AdProvider", AdProvider);
    m("TransactionId", TransactionId);
    m("UniqueIdentifier", UniqueIdentifier);
    BasicEvent::Members(m);
}

void InterstitialCompletedEvent::Members(MemberList& m) {
    m("DidForceClose", DidForceClose);
    InterstitialBasicEvent::Members(m);
}

// Only the five events that are sent are added. The two basic ones just hold shared members.
void AddAdsEvents(EventClasses& events) {
    events.Add<RewardedVideoPlacementDisplayedEvent>();
    events.Add<RewardedVideoImpressionEvent>();
    events.Add<RewardedVideoCompletedEvent>();
    events.Add<InterstitialImpressionEvent>();
    events.Add<InterstitialCompletedEvent>();
}
