// Lets developers play single levels without the rest of the game: a list, a level, its result, and
// the list again.
#pragma once
#include "ILevelTestingEvents.h"
#include "LevelTestingViews.h"
#include "board/goals/ILevelAttempt.h"
#include "board/play/IGameboardAccess.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/full_screen.h"
#include "level/next/MovesAdjustment.h"
#include "level/tutorials/ITutorialVisualsFactory.h"

#include <expected>
#include <optional>

struct IViewStack;
struct TutorialDefinition;

struct LevelTestingServices {
    IViewStack& viewStack;
    IFullScreenManager& fullScreenManager;
    IGameboardAccess& gameboardAccess;
    ILevelAssetDatabaseGetter& levelDatabases;
    ILevelTestingEvents& events;
    ITutorialVisualsFactory& tutorialVisuals;
};

// The list, board or problem that is on the screen, for commands.
struct LevelTestingState {
    Ref<LevelSelectView> list;
    std::weak_ptr<IGameboardFacade> board;
    std::string problem;  // why no list or board is shown; empty once the message is dismissed
};

enum class StartingSequence { Play, Skip };

struct PlayFlowData {
    std::shared_ptr<IGameboardFacade> gameboardFacade;
    const TutorialDefinition* tutorial = nullptr;  // of the board's level; null to play without it
    StartingSequence startingSequence = StartingSequence::Play;
};

class PlayFlow {
public:
    PlayFlow(const LevelTestingServices& services, PlayFlowData data)
        : viewStack_(services.viewStack),
          tutorialVisuals_(services.tutorialVisuals),
          data_(std::move(data)) {}

    Routine Run();
    Event<BoardState> LevelAttemptCompleted;

private:
    Routine RevealAndPlay(EnumeratorResult<BoardState> result);
    Routine RevealPieces();
    Routine PlayTutorial();
    Routine PlayLevel(EnumeratorResult<BoardState> result);

    IViewStack& viewStack_;
    ITutorialVisualsFactory& tutorialVisuals_;
    const PlayFlowData data_;
};

class LevelSelectionPlayFlow : public IFlow,
                               public IFullScreenOwner,
                               public std::enable_shared_from_this<LevelSelectionPlayFlow> {
public:
    // If a board is given, shows only that and not the list.
    LevelSelectionPlayFlow(const LevelTestingServices& services, LevelTestingState& state,
                           PlayFlowData board = {})
        : services_(services), state_(state), board_(std::move(board)) {}

    Routine Run() override;

    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    Routine RunLevels();
    // If the list is closed, chosen is empty.
    Routine RunSelectLevel(const ILevelAssetDatabase* levels,
                           EnumeratorResult<std::optional<int>> chosen);
    std::expected<PlayFlowData, std::string> StartLevel(const ILevelAssetDatabase& levels,
                                                        int index) const;
    Routine RunPlayFlow(PlayFlowData data);
    Routine ShowProblem(std::string problem);

    LevelTestingServices services_;
    const MovesAdjustment movesAdjustment_;  // changes nothing: levels start as authored
    LevelTestingState& state_;
    PlayFlowData board_;
};

// Shows a message in a LevelTestingMessageView until it is dismissed.
Routine ShowMessage(IViewStack* viewStack, std::string message, std::string path,
                    Event<>* alsoDismissedBy = nullptr);
