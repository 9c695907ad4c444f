#include "LevelSelectionPlayFlow.h"

#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "level/session/MovesAdjustmentResult.h"
#include "ui/views/stack/IViewStack.h"

namespace {
template <class View> On DestroyAtExit(Ref<View> view) {
    return OnExit([view] {
        if (view) view->Root().Destroy();
    });
}
}  // namespace

Routine ShowMessage(IViewStack& viewStack, std::string message) {
    const Ref<LevelTestingMessageView> view =
        CreateView<LevelTestingMessageView>("LevelTesting/MessageView");
    co_yield DestroyAtExit(view);
    view->SetMessage(message);
    bool dismissed = false;
    const Connection ok = view->Dismissed.Connect([&dismissed] { dismissed = true; });
    co_yield viewStack.PushView(Ref<IView>(view), Animate::Yes);
    while (!dismissed) co_yield NextStep;
    co_yield viewStack.PopView(Ref<IView>(view), Animate::Yes);
}

// ---------------------------------------------------------------- one level
Routine PlayFlow::Run() {
    const Ref<LevelTestingGameView> view =
        CreateView<LevelTestingGameView>("LevelTesting/GameView");
    co_yield DestroyAtExit(view);
    Fiber arriving(FiberBucket::Manual);
    arriving.Start(viewStack_.PushView(Ref<IView>(view), Animate::Yes));
    arriving.Step();
    view->Initialize(gameboardFacade_);

    bool returned = false;
    const Connection leave = view->ReturnPressed.Connect([&returned] { returned = true; });
    EnumeratorResult<BoardState> result;
    Fiber playing(FiberBucket::Manual);
    playing.Start(RevealAndPlay(result));
    playing.Step();
    while (!returned && !playing.IsTerminated()) {
        co_yield NextStep;
        arriving.Step();
        playing.Step();
    }
    playing.Terminate();
    while (!arriving.IsTerminated()) {
        co_yield NextStep;
        arriving.Step();
    }
    if (!returned) co_yield ShowMessage(viewStack_, std::string(NameOfChoice(result.value)));
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
}

Routine PlayFlow::RevealAndPlay(EnumeratorResult<BoardState> attemptResult) {
    co_yield RevealPieces();
    co_yield PlayLevel(attemptResult);
}

// Nobody plays with pieces that can't be seen yet.
Routine PlayFlow::RevealPieces() {
    auto* const reveal =
        gameboardFacade_->Visuals()->VisualBoard()->Find<VisualBoardRevealSystem>();
    if (!reveal || startingSequence_ == StartingSequence::Skip) co_return;
    gameboardFacade_->BoardInput().DisableInput();
    reveal->HidePieces();
    co_yield reveal->Reveal({});
    gameboardFacade_->BoardInput().EnableInput();
}

Routine PlayFlow::PlayLevel(EnumeratorResult<BoardState> attemptResult) {
    IGameboardFacade& board = *gameboardFacade_;
    co_yield board.LevelAttempt().RunAttempt(attemptResult);
    LevelAttemptCompleted.Raise(attemptResult.value);
    board.BoardInput().DisableInput();
    while (!board.IsBoardStable() || board.Visuals()->AreGoalsAnimating()) co_yield NextStep;
}

// ---------------------------------------------------------------- the list
Routine LevelSelectionPlayFlow::Run() {
    co_yield s_.fullScreenManager.Push(shared_from_this());
    if (board_)
        co_yield RunPlayFlow(std::exchange(board_, {}), StartingSequence::Skip);
    else
        co_yield RunLevels();
    co_yield s_.fullScreenManager.Pop();
}

Routine LevelSelectionPlayFlow::RunLevels() {
    const ILevelAssetDatabase& levels = s_.levelDatabases.Get("main");
    for (;;) {
        int chosen = nothing;
        co_yield RunSelectLevel(levels, chosen);
        if (chosen == nothing) co_return;
        co_yield RunPlayFlow(levels, chosen);
    }
}

Routine LevelSelectionPlayFlow::RunSelectLevel(const ILevelAssetDatabase& levels, int& chosen) {
    const Ref<LevelSelectView> view = CreateView<LevelSelectView>("LevelTesting/LevelSelectView");
    co_yield DestroyAtExit(view);
    view->Initialize(levels);
    bool closed = false;
    const Connection choice = view->Chosen.Connect([&](int index) {
        chosen = index;
        closed = true;
    });
    const Connection close = view->Closed.Connect([&closed] { closed = true; });
    co_yield s_.viewStack.PushView(Ref<IView>(view), Animate::Yes);
    state_.list = view;
    while (!closed) co_yield NextStep;
    state_.list = {};
    co_yield s_.viewStack.PopView(Ref<IView>(view), Animate::Yes);
}

Routine LevelSelectionPlayFlow::RunPlayFlow(const ILevelAssetDatabase& levels, int index) {
    const auto level = levels.Get(index, "")->LoadAsset();
    std::shared_ptr<IGameboardFacade> board;
    std::string problem = "This level can't be read";
    try {
        if (level) board = s_.gameboardAccess.CreateGameBoard(level.get(), nullptr, {});
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (board)
        co_yield RunPlayFlow(std::move(board), StartingSequence::Play);
    else
        co_yield ShowMessage(s_.viewStack, problem);
}

Routine LevelSelectionPlayFlow::RunPlayFlow(std::shared_ptr<IGameboardFacade> board,
                                            StartingSequence sequence) {
    state_.board = board;
    PlayFlow flow(s_.viewStack, std::move(board), sequence);
    co_yield flow.Run();
}
