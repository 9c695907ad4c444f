#include "LevelCompletedSequences.h"

#include "level/pieces/PieceSequences.h"
#include "level/rewards/ILevelRewardsSequenceFactory.h"

std::unique_ptr<ILevelCompletedSequence> LevelCompletedSequences::GetNext() {
    switch (++index_) {
        case 0:
            return std::make_unique<MainRewardsSequence>(s_.mainRewards,
                                                         MainRewardsSequence::Chunks());
        case 1: return s_.levelRewards.Create();
        case 2: return std::make_unique<PieceProgressSequence>(s_.pieces);
        case 3: return std::make_unique<PieceUnlockedSequence>(s_.pieces);
        default: return nullptr;
    }
}

std::vector<std::unique_ptr<ILevelCompletedSequence>>
LevelCompletedSequencesFactory::CreateAllValid(const LevelPlayingContext& context) {
    std::vector<std::unique_ptr<ILevelCompletedSequence>> valid;
    const auto all = Create();
    while (auto sequence = all->GetNext())
        if (sequence->ShouldSequenceRun(context)) valid.push_back(std::move(sequence));
    return valid;
}
