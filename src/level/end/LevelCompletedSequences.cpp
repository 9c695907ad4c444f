/*
 * Keeps the registered entries sorted and turns them into sequences for one view. Creation merges
 * the sequences with rewards into one MainRewardsSequence at the front and leaves the others in
 * their order. CreateAllValid then takes them out one by one and drops those that don't want to
 * run in this context.
 */
#include "LevelCompletedSequences.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- the order
// These are names of classes. If you rename a class, rename it here as well, otherwise it comes
// last. Names without a registered sequence are ignored.
static constexpr std::string_view orderOnWonLevel[] = {
    // shown together with the level's rewards
    "WinStreakSequenceChunk",
    "CollectionEventSequenceChunk",
    "AttemptsTournamentSequenceChunk",
    "AftermathAdsSequenceChunk",
    // after that, one at a time
    "CollectionEventRewardsSequence",
    "LevelRewardsSequence",
    "PieceProgressSequence",
    "PieceUnlockedSequence",
};

// The key is the place in the list, then whether the entry follows that class.
// LevelRewardsSequence has (5, false), a follower of it (5, true) and PieceProgressSequence (6,
// false). Unlisted classes get the end of the list, (8, false). The followed class must be listed,
// but needn't be registered.
static auto GetSortKey(const LevelCompletedEntry& entry) {
    const bool follows = !entry.after.empty();
    const auto found = std::ranges::find(orderOnWonLevel, follows ? entry.after : entry.name);
    if (follows && found == std::end(orderOnWonLevel))
        throw std::logic_error(
            Format("{0} can't follow {1}, because orderOnWonLevel doesn't list {1}", entry.name,
                   entry.after));
    return std::pair(found, follows);
}

void LevelCompletedSequencesFactory::Register(LevelCompletedEntry entry) {
    // upper_bound puts an entry behind those with an equal key, so these stay in the order of
    // registration. If GetSortKey throws, the list is unchanged.
    const auto place = std::ranges::upper_bound(entries_, GetSortKey(entry), {}, GetSortKey);
    entries_.insert(place, std::move(entry));
}

// ---------------------------------------------------------------- for one view
LevelCompletedSequences::LevelCompletedSequences(const MainRewardsServices& mainRewards,
                                                 const std::vector<LevelCompletedEntry>& entries) {
    MainRewardsSequence::Chunks chunks;
    for (const LevelCompletedEntry& entry : entries) {
        auto sequence = entry.create();
        if (auto* const chunk = dynamic_cast<ILevelCompletedSequenceWithRewards*>(sequence.get())) {
            // The cast pointer refers to the same object, so `sequence` must give it up, or it
            // would delete the chunk at the end of this pass.
            sequence.release();
            chunks.emplace_back(chunk);
        } else {
            sequences_.push_back(std::move(sequence));
        }
    }
    sequences_.insert(sequences_.begin(),
                      std::make_unique<MainRewardsSequence>(mainRewards, std::move(chunks)));
}

std::unique_ptr<ILevelCompletedSequence> LevelCompletedSequences::GetNext() {
    return next_ < sequences_.size() ? std::move(sequences_[next_++]) : nullptr;
}

std::vector<std::unique_ptr<ILevelCompletedSequence>>
LevelCompletedSequencesFactory::CreateAllValid(const LevelPlayingContext& context) {
    std::vector<std::unique_ptr<ILevelCompletedSequence>> valid;
    const auto all = Create();
    // Ends at the null pointer that GetNext returns after the last sequence.
    while (auto sequence = all->GetNext())
        if (sequence->ShouldSequenceRun(context)) valid.push_back(std::move(sequence));
    return valid;
}
