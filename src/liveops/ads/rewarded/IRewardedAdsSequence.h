// The rewards of a place's videos in order. The functions below call each video a term.
#pragma once
#include "economy/grants/GameItemId.h"

struct WeightedGameItemAmount {
    GameItemAmount gameItemAmount;
    int weight = 0;  // only used if one of several rewards is drawn

    void Members(MemberList& m) {
        m("GameItemAmount", gameItemAmount);
        m("Weight", weight);
    }
};

struct AdRewards {
    std::vector<WeightedGameItemAmount> weightedRewards;
    bool useRandomWeightedReward = false;  // true: pays one of them; false: all

    std::vector<GameItemAmount> Rewards() const {
        std::vector<GameItemAmount> all;
        for (const WeightedGameItemAmount& one : weightedRewards) all.push_back(one.gameItemAmount);
        return all;
    }
};

struct IRewardedAdsSequence {
    virtual ~IRewardedAdsSequence() = default;
    virtual bool CompletedSequence() const = 0;   // there are no more rewards
    virtual int CurrentSequenceTerm() const = 0;  // the next term, from 1; 0 if all are the same
    virtual int SequenceLength() const = 0;
    virtual void StepToNextTerm() = 0;                         // call this after each watched video
    virtual const AdRewards* GetRewardsForNextAd() const = 0;  // null if there are no more
    virtual const std::vector<AdRewards>& GetRewardsForAllTerms() const = 0;
};
