// Everything that is shown after a win, in order.
#pragma once
#include "ILevelCompletedSequencesRegistry.h"
#include "MainRewardsSequence.h"

// Can be gone through once: GetNext moves a sequence out to the caller and never goes back.
class LevelCompletedSequences : public ILevelCompletedSequences {
public:
    LevelCompletedSequences(const MainRewardsServices& mainRewards,
                            const std::vector<LevelCompletedEntry>& entries);
    std::unique_ptr<ILevelCompletedSequence> GetNext() override;

private:
    // The first element is the MainRewardsSequence, which is there even if no entry has rewards.
    std::vector<std::unique_ptr<ILevelCompletedSequence>> sequences_;
    std::size_t next_ = 0;
};

// Entries must be registered before Create or CreateAllValid is called, because a set of sequences
// that already exists doesn't get later ones.
class LevelCompletedSequencesFactory : public ILevelCompletedSequencesFactory,
                                       public ILevelCompletedSequencesRegistry {
public:
    explicit LevelCompletedSequencesFactory(const MainRewardsServices& mainRewards)
        : mainRewards_(mainRewards) {}

    void Register(LevelCompletedEntry entry) override;
    std::unique_ptr<ILevelCompletedSequences> Create() override {
        return std::make_unique<LevelCompletedSequences>(mainRewards_, entries_);
    }
    std::vector<std::unique_ptr<ILevelCompletedSequence>> CreateAllValid(
        const LevelPlayingContext& context) override;

private:
    const MainRewardsServices mainRewards_;
    // Register must stay the one place that inserts here, since its search relies on the order.
    std::vector<LevelCompletedEntry> entries_;  // sorted by orderOnWonLevel
};
