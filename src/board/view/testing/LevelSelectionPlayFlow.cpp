/*
 * Plays levels chosen from a list, or one given board, as routines nested in each other.
 * LevelSelectionPlayFlow takes the full screen, waits for an index from the list, makes a board
 * from that level and passes it to PlayFlow. PlayFlow shows the board's view, reveals the pieces,
 * plays the tutorial if there is one and then runs the attempt. Errors in making a board become
 * text in a message view. On the way, the flow writes the current list, board or problem to a
 * shared LevelTestingState, which commands poll to see how far it has come.
 */
#include "LevelSelectionPlayFlow.h"

#include "board/hints/IHintSystem.h"
#include "board/level/LevelData.h"
#include "board/level/LevelProxy.h"
#include "board/level/TutorialDefinition.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

// The strings are taken by value, because the routine goes on after the call that created it has
// returned.
Routine ShowMessage(IViewStack* viewStack, std::string message, std::string path,
                    Event<>* alsoDismissedBy) {
    const Ref<LevelTestingMessageView> view = CreateView<LevelTestingMessageView>(path);
    view->SetMessage(message);
    ViewAnswer<bool> dismissed{{view->Dismissed, true}};
    // Both events give the same answer, as it matters only that the message was dismissed and not
    // how.
    if (alsoDismissedBy) dismissed.Add(*alsoDismissedBy, true);
    co_yield ShowUntil(*viewStack, view, dismissed);
}

// ---------------------------------------------------------------- one level
Routine PlayFlow::Run() {
    const Ref<LevelTestingGameView> view =
        CreateView<LevelTestingGameView>("LevelTesting/GameView");
    co_yield CloseAtExit(viewStack_, view);
    // The view's arrival and the play run on two manual fibers, so that both advance in the same
    // loop and the level needn't wait for the animation.
    Fiber arriving(FiberBucket::Manual);
    arriving.Start(viewStack_.PushView(Ref<IView>(view), Animate::Yes));
    arriving.Step();
    view->Initialize(data_.gameboardFacade);

    bool returned = false;
    const Connection leave = view->ReturnPressed.Connect([&returned] { returned = true; });
    EnumeratorResult<BoardState> result;
    Fiber playing(FiberBucket::Manual);
    playing.Start(RevealAndPlay(result));
    playing.Step();
    // Ends when the player presses Return, when the view is destroyed from outside or when the
    // level is over. Only in the last case is there a result to show.
    while (!returned && view && !playing.IsTerminated()) {
        co_yield NextStep;
        arriving.Step();
        playing.Step();
    }
    playing.Terminate();
    // A Return during the arrival waits here until the push is complete, so that the view isn't
    // popped while it is still being pushed.
    while (!arriving.IsTerminated()) {
        co_yield NextStep;
        arriving.Step();
    }
    if (!view) co_return;
    // A player who left early gets neither sound nor message, since the attempt has no result.
    if (!returned) {
        view->PlayEndSound(result.value == BoardState::CompletedGoals);
        // The Return button of the board's view stays useful under the message: it dismisses the
        // message too, and the view is then popped below.
        co_yield ShowMessage(&viewStack_, std::string(NameOfChoice(result.value)),
                             "LevelTesting/MessageView", &view->ReturnPressed);
    }
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
}

Routine PlayFlow::RevealAndPlay(EnumeratorResult<BoardState> result) {
    co_yield RevealPieces();
    co_yield PlayLevel(result);
}

// The player can't make moves before all pieces are visible. If the starting sequence is skipped,
// the board must still be marked as revealed.
Routine PlayFlow::RevealPieces() {
    IGameboardFacade& board = *data_.gameboardFacade;
    // A board without a reveal system is played as it stands, and its input isn't touched.
    auto* const reveal = board.Visuals()->VisualBoard()->Find<VisualBoardRevealSystem>();
    if (!reveal) co_return;
    if (data_.startingSequence == StartingSequence::Skip) {
        co_yield reveal->RevealRegionsOnly();
        co_return;
    }
    board.BoardInput().DisableInput();
    reveal->HidePieces();
    co_yield reveal->Reveal({});
    board.BoardInput().EnableInput();
}

Routine PlayFlow::PlayTutorial() {
    IGameboardFacade& board = *data_.gameboardFacade;
    const std::shared_ptr<ITutorialVisuals> visuals = tutorialVisuals_.Create(board);
    // The handler shares ownership of the visuals, so they still exist when it clears them.
    co_yield OnExit([visuals] { visuals->Clear(); });
    co_yield board.PlayTutorial(data_.tutorial, *visuals);
}

