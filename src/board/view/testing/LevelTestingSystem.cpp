/*
 * Registers the commands and the panel button that open single levels, and drives them through
 * LevelSelectionPlayFlow. The system doesn't call into a running flow: it pushes one on the flow
 * stack and then polls the shared state, frame by frame, for a list, a board or a problem. Pick
 * builds on OpenList and WaitForBoard, and Show on WaitForBoard. Swipe and ShowDebuggers work on
 * whichever board is topmost on the view stack, even if this system didn't open it. Failures go to
 * Commands, which the routines also ask whether an earlier step failed.
 */
#include "LevelTestingSystem.h"

#include "InGameBoosterPanel.h"
#include "LevelTimer.h"
#include "PreGameBoosters.h"
#include "board/game/GameBoard.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/highlights/VisualCellDebuggers.h"
#include "engine/input/input.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/databases/ILevelAssetDatabase.h"
#include "ui/views/stack/IViewStack.h"

namespace {
NAMED_ENUM(DebugView, on, off)
}

LevelTestingSystem::LevelTestingSystem(IViewStack& viewStack, IFlowStack& flowStack,
                                       IFullScreenManager& fullScreenManager,
                                       IGameboardAccess& gameboardAccess,
                                       ILevelAssetDatabaseGetter& levelDatabases,
                                       ILevelTestingEvents& events,
                                       ITutorialVisualsFactory& tutorialVisuals, Commands& commands)
    : services_{viewStack, fullScreenManager, gameboardAccess, levelDatabases,
                events,    tutorialVisuals},
      flowStack_(flowStack),
      commands_(commands),
      panel_(Panels::Add("Level list", [this] {
          // Does nothing while a board is on the screen, whoever opened it.
          if (Panels::Button("Open") && !FindShownBoard()) Open();
      })) {
    AddCommands();
}

void LevelTestingSystem::AddCommands() {
    commands_.Add("Levels.Open", "Shows the list of levels", [this] { return OpenList(); });
    commands_.Add("Levels.Pick", "Starts a level from the list", {{"number"}},
                  [this](int number) { return Pick(number); });
    commands_.Add("Board.Swipe", "Swipes a piece to another cell, or taps it",
                  {{"x"}, {"y"}, {"toX"}, {"toY"}},
                  [this](int x, int y, std::optional<int> toX, std::optional<int> toY) {
                      // The comma reports the failure and still returns an empty Routine, so that
                      // both returns of the lambda have the same type.
                      if (toX && !toY) return commands_.Fail("A swipe needs two cells"), Routine();
                      // Without a target, both values fall back to the start: "3 4" becomes a
                      // swipe from 3 4 to 3 4, which is a tap.
                      return Swipe({x, y}, {toX.value_or(x), toY.value_or(y)});
                  });
    commands_.Add("Board.Debug", "Writes the state of each cell on the board, or hides it",
                  {{"switch"}}, [this](DebugView view) { ShowDebuggers(view == DebugView::on); });
}

void LevelTestingSystem::Open() {
    // If the flow is already running, a second one would write to the same state_, so none is
    // pushed.
    if (!flowStack_.IsFlowInStack<LevelSelectionPlayFlow>())
        flowStack_.Push(std::make_shared<LevelSelectionPlayFlow>(services_, state_));
}

Routine LevelTestingSystem::OpenList() {
    // The state knows the boards started by this system's flows, even before their view is up. The
    // search of the views also finds the others.
    if (!state_.board.expired() || FindShownBoard()) {
        commands_.Fail("A level is already open; leave it with \"Input.Press Return\"");
        co_return;
    }
    Open();
    while (!state_.list && state_.problem.empty()) co_yield NextStep;
    // The wait ends with a list or a problem, so without a list there is a reason to report.
    if (!state_.list) commands_.Fail(state_.problem);
}

Routine LevelTestingSystem::Pick(int number) {
    co_yield OpenList();
    // OpenList returns no value; whether it failed can be seen only in the commands' failure text.
    if (!commands_.Failure().empty()) co_return;
    // Levels are counted from 1 here and from 0 in the list, so with 30 levels 1 to 30 are
    // accepted and become 0 to 29.
    if (const int count = state_.list->NumLevels(); number < 1 || number > count) {
        commands_.Fail("The level must be from 1 to " + std::to_string(count));
        co_return;
    }
    state_.list->Choose(number - 1);
    co_yield WaitForBoard();
    if (!state_.problem.empty()) commands_.Fail(state_.problem);
}

