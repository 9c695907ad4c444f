// What the ad service reports: ads were loaded, shown, clicked or closed, or have failed.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>

enum class MedvaneEventKind {
    SdkInitializationCompleted,
    ImpressionDataReady,  // what an ad has earned
    SegmentReceived,

    RewardedVideoAdAvailable,  // loaded automatically
    RewardedVideoAdUnavailable,
    RewardedVideoAdReady,  // loaded on request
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
    std::string auctionId;  // unique for each ad, and the same from loading to closing
    std::string adUnit, adNetwork, instanceName, instanceId, ab, country, segmentName;
    std::optional<double> revenue;

    // Listeners only read these in ImpressionDataReady events.
    std::string placement, precision, allData;
    std::optional<int> conversionValue;
    std::optional<double> lifetimeRevenue;

    void Members(MemberList& m);
};

struct MedvaneError {
    int code = 0;  // 0: no error
    std::string description;

    void Members(MemberList& m);
};

struct MedvaneReward {
    std::string placementName, rewardName;
    int rewardAmount = 0;
};

struct MedvaneEvent {
    MedvaneEventKind kind;
    MedvaneAd ad = {};  // only in events about an ad
    MedvaneError error = {};
    MedvaneReward reward = {};
    std::string segment = {};
};
