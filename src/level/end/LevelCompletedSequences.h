// The order in which the screen of a won level shows things.
#pragma once
#include "MainRewardsSequence.h"

struct ILevelRewardsSequenceFactory;
struct IPieceProgressionController;

struct LevelCompletedSequencesServices {
    MainRewardsServices& mainRewards;
    ILevelRewardsSequenceFactory& levelRewards;
    IPieceProgressionController& pieces;
};

class LevelCompletedSequences : public ILevelCompletedSequences {
public:
    explicit LevelCompletedSequences(const LevelCompletedSequencesServices& services)
        : s_(services) {}
    std::unique_ptr<ILevelCompletedSequence> GetNext() override;

private:
    const LevelCompletedSequencesServices s_;
    int index_ = -1;
};

class LevelCompletedSequencesFactory : public ILevelCompletedSequencesFactory {
public:
    explicit LevelCompletedSequencesFactory(const LevelCompletedSequencesServices& services)
        : services_(services) {}
    std::unique_ptr<ILevelCompletedSequences> Create() override {
        return std::make_unique<LevelCompletedSequences>(services_);
    }
    std::vector<std::unique_ptr<ILevelCompletedSequence>> CreateAllValid(
        const LevelPlayingContext& context) override;

private:
    const LevelCompletedSequencesServices services_;
};
