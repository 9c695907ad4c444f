/*
 * Two ways to pay for a row of videos: a list that is used up term by term, and one set of rewards
 * that is paid again each time. Only StepToNextTerm changes anything, so the rewards can be looked
 * up repeatedly without moving on. The lists are const, so pointers to their rewards stay valid as
 * long as the sequence lives.
 */
#pragma once
#include "IRewardedAdsSequence.h"

// Each video has its own rewards.
class RewardedAdsSequence : public IRewardedAdsSequence {
public:
    explicit RewardedAdsSequence(std::vector<AdRewards> adRewards)
        : adRewards_(std::move(adRewards)) {}

    // With 2 videos, the terms are 1 and 2. The second step makes it 3, which is past the end.
    bool CompletedSequence() const override { return SequenceLength() < CurrentSequenceTerm(); }
    int CurrentSequenceTerm() const override { return sequenceIndex_ + 1; }
    int SequenceLength() const override { return int(adRewards_.size()); }
    void StepToNextTerm() override { ++sequenceIndex_; }
    const AdRewards* GetRewardsForNextAd() const override {
        return CompletedSequence() ? nullptr : &adRewards_[std::size_t(sequenceIndex_)];
    }
    const std::vector<AdRewards>& GetRewardsForAllTerms() const override { return adRewards_; }

private:
    const std::vector<AdRewards> adRewards_;
    int sequenceIndex_ = 0;
};

// All videos have the same rewards, and there is no last one.
class RewardedAdSingleSequence : public IRewardedAdsSequence {
public:
    explicit RewardedAdSingleSequence(AdRewards adRewards) : adRewards_{std::move(adRewards)} {}

    bool CompletedSequence() const override { return false; }
    int CurrentSequenceTerm() const override { return 0; }
    int SequenceLength() const override { return 1; }
    void StepToNextTerm() override {}
    const AdRewards* GetRewardsForNextAd() const override { return &adRewards_.front(); }
    const std::vector<AdRewards>& GetRewardsForAllTerms() const override { return adRewards_; }

private:
    const std::vector<AdRewards> adRewards_;
};
