// Players pull out pins in the right order, so that coal falls into a stove and warms somebody up.
#pragma once
#include "PlayedLevel.h"
#include "minigames/frame/MinigameLevels.h"

namespace pins {
class PullThePins final : public MinigameWithLevels<PullThePinsLevel> {
public:
    // The id has no "s" at the end. The player's progress is saved under it, and the configuration
    // uses it.
    static constexpr const char *GameId = "PullThePin", *archive = "PullThePins";

    explicit PullThePins(const MinigameServices& services)
        : MinigameWithLevels(GameId, archive, services) {}

    const std::shared_ptr<PlayedLevel>& Latest() const { return latest_; }  // or null

private:
    Routine CreateAttemptAt(const PullThePinsLevel* level, Attempt attempt) override;

    std::shared_ptr<PlayedLevel> latest_;
};

struct PullThePinsSystem {
    PullThePinsSystem(IMinigamesRegistry& registry, const MinigameServices& services);
    PullThePins minigame;
};
}  // namespace pins
