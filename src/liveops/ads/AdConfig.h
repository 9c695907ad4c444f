// Where ads may be shown, and how often: the section "AdConfig" of the configuration.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

// For one place. A place without an entry is off.
struct RewardedVideoContextConfiguration {
    std::string rewardedVideoContext;  // an AdGroupContext
    bool isActive = false;
    int coolDownInSeconds = 0;  // after each video of this place
    int levelRequired = 0;
    int dailyLimit = 0;  // on a date of universal time; 0 is as much as 1

    void Members(MemberList& m) {
        m("RewardedVideoContext", rewardedVideoContext);
        m("IsActive", isActive);
        m("CoolDownInSeconds", coolDownInSeconds);
        m("LevelRequired", levelRequired);
        m("dailyLimit", dailyLimit);
    }
};

struct RewardedVideoConfiguration {
    std::vector<RewardedVideoContextConfiguration> rewardedVideoContextConfiguration;
    void Members(MemberList& m) {
        m("RewardedVideoContextConfiguration", rewardedVideoContextConfiguration);
    }
};

struct InterstitialConfiguration {
    int levelRequiredForInterstitials = 0;
    int minimumSecondsBetweenInterstitials = 0;
    int minimumSecondsBeforeFirstAd = 0;  // since the game came to this device
    int dailyLimit = 0;                   // below 1: none at all

    void Members(MemberList& m) {
        m("LevelRequiredForInterstitials", levelRequiredForInterstitials);
        m("MinimumSecondsBetweenInterstitials", minimumSecondsBetweenInterstitials);
        m("MinimumSecondsBeforeFirstAd", minimumSecondsBeforeFirstAd);
        m("DailyLimit", dailyLimit);
    }
};

// These two are only carried along.
struct AcquisitionChannel {
    std::string id, network, campaign, adGroup, creative, label;
    void Members(MemberList& m) {
        m("ID", id);
        m("Network", network);
        m("Campaign", campaign);
        m("AdGroup", adGroup);
        m("Creative", creative);
        m("Label", label);
    }
};
struct CountryCodeContainer {
    std::vector<std::string> countryCodes;
    void Members(MemberList& m) { m("CountryCodes", countryCodes); }
};

struct AdConfiguration {
    RewardedVideoConfiguration rewardedVideoConfiguration;
    InterstitialConfiguration interstitialConfiguration;
    std::vector<AcquisitionChannel> acquisitionChannels;
    CountryCodeContainer countries;

    void Members(MemberList& m) {
        m("RewardedVideoConfiguration", rewardedVideoConfiguration);
        m("InterstitialConfiguration", interstitialConfiguration);
        m("AquisitionChannels", acquisitionChannels);  // documents write it so
        m("Countries", countries);
    }
};

struct AdConfigContainer {
    AdConfiguration active;
    void Members(MemberList& m) { m("Default", active); }
};
