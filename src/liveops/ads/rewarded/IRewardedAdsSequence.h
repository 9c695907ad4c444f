// What the videos of a place pay, one term for each.
#pragma once
#include "economy/grants/GameItemId.h"

struct WeightedGameItemAmount {
    GameItemAmount gameItemAmount;
    int weight = 0;  // where one of several is drawn

    void Members(MemberList& m) {
        m("GameItemAmount", gameItemAmount);
        m("Weight", weight);
    }
};

struct AdRewards {
    std::vector<WeightedGameItemAmount> weightedRewards;
    bool useRandomWeightedReward = false;  // pays one of them, else all

    std::vector<GameItemAmount> Rewards() const {
        std::vector<GameItemAmount> all;
        for (const WeightedGameItemAmount& one : weightedRewards) all.push_back(one.gameItemAmount);
        return all;
    }
};

struct IRewardedAdsSequence {
    virtual ~IRewardedAdsSequence() = default;
    virtual bool CompletedSequence() const = 0;   // nothing is left to pay
    virtual int CurrentSequenceTerm() const = 0;  // the next one, counted from 1
    virtual int SequenceLength() const = 0;
    virtual void StepToNextTerm() = 0;                         // after each video that was watched
    virtual const AdRewards* GetRewardsForNextAd() const = 0;  // or null
    virtual const std::vector<AdRewards>& GetRewardsForAllTerms() const = 0;
};
