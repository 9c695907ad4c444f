// What the outside service tells of itself and its ads.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>

enum class MedvaneEventKind {
    SdkInitializationCompleted,
    ImpressionDataReady,  // what an ad has earned
    SegmentReceived,

    RewardedVideoAdAvailable,  // fetched by itself
    RewardedVideoAdUnavailable,
    RewardedVideoAdReady,  // asked for
    RewardedVideoAdLoadFailed,
    RewardedVideoAdOpened,
    RewardedVideoAdRewarded,
    RewardedVideoAdClicked,
    RewardedVideoAdShowFailed,
    RewardedVideoAdClosed,

    InterstitialAdReady,
    InterstitialAdLoadFailed,
    InterstitialAdOpened,
    InterstitialAdClicked,
    InterstitialAdShowSucceeded,
    InterstitialAdShowFailed,
    InterstitialAdClosed
};

struct MedvaneAd {
    std::string auctionId;  // another one for each ad, from its loading to its end
    std::string adUnit, adNetwork, instanceName, instanceId, ab, country, segmentName;
    std::optional<double> revenue;

    // Only with ImpressionDataReady.
    std::string placement, precision, allData;
    std::optional<int> conversionValue;
    std::optional<double> lifetimeRevenue;

    void Members(MemberList& m);
};

struct MedvaneError {
    int code = 0;  // 0: there is none
    std::string description;

    void Members(MemberList& m);
};

struct MedvaneReward {
    std::string placementName, rewardName;
    int rewardAmount = 0;
};

struct MedvaneEvent {
    MedvaneEventKind kind;
    MedvaneAd ad = {};  // of all that speak of one
    MedvaneError error = {};
    MedvaneReward reward = {};
    std::string segment = {};
};
