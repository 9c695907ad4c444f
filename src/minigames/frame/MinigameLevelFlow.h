// The flow of one level, which is the same for all minigames. Sets the level up, lets the player
// try it, again after a loss if the minigame allows that, and cleans up.
#pragma once
#include "IMinigame.h"
#include "IMinigameAttempt.h"
#include "IMinigameViews.h"
#include "MinigameServices.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"

class MinigameAssets;

struct MinigameLevelSource {
    using CreateAttempt =
        std::function<Routine(EnumeratorResult<std::shared_ptr<IMinigameAttempt>>)>;

    MinigameAssets& assets;
    std::string name;  // the names of its views start with this
    // The result is null if the level can't be played; the reason is in the log.
    CreateAttempt createAttempt;
    // The minigame has views of its own for won and lost levels, such as "TileMatchGameWin" and
    // "TileMatchGameLose". The flow ends after them, so a lost level can't be tried again.
    bool hasOwnResultViews = false;
};

// The screen is covered when this starts and when it ends.
class MinigameLevelFlow final : public IFlow {
public:
    MinigameLevelFlow(const MinigameServices& services, MinigameLevelSource source,
                      PlayLevelData playLevelData, EnumeratorResult<bool> wonLevelResult)
        : services_(services),
          source_(std::move(source)),
          playLevelData_(std::move(playLevelData)),
          wonLevelResult_(std::move(wonLevelResult)) {}

    Routine Run() override;

    // The attempt that the player is busy with. Null before it starts and once it's over.
    IMinigameAttempt* CurrentAttempt() const { return isPlaying_ ? try_.attempt.get() : nullptr; }

private:
    struct Try {
        std::shared_ptr<IMinigameAttempt> attempt;
        Ref<IMinigameGameView> gameView;
        Fiber tutorial;
    };

    Routine Setup();
    Routine LevelAttempt();
    Routine ResolveAttemptResult(EnumeratorResult<bool> retry);
    Routine LevelCompleteFlow();
    Routine OwnResultFlow();
    Routine RetryFlow(EnumeratorResult<bool> retry);
    void CleanUp(Try& old) const;
    using Told = void (IMinigameAnalytics::*)(const std::string& minigameId, int levelIndex);
    void SendEvent(Told what) const;

    const MinigameServices& services_;
    const MinigameLevelSource source_;
    const PlayLevelData playLevelData_;
    EnumeratorResult<bool> wonLevelResult_;
    bool isPlaying_ = false;
    Try try_;
};
