// Plays single levels without the game around them: a list, a level, its end, and the list again.
#pragma once
#include "LevelTestingViews.h"
#include "board/goals/ILevelAttempt.h"
#include "board/play/IGameboardAccess.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/full_screen.h"

struct IViewStack;

struct LevelTestingServices {
    IViewStack& viewStack;
    IFullScreenManager& fullScreenManager;
    IGameboardAccess& gameboardAccess;
    ILevelAssetDatabaseGetter& levelDatabases;
};

// What is on the screen of it, for commands.
struct LevelTestingState {
    Ref<LevelSelectView> list;
    std::weak_ptr<IGameboardFacade> board;
};

enum class StartingSequence { Play, Skip };

class PlayFlow {
public:
    PlayFlow(IViewStack& viewStack, std::shared_ptr<IGameboardFacade> gameboardFacade,
             StartingSequence startingSequence = StartingSequence::Play)
        : viewStack_(viewStack),
          gameboardFacade_(std::move(gameboardFacade)),
          startingSequence_(startingSequence) {}

    Routine Run();
    Event<BoardState> LevelAttemptCompleted;

private:
    Routine RevealAndPlay(EnumeratorResult<BoardState> attemptResult);
    Routine RevealPieces();
    Routine PlayLevel(EnumeratorResult<BoardState> attemptResult);

    IViewStack& viewStack_;
    const std::shared_ptr<IGameboardFacade> gameboardFacade_;
    const StartingSequence startingSequence_;
};

class LevelSelectionPlayFlow : public IFlow,
                               public IFullScreenOwner,
                               public std::enable_shared_from_this<LevelSelectionPlayFlow> {
public:
    // With a board it shows only that, without list and starting sequence.
    LevelSelectionPlayFlow(const LevelTestingServices& services, LevelTestingState& state,
                           std::shared_ptr<IGameboardFacade> board = nullptr)
        : s_(services), state_(state), board_(std::move(board)) {}

    Routine Run() override;

    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    static constexpr int nothing = -1;  // the list was closed
    Routine RunLevels();
    Routine RunSelectLevel(const ILevelAssetDatabase& levels, int& chosen);
    Routine RunPlayFlow(const ILevelAssetDatabase& levels, int index);
    Routine RunPlayFlow(std::shared_ptr<IGameboardFacade> board, StartingSequence sequence);

    LevelTestingServices s_;
    LevelTestingState& state_;
    std::shared_ptr<IGameboardFacade> board_;
};

// Shows a sentence until somebody dismisses it.
Routine ShowMessage(IViewStack& viewStack, std::string message);
