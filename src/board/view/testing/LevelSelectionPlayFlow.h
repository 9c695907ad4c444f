// Plays single levels without the game around them: a list, a level, its end, and the list again.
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

// What is on the screen of it, for commands.
struct LevelTestingState {
    Ref<LevelSelectView> list;
    std::weak_ptr<IGameboardFacade> board;
    std::string problem;  // why there is neither of them, until somebody dismisses it
};

enum class StartingSequence { Play, Skip };

struct PlayFlowData {
    std::shared_ptr<IGameboardFacade> gameboardFacade;
    const TutorialDefinition* tutorial = nullptr;  // of the board's level, if it's wanted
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
    // With a board it shows only that, without list and starting sequence.
    LevelSelectionPlayFlow(const LevelTestingServices& services, LevelTestingState& state,
                           PlayFlowData board = {})
        : s_(services), state_(state), board_(std::move(board)) {}

    Routine Run() override;

    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    Routine RunLevels();
    // Nothing is chosen when the list is closed.
    Routine RunSelectLevel(const ILevelAssetDatabase* levels,
                           EnumeratorResult<std::optional<int>> chosen);
    std::expected<PlayFlowData, std::string> StartLevel(const ILevelAssetDatabase& levels,
                                                        int index) const;
    Routine RunPlayFlow(PlayFlowData data);
    Routine ShowProblem(std::string problem);

    LevelTestingServices s_;
    const MovesAdjustment movesAdjustment_;  // by nobody: levels begin as they were made
    LevelTestingState& state_;
    PlayFlowData board_;
};

// Shows a sentence in a LevelTestingMessageView until somebody dismisses it.
Routine ShowMessage(IViewStack* viewStack, std::string message, std::string path,
                    Event<>* alsoDismissedBy = nullptr);
