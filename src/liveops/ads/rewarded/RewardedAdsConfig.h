// The "RewardedAds" section of the configuration: what videos pay at each place, and from which
// level on.
#pragma once
#include "IRewardedAdsSequence.h"

struct RewardsPerAdData {
    bool onlyGiveOneRewardRandomly = false;
    std::vector<WeightedGameItemAmount> rewards;

    void Members(MemberList& m) {
        m("OnlyGiveOneRewardRandomly", onlyGiveOneRewardRandomly);
        m("Rewards", rewards);
    }
};

struct RewardedAdsSequenceData {
    int mainProgressionRequirement = 0;  // number of main levels that the player must have won
    bool enabled = false;
    std::vector<RewardsPerAdData> rewardsPerAd;

    void Members(MemberList& m) {
        m("MainProgressionRequirement", mainProgressionRequirement);
        m("Enabled", enabled);
        m("RewardsPerAd", rewardsPerAd);
    }
};

struct RewardedAdsContextSequencesData {
    std::string context;
    bool enabled = false;
    int cooldownInSeconds = 0;              // has no effect: use the one in "AdConfig"
    int timesAllowedPerLevelAttempt = 0;    // 0: no limit
    int requiredAttemptsBeforeShowing = 0;  // failed ones since the last won main level
    int randomChanceToShow = 100;           // percent
    // The first that fits is used, so the one with the highest requirement must come first.
    std::vector<RewardedAdsSequenceData> rewardedAdsSequences;

    void Members(MemberList& m) {
        m("Context", context);
        m("Enabled", enabled);
        m("CooldownInSeconds", cooldownInSeconds);
        m("TimesAllowedPerLevelAttempt", timesAllowedPerLevelAttempt);
        m("RequiredAttemptsBeforeShowing", requiredAttemptsBeforeShowing);
        m("RandomChanceToShow", randomChanceToShow);
        m("RewardedAdsSequences", rewardedAdsSequences);
    }
};

struct RewardedAdsConfig {
    std::vector<RewardedAdsContextSequencesData> contextSequences;
    void Members(MemberList& m) { m("ContextSequences", contextSequences); }
};
