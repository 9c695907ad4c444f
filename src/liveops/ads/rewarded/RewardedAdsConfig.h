// What videos pay at each place, and from when on: the section "RewardedAds" of the configuration.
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
    int mainProgressionRequirement = 0;  // so many main levels are won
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
    int cooldownInSeconds = 0;              // that of "AdConfig" counts: nothing starts this one
    int timesAllowedPerLevelAttempt = 0;    // 0: as often as one likes
    int requiredAttemptsBeforeShowing = 0;  // at this level, without a win
    int randomChanceToShow = 100;           // percent
    std::vector<RewardedAdsSequenceData> rewardedAdsSequences;  // the first that fits counts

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
