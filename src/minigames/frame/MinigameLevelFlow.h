// The story of one level, the same for all minigames: it is set up, played, lost and tried again,
// or won, and cleared away.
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
    std::string name;             // that its views begin with
    CreateAttempt createAttempt;  // gives none, and a line in the log, when it can't be played
    // After each level comes a view of its own, such as "TopsGameWin" or "TopsGameLose", and no
    // second try.
    bool hasOwnResultViews = false;
};

// It begins behind a curtain and ends behind one.
class MinigameLevelFlow final : public IFlow {
public:
    MinigameLevelFlow(const MinigameServices& services, MinigameLevelSource source,
                      PlayLevelData playLevelData, EnumeratorResult<bool> wonLevelResult)
        : s_(services),
          source_(std::move(source)),
          playLevelData_(std::move(playLevelData)),
          wonLevelResult_(std::move(wonLevelResult)) {}

    Routine Run() override;

    // None unless the player has a level before him that isn't decided.
    IMinigameAttempt* PlayedAttempt() const { return isPlayed_ ? try_.attempt.get() : nullptr; }

private:
    struct Try {
        std::shared_ptr<IMinigameAttempt> attempt;
        Ref<IMinigameGameView> gameView;
        Fiber lesson;
    };

    Routine Setup();
    Routine LevelAttempt();
    Routine ResolveAttemptResult(EnumeratorResult<bool> retry);
    Routine LevelCompleteFlow();
    Routine OwnResultFlow();
    Routine RetryFlow(EnumeratorResult<bool> retry);
    void CleanUp(Try& old) const;
    using Told = void (IMinigameAnalytics::*)(const std::string& minigameId, int levelIndex);
    void Tell(Told what) const;

    const MinigameServices& s_;
    const MinigameLevelSource source_;
    const PlayLevelData playLevelData_;
    EnumeratorResult<bool> wonLevelResult_;
    bool isPlayed_ = false;
    Try try_;
};
