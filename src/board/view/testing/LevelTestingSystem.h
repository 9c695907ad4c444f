// Opens the list of single levels, from the play button and from commands.
#pragma once
#include "LevelSelectionPlayFlow.h"
#include "board/model/Coord.h"
#include "board/play/IBoardStage.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

class Commands;

// Written on a node with a LifecycleBroadcaster; a button calls "InvokePlay".
class LevelTestingInvoker : public Component {
public:
    void Actions(ActionList& a) override;
    Event<> PlayInvoked;
};

class LevelTestingSystem : ComponentLifecycleHandler<LevelTestingInvoker>, public IBoardStage {
public:
    LevelTestingSystem(IViewStack& viewStack, IFlowStack& flowStack,
                       IFullScreenManager& fullScreenManager, IGameboardAccess& gameboardAccess,
                       ILevelAssetDatabaseGetter& levelDatabases, ILevelTestingEvents& events,
                       Commands& commands);

    // In place of a board that is shown already.
    Routine Show(std::shared_ptr<IGameboardFacade> board) override;

private:
    void AddCommands();
    void InitializeComponent(LevelTestingInvoker& invoker) override;
    void Open();
    Routine OpenList();
    Routine Pick(int number);
    Routine WaitForBoard();
    VisualBoard* FindShownBoard() const;
    Routine Swipe(Coord from, Coord to);
    void ShowDebuggers(bool visible);

    LevelTestingServices services_;
    LevelTestingState state_;
    IFlowStack& flowStack_;
    Commands& commands_;
    std::vector<Connection> invokers_;
};