Routine PlayFlow::PlayLevel(EnumeratorResult<BoardState> result) {
    IGameboardFacade& board = *data_.gameboardFacade;
    // The tutorial comes to its end before the attempt starts, so RunAttempt covers just the moves
    // that follow it.
    if (data_.tutorial) {
        co_yield PlayTutorial();
        co_yield FiberHelper::Wait(0.1f);
    }
    co_yield board.LevelAttempt().RunAttempt(result);
    // Raised as soon as the result is known, before the last animations have ended.
    LevelAttemptCompleted.Raise(result.value);
    // Without this the player could go on moving pieces while the last animations run.
    board.BoardInput().DisableInput();
    while (board.Visuals()->IsAnythingPlaying()) co_yield NextStep;
    co_yield FiberHelper::Wait(0.5f);  // lets the player see the result
}

// ---------------------------------------------------------------- the list
Routine LevelSelectionPlayFlow::Run() {
    // Uses shared_from_this, so the flow must already be owned by a shared_ptr when it runs.
    co_yield services_.fullScreenManager.Push(shared_from_this());
    // The exchange empties board_, so that the flow doesn't keep the board alive after play.
    // LevelTestingSystem::Show waits for the weak pointer in the state to expire.
    if (board_.gameboardFacade)
        co_yield RunPlayFlow(std::exchange(board_, {}));
    else
        co_yield RunLevels();
    co_yield services_.fullScreenManager.Pop();
}

Routine LevelSelectionPlayFlow::RunLevels() {
    const ILevelAssetDatabase* levels = nullptr;
    // Carries the error out of the handler, because C++ allows no co_yield inside a catch block.
    std::string problem;
    try {
        levels = &services_.levelDatabases.Get("main");
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (!levels) co_yield ShowProblem(problem);
    // Each round shows the list and then a level or the reason why it can't start. Closing the
    // list without a choice ends the loop.
    while (levels) {
        EnumeratorResult<std::optional<int>> chosen;
        co_yield RunSelectLevel(levels, chosen);
        if (!chosen.value) break;
        auto started = StartLevel(*levels, *chosen.value);
        co_yield started ? RunPlayFlow(std::move(*started)) : ShowProblem(started.error());
    }
}

// Publishes the list just for the time in which it accepts a choice. LevelTestingSystem::Pick
// relies on this when it calls Choose on it.
static Routine WaitForChoice(LevelTestingState* state, Ref<LevelSelectView> view,
                             ViewAnswer<std::optional<int>> choice) {
    state->list = view;
    co_yield WaitUntilAnswered(view, choice);
    state->list = {};
}

Routine LevelSelectionPlayFlow::RunSelectLevel(const ILevelAssetDatabase* levels,
                                               EnumeratorResult<std::optional<int>> chosen) {
    const Ref<LevelSelectView> view = CreateView<LevelSelectView>("LevelTesting/LevelSelectView");
    view->Initialize(*levels);
    // Closing answers with nullopt and choosing answers with an index, so one wait covers both.
    ViewAnswer<std::optional<int>> choice{{view->Closed, std::nullopt}};
    choice.AnswerWith(view->Chosen);
    co_yield ShowDuring(services_.viewStack, view, WaitForChoice(&state_, view, choice));
    chosen.value = choice.ValueOr(std::nullopt);
}

std::expected<PlayFlowData, std::string> LevelSelectionPlayFlow::StartLevel(
    const ILevelAssetDatabase& levels, int index) const {
    // Both the asset and its data may be missing, and either gives the same message. The index
    // counts from 0 and the message from 1: index 0 is reported as "Level 1".
    const auto asset = levels.Get(index, "")->LoadAsset();
    auto levelData = asset ? asset->LevelData() : nullptr;
    if (!levelData)
        return std::unexpected(Format("Level {0} can't be read; see the log", index + 1));
    // Turns exceptions into text, so that a broken level leads back to the list and doesn't end
    // the flow.
    try {
        std::shared_ptr<IGameboardFacade> board = services_.gameboardAccess.CreateGameBoard(
            asset.get(), nullptr,
            movesAdjustment_.CalculateAdjustment(LevelProxy(asset, index, index)));
        if (auto* const hints = board->GetSystem<IHintSystem>()) hints->showHints = true;
        // The starting sequence isn't given here and keeps its default, Play, so levels from the
        // list show their reveal.
        return PlayFlowData{std::move(board), levelData->GetData<TutorialDefinition>()};
    } catch (const std::exception& error) {
        return std::unexpected(Format("Level {0} can't be played: {1}", index + 1, error.what()));
    }
}

Routine LevelSelectionPlayFlow::RunPlayFlow(PlayFlowData data) {
    // A weak reference: the state lets commands find the board but doesn't prolong its life.
    state_.board = data.gameboardFacade;
    services_.events.LevelStarted.Raise();
    // Kept in this routine's frame, because flow.Run() uses the object until it ends.
    PlayFlow flow(services_, std::move(data));
    co_yield flow.Run();
}

Routine LevelSelectionPlayFlow::ShowProblem(std::string problem) {
    // Commands read the reason from the state while the message is shown, so it is copied here
    // before the text is moved into the message.
    state_.problem = problem;
    co_yield OnExit([&state = state_] { state.problem.clear(); });
    co_yield ShowMessage(&services_.viewStack, std::move(problem), "LevelTesting/ProblemView");
}
