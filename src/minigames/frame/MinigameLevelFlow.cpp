#include "MinigameLevelFlow.h"

#include "ILevelCompleteView.h"
#include "IMinigameAnalytics.h"
#include "IMinigamesClientUIProvider.h"
#include "MinigameAssets.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "minigames/frame/view/IMinigamesCamera.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

static constexpr LogCategory minigameLevelsLog{"Minigames"};

namespace {
template <class T> T& CopyView(const T& original) {
    return *NodeTree::Current().PersistentScene().Add(original.Owner().Copy()).template Find<T>();
}

// Runs the tutorial steps in order. If the view has several overlays for a step, they run one after
// another. Call this in each attempt, because some attempts only start their clock in
// OnTutorialEnd.
Routine RunTutorialSteps(std::shared_ptr<IMinigameAttempt> attempt,
                         Ref<IMinigameGameView> gameView) {
    attempt->OnTutorialStart();
    for (const std::string& step : attempt->TutorialSteps())
        for (IMinigameTutorialOverlay* const overlay :
             gameView->Root().FindAllBelow<IMinigameTutorialOverlay>(Search::All))
            if (overlay->Step() == step) co_yield overlay->RunFlow(*attempt, *gameView);
    attempt->OnTutorialEnd();
}
}  // namespace

Routine MinigameLevelFlow::Run() {
    services_.camera.SetEnabled(true);
    services_.inPlay.flow = this;
    co_yield OnExit([this] {
        CleanUp(try_);
        services_.inPlay.flow = nullptr;
    });
    EnumeratorResult<bool> retry;
    do {
        co_yield Setup();
        if (!try_.gameView) co_return;
        co_yield services_.clientUIProvider.RemoveAllTransition();
        co_yield LevelAttempt();
        co_yield ResolveAttemptResult(retry);
    } while (retry);
    co_yield services_.clientUIProvider.ShowTransition();
}

// The previous attempt stays until the next one has been created. They're swapped within a frame,
// so that nothing flashes up in between.
Routine MinigameLevelFlow::Setup() {
    EnumeratorResult<std::shared_ptr<IMinigameAttempt>> attempt;
    co_yield source_.createAttempt(attempt);
    EnumeratorResult<const IMinigameGameView*> original;
    if (attempt.value)
        co_yield source_.assets.LoadMinigameAsset<IMinigameGameView>(source_.name + "GameView",
                                                                     original);
    if (!original.value) co_yield services_.clientUIProvider.ShowTransition();
    CleanUp(try_);
    if (!original.value) {
        Log::Error(minigameLevelsLog, "Level {0} of {1} can't be played",
                   playLevelData_.LevelIndex + 1, source_.name);
        playLevelData_.OnCantBePlayed();
        co_return;
    }
    try_.attempt = attempt.value;
    try_.gameView = CopyView(*original.value);
    try_.gameView->Initialize(*try_.attempt, playLevelData_);
    co_yield services_.viewStack.PushView(Ref<IView>(try_.gameView), Animate::No);
}

// A win counts even if the player pressed a button in the same frame.
Routine MinigameLevelFlow::LevelAttempt() {
    // Waits longer before the minigame's own result view, which covers whatever is still flying.
    const float secondsToSeeIt = source_.hasOwnResultViews ? 0.5f : 0.25f;
    wonLevelResult_.value = false;
    isPlaying_ = true;
    co_yield OnExit([this] { isPlaying_ = false; });
    try_.tutorial.Start(RunTutorialSteps(try_.attempt, try_.gameView));
    while (try_.attempt->GetState() == AttemptState::Playing) {
        if (!try_.gameView || try_.gameView->ViewState != IMinigameGameView::State::Running)
            co_return;
        co_yield NextStep;
    }
    isPlaying_ = false;
    if (try_.gameView) try_.gameView->DisableInput();
    wonLevelResult_.value = try_.attempt->GetState() == AttemptState::Won;
    if (wonLevelResult_) playLevelData_.Won();
    co_yield FiberHelper::Wait(secondsToSeeIt);
}

Routine MinigameLevelFlow::ResolveAttemptResult(EnumeratorResult<bool> retry) {
    using enum IMinigameGameView::State;
    retry.value = false;
    if (source_.hasOwnResultViews && try_.attempt->GetState() != AttemptState::Playing) {
        co_yield OwnResultFlow();
        co_return;
    }
    if (wonLevelResult_) {
        if (playLevelData_.RunCompletedFlow) co_yield LevelCompleteFlow();
        co_return;
    }
    if (!try_.gameView || try_.gameView->ViewState == Quit) co_return;
    SendEvent(&IMinigameAnalytics::LevelFailed);
    if (try_.gameView->ViewState == Retry)
        retry.value = true;
    else
        co_yield RetryFlow(retry);
    if (retry) SendEvent(&IMinigameAnalytics::LevelRetry);
}

Routine MinigameLevelFlow::LevelCompleteFlow() {
    const Ref<ILevelCompleteView> view = services_.clientUIProvider.CreateLevelCompleteView();
    view->Initialize(playLevelData_.LevelIndex);
    if (playLevelData_.RewardFlow) view->ContinueAutomatically();
    co_yield playLevelData_.RewardFlow
        ? ShowDuring(services_.viewStack, view, playLevelData_.RewardFlow)
        : ShowUntil(services_.viewStack, view, view->ContinueSelected);
}

static Routine RewardAndWait(Routine reward, Ref<IView> view, ViewAnswer<bool> goesOn) {
    if (reward) co_yield std::move(reward);
    co_yield WaitUntilAnswered(view, goesOn);
}

Routine MinigameLevelFlow::OwnResultFlow() {
    EnumeratorResult<const ILevelCompleteView*> original;
    co_yield source_.assets.LoadMinigameAsset<ILevelCompleteView>(
        source_.name + (wonLevelResult_ ? "GameWin" : "GameLose"), original);
    if (!original.value) co_return;
    const Ref<ILevelCompleteView> view = CopyView(*original.value);
    view->Initialize(playLevelData_.LevelIndex);
    const ViewAnswer<bool> goesOn{{view->ContinueSelected, true}};
    const Routine reward = wonLevelResult_ ? playLevelData_.RewardFlow : Routine();
    co_yield ShowDuring(services_.viewStack, view, RewardAndWait(reward, view, goesOn));
}

Routine MinigameLevelFlow::RetryFlow(EnumeratorResult<bool> retry) {
    EnumeratorResult<const IMinigameRetryView*> original;
    co_yield source_.assets.LoadMinigameAsset<IMinigameRetryView>(source_.name + "LevelRetryView",
                                                                  original);
    if (!original.value) co_return;
    const Ref<IMinigameRetryView> view = CopyView(*original.value);
    view->Initialize(*try_.attempt);
    const ViewAnswer<bool> retries{{view->RetrySelected, true}, {view->QuitSelected, false}};
    co_yield ShowUntil(services_.viewStack, view, retries);
    retry.value = retries.ValueOr(false);
}

void MinigameLevelFlow::CleanUp(Try& old) const {
    old.tutorial.Terminate();
    if (old.gameView) {
        services_.viewStack.RemoveView(*old.gameView);
        old.gameView->Root().Destroy();
    }
    old.gameView = {};
    old.attempt = nullptr;
}

void MinigameLevelFlow::SendEvent(Told what) const {
    if (!playLevelData_.MinigameID.empty())
        (services_.analytics.*what)(playLevelData_.MinigameID, playLevelData_.LevelIndex);
}
