// The "AdConfig" section of the configuration: where and how often ads may be shown.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

// The settings of one place in the game. Places without an entry show no videos. A place with
// several videos in a row (see "RewardedAds") must have no coolDownInSeconds, and a dailyLimit of
// at least as many. Otherwise, the later videos never appear.
struct RewardedVideoContextConfiguration {
    std::string rewardedVideoContext;  // an AdGroupContext, such as "OutOfLives"
    bool isActive = false;
    int coolDownInSeconds = 0;  // between two videos at this place
    int levelRequired = 0;      // not used
    int dailyLimit = 0;         // videos per day (UTC); 0 also allows one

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
    int levelRequiredForInterstitials = 0;  // not used
    int minimumSecondsBetweenInterstitials = 0;
    int minimumSecondsBeforeFirstAd = 0;  // after the installation
    int dailyLimit = 0;                   // per day (UTC); 0: no full-screen ads

    void Members(MemberList& m) {
        m("LevelRequiredForInterstitials", levelRequiredForInterstitials);
        m("MinimumSecondsBetweenInterstitials", minimumSecondsBetweenInterstitials);
        m("MinimumSecondsBeforeFirstAd", minimumSecondsBeforeFirstAd);
        m("DailyLimit", dailyLimit);
    }
};

// AcquisitionChannel and CountryCodeContainer are only read. The game doesn't use them.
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
        m("AquisitionChannels", acquisitionChannels);  // the configuration has this spelling
        m("Countries", countries);
    }
};

struct AdConfigContainer {
    AdConfiguration active;
    void Members(MemberList& m) { m("Default", active); }
};
