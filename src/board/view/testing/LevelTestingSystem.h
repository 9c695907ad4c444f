// Opens the list of single levels, from the developers' panels or by command. Also shows boards for
// other commands, swipes their pieces and shows the states of their cells.
#pragma once
#include "LevelSelectionPlayFlow.h"
#include "board/model/Coord.h"
#include "board/play/IBoardStage.h"

class Commands;

class LevelTestingSystem : public IBoardStage {
public:
    LevelTestingSystem(IViewStack& viewStack, IFlowStack& flowStack,
                       IFullScreenManager& fullScreenManager, IGameboardAccess& gameboardAccess,
                       ILevelAssetDatabaseGetter& levelDatabases, ILevelTestingEvents& events,
                       ITutorialVisualsFactory& tutorialVisuals, Commands& commands);

    // First closes the board that is already open, if there is one.
    Routine Show(std::shared_ptr<IGameboardFacade> board,
                 const TutorialDefinition* tutorial) override;

private:
    void AddCommands();
    void Open();
    Routine OpenList();
    Routine Pick(int number);
    Routine WaitForBoard();
    VisualBoard* FindShownBoard() const;  // also finds the board of a real level
    VisualBoard* GetShownBoard() const;   // fails the command if there is none
    Routine Swipe(Coord from, Coord to);
    void ShowDebuggers(bool visible);

    LevelTestingServices services_;
    LevelTestingState state_;
    IFlowStack& flowStack_;
    Commands& commands_;
    std::shared_ptr<void> panel_;
};
