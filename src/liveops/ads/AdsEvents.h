// The analytics events about ads.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

// Derives from BasicEvent directly, because no provider is known when only the button has
// appeared.
struct RewardedVideoPlacementDisplayedEvent : BasicEvent {
    RequiredParam<std::string> Location, Rewards, TransactionId;

    // This name starts with a capital letter, the other four with a small one.
    EventInfo Info() const override { return {.name = "RewardedVideoPlacementDisplayed"}; }
    void Members(MemberList& m) override;
};

// The members that the impression and the completion share. It sets no event name, so each derived
// event has to override Info.
struct RewardedVideoBasicEvent : BasicEvent {
    RequiredParam<std::string> Location, Rewards, AdProvider, TransactionId;
    // Unset if the provider gave an empty identifier.
    OptionalParam<std::string> UniqueIdentifier;
    OptionalParam<std::string> AdsContext;  // the player's reason for watching

    void Members(MemberList& m) override;
};

struct RewardedVideoImpressionEvent : RewardedVideoBasicEvent {
    EventInfo Info() const override { return {.name = "rewardedVideoImpression"}; }
};

struct RewardedVideoCompletedEvent : RewardedVideoBasicEvent {
    RequiredParam<std::string> ForceClose;  // the reason; empty if the video closed normally

    EventInfo Info() const override { return {.name = "rewardedVideoCompleted"}; }
    void Members(MemberList& m) override;
};

// Has no Location or Rewards, as a full-screen ad is tied to no place and gives no reward.
struct InterstitialBasicEvent : BasicEvent {
    RequiredParam<std::string> AdProvider, TransactionId;
    OptionalParam<std::string> UniqueIdentifier;

    void Members(MemberList& m) override;
};

struct InterstitialImpressionEvent : InterstitialBasicEvent {
    EventInfo Info() const override { return {.name = "interstitialImpression"}; }
};

struct InterstitialCompletedEvent : InterstitialBasicEvent {
    // Only a flag, while a rewarded video sends the reason as text.
    RequiredParam<bool> DidForceClose;

    EventInfo Info() const override { return {.name = "interstitialCompleted"}; }
    void Members(MemberList& m) override;
};

void AddAdsEvents(EventClasses& events);