// Waits until the player can make a move, the level is over or a problem is shown. A board without
// goals is already won when it starts.
Routine LevelTestingSystem::WaitForBoard() {
    while (state_.problem.empty()) {
        co_yield NextStep;
        // The lock lasts for one round and is released before the next co_yield, so that waiting
        // doesn't keep a closed board alive.
        const auto board = state_.board.lock();
        // The board is in the state before its view has created the visuals, so a board alone
        // isn't enough to go on.
        if (!board || !board->Visuals()) continue;
        if (board->AwaitsPlayer() || board->GetState() != BoardState::Running) co_return;
    }
}

Routine LevelTestingSystem::Show(std::shared_ptr<IGameboardFacade> board,
                                 const TutorialDefinition* tutorial) {
    // Closes the open board in the same way as its Return button. The strong pointer "shown" lives
    // only within this if statement; held any longer, it would keep the board from expiring and
    // the loop below would never end.
    if (const auto shown = state_.board.lock(); shown && shown->Visuals())
        if (auto* const view = shown->Visuals()->VisualBoard()->FindAbove<LevelTestingGameView>())
            view->ReturnPressed.Raise();
    while (!state_.board.expired()) co_yield NextStep;
    // Doesn't go through Open, because this flow needs the given board and no list. The board
    // appears without its starting sequence.
    flowStack_.Push(std::make_shared<LevelSelectionPlayFlow>(
        services_, state_, PlayFlowData{std::move(board), tutorial, StartingSequence::Skip}));
    co_yield WaitForBoard();
}

VisualBoard* LevelTestingSystem::FindShownBoard() const {
    // Goes from the top view down, so the board nearest to the player wins. Empty entries are
    // skipped.
    for (const Ref<IView>& view : services_.viewStack.ViewsFromTop())
        if (auto* const board = view ? view->Root().FindBelow<VisualBoard>() : nullptr)
            return board;
    return nullptr;
}

VisualBoard* LevelTestingSystem::GetShownBoard() const {
    VisualBoard* const shown = FindShownBoard();
    if (!shown) commands_.Fail("No board is open; open one with Levels.Play or Levels.Pick");
    return shown;
}

void LevelTestingSystem::ShowDebuggers(bool visible) {
    const VisualBoard* const board = GetShownBoard();
    // Without a board the command has already failed in GetShownBoard. A board without debuggers
    // is left as it is.
    if (auto* const debuggers = board ? board->Owner().Find<VisualCellDebuggers>() : nullptr)
        debuggers->Show(visible);
}

// Takes a Ref and not a pointer, since the board may be destroyed during the frames of the swipe;
// the last loop checks for that.
static Routine MoveFinger(Ref<VisualBoard> board, Coord from, Coord to) {
    const Vector2 start = board->CoordToScreenPoint(from), end = board->CoordToScreenPoint(to);
    constexpr int frames = 4;
    input.MovePointer(start);
    input.PressButton(PointerButton::Left);
    // Moves a quarter of the way in each frame: 0.25, 0.5, 0.75 and 1. In a tap, start and end are
    // equal and the pointer stays in place.
    for (int frame = 1; frame <= frames; ++frame) {
        co_yield NextStep;
        input.MovePointer(start + (end - start) * (float(frame) / frames));
    }
    // Holds the button for one more frame at the target, so that the release comes after the last
    // movement and not together with it.
    co_yield NextStep;
    input.PressButton(PointerButton::Left, false);
    co_yield NextStep;
    while (board && board->Running() && board->IsBusyHandlingInput()) co_yield NextStep;
}

Routine LevelTestingSystem::Swipe(Coord from, Coord to) {
    VisualBoard* const board = GetShownBoard();
    if (!board) return {};
    // Only the start has to be a cell. The target isn't checked, so a swipe may point beyond the
    // edge.
    if (board->GetGameBoard().Cells().GetAll(from)) return MoveFinger(*board, from, to);
    commands_.Fail(Format("The board has no cell at {0} {1}", from.x, from.y));
    return {};
}
