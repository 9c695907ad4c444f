// Grandmother's trunk has been tipped out. Players put things from the heap on a shelf, where three
// equal ones disappear.
#pragma once
#include "PlayedHeap.h"
#include "minigames/frame/MinigameLevels.h"

namespace heap {
class TripleMatch final : public MinigameWithLevels<TripleMatchLevel> {
public:
    static constexpr const char *GameId = "TripleMatch", *archive = "TripleMatch";

    explicit TripleMatch(const MinigameServices& services)
        : MinigameWithLevels(GameId, archive, services) {}

    Routine PlayLevel(PlayLevelData playLevelData, EnumeratorResult<bool> wonLevel) override;
    std::shared_ptr<IFlow> CreateFlow(TripleMatchLevel level) override;
    const std::shared_ptr<PlayedHeap>& Latest() const { return latest_; }  // or null

private:
    Routine CreateAttemptAt(const TripleMatchLevel* level, Attempt attempt) override;

    std::shared_ptr<PlayedHeap> latest_;
};

struct TripleMatchSystem {
    TripleMatchSystem(IMinigamesRegistry& registry, const MinigameServices& services);
    TripleMatch minigame;
};
}  // namespace heap
