/*
 * Runs one attempt as a chain of routines that share the board, the play state and the views:
 * set-up with unboxing, tutorial, preparation, play with offers of more moves, then the won or
 * lost ending, and clean-up. The outcome travels through playState_, which stays at Failed during
 * play until something decides otherwise. The host calls MayClose from outside this chain, so the
 * routines keep isPlaying_, offer_ and isClosingGame_ up to date for it. SetupAttempt has to run
 * before the playing routines, as it creates the views and the input listener that they use.
 */
#include "LevelAttemptFlow.h"

#include "IPauseLevelViewController.h"
#include "IVisualAttemptFlowPoints.h"
#include "PauseLevel.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/level/LevelBasicData.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "engine/host/host.h"
#include "engine/node/find_original.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "level/boosters/BoosterConfirmationOverlay.h"
#include "level/boosters/IAddBoosterFlows.h"
#include "level/losing/PauseLevelViews.h"
#include "level/metrics/LevelMetrics.h"
#include "level/next/ILevelAttemptProgressionWriter.h"
#include "level/next/ILevelInfo.h"
#include "level/session/ICompletedLevelFlow.h"
#include "level/session/IContinueFlow.h"
#include "level/session/IFailedLevelFlow.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/ILevelTransitionsController.h"
#include "level/session/LevelEndAction.h"
#include "level/session/LevelPlayState.h"
#include "level/start/IPreAttemptRunner.h"
#include "level/streak/IWinStreakProgression.h"
#include "level/tutorials/ITutorialVisualsFactory.h"
#include "level/view/GameboardView.h"
#include "level/view/IGameViewController.h"
#include "level/view/ILevelBackground.h"
#include "level/widgets/CheatBehaviour.h"
#include "mainflow/IPauseBlurController.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/languages/L.h"

RunningAttempt::RunningAttempt(IConsequenceRegistry& consequences) {
    // The callback captures this, so the object mustn't move while it's installed; copying is
    // deleted and the destructor clears the callback. Without a current flow, the window may
    // close.
    Host::Current().mayClose = [this] { return !flow || flow->MayClose(); };
    consequences.Register(*this);
}

RunningAttempt::~RunningAttempt() { Host::Current().mayClose = {}; }

bool RunningAttempt::IsValid(const LevelPlayingContext&) const {
    return flow && flow->HasBoughtMoves();
}

Routine RunningAttempt::Show(IConsequenceView& view) {
    // Adds the icon before returning, so there's nothing for the returned routine to do. If the
    // original isn't found, no icon is added.
    if (const Node* const icon = FindOriginal("Consequences/LosingMoves"))
        view.AddConsequence(icon->Copy());
    return {};
}

LevelAttemptFlow::LevelAttemptFlow(const LevelAttemptServices& services, RunningAttempt& running)
    : LevelAttemptCore(services.level), services_(services), running_(running) {
    running_.flow = this;
}

LevelAttemptFlow::~LevelAttemptFlow() {
    // The next flow may have been created and entered here before this one is destroyed. The
    // comparison keeps its entry from being erased.
    if (running_.flow == this) running_.flow = nullptr;
}

// ---------------------------------------------------------------- the board
static Routine ShowProblem(std::unique_ptr<IBasicDialogViewController> dialog, std::string text) {
    // The routine owns the dialog and the text by value, so both last until the player has
    // answered, even though ShowBrokenLevelError doesn't wait for that.
    dialog->ShowView(L::Get("Oh no!"), text, L::Get("Ok"), "");
    co_yield dialog->WaitForResultAndClose({});
}

void LevelAttemptFlow::ShowBrokenLevelError(const std::string& fileName) const {
    FiberCtrl::Pool().Run(
        ShowProblem(services_.sharedViewControllersFactory.CreateBasicDialogViewController(),
                    Format(L::Get("The level \"{0}\" can't be played."), fileName)));
}

void LevelAttemptFlow::Initialize(ILevelSessionDataWriter& data) {
    // PrepareBoard later hands this to the pre-attempt runner. It's made from the level info, so
    // the level must have been loaded.
    levelPlayConfig_ =
        services_.levelPlayConfigFactory.Create(levelInfo_->LumoraLevel(), levelInfo_->Context());
    LevelAttemptCore::Initialize(data);
}

// ---------------------------------------------------------------- the views
Routine LevelAttemptFlow::SetupAttempt(ILevelSessionDataWriter& dataWriter) {
    return SetUp(&dataWriter);
}

// Saves at once, so that players don't get the life back by closing the game now.
Routine LevelAttemptFlow::SetUp(ILevelSessionDataWriter* data) {
    FiberCtrl::Pool().Run(KorvanePlayerPrefs::WriteNow({}));
    // A background left over from the last level makes the transition unnecessary.
    if (!services_.levelBackground.HasBackground())
        co_yield services_.levelTransitionsController.TransitionInToLevel(levelInfo_->Context());
    gameboard_->InitializeVisuals();
    LetViewsBlockInput();
    co_yield EnsureBackgroundAndGameScreen();
    // Needs the content assets that the routine above fetches, so it can't be moved before it.
    CreateViews(*data);
    co_yield gameViewController_->AnimateIn();
    // Connected after the game view has animated in, so OnPause opens no pause view before that.
    paused_ = gameboard_->Visuals()->OnPause.Connect([this] { OpenPauseView(); });
    co_yield services_.visualFlowPoints.Initialize(*levelInfo_, *gameViewController_,
                                                   *gameboardViewController_);
    // PlayUntilDecided keeps looping in this state, and ExternallyDecidedState doesn't take it for
    // a decision.
    playState_->SetState(LevelState::Failed);  // until the outcome is decided
    // Set before the unboxing, in which the player can already make moves. From here on, MayClose
    // may ask first and Cheating returns the cheater.
    isPlaying_ = true;
    co_yield DoUnboxing();
}

void LevelAttemptFlow::LetViewsBlockInput() {
    IBoardInput& input = gameboard_->BoardInput();
    input.DisableInput();
    // Has to be filled before IsDialogOpen dereferences it. blocksInput_ is declared after the
    // listener, so it's destroyed first, while the listener it was registered with still exists.
    viewInputBlockingListener_.emplace(services_.viewStackEvents);
    blocksInput_ = input.RegisterInputBlockingSystem(*viewInputBlockingListener_);
}

// If the last level's background is still there, keeps it.
Routine LevelAttemptFlow::EnsureBackgroundAndGameScreen() {
    EnumeratorResult<std::shared_ptr<IGameViewContentAssets>> assets;
    co_yield services_.gameViewContentAssetsFactory.CreateAssets(levelInfo_->Context(), assets);
    contentAssets_ = assets;
    // The background on the screen stays, so the one that belongs to the new assets is cleaned up
    // instead of shown.
    if (contentAssets_ && services_.levelBackground.HasBackground())
        co_yield contentAssets_->GetGameViewBackgroundContent()->CleanUp();
    else if (contentAssets_)
        services_.levelBackground.CreateAndShowBackground(contentAssets_.get());
    services_.levelBackground.UpdateVisuals(levelInfo_->Context());
    co_yield services_.levelTransitionsController.EnsureGameScreen();
    co_yield services_.levelBackground.WaitUntilFullyLoaded();
    // Started after the screen and the background are ready, so that the transition doesn't
    // uncover a half-loaded level. It has its own fiber, so the set-up goes on in the meantime.
    transitionFiber_.Start(services_.levelTransitionsController.RemoveAnyOngoingTransition());
}

void LevelAttemptFlow::CreateViews(const ILevelSessionDataWriter& data) {
    // The two views depend on each other: the game view is created with the board's controller,
    // and the board then takes its rectangle and position from the game view. Hence the board's
    // controller is created first but set up last.
    gameboardViewController_ =
        services_.levelAttemptViewsControllersFactory.CreateGameboardViewController();
    gameViewController_ = services_.levelAttemptViewsControllersFactory.CreateGameViewController(
        data, *gameboard_, levelInfo_->LumoraLevel(), *contentAssets_, *gameboardViewController_);
    gameboardViewController_->OverrideGameboardRect(gameViewController_->GameboardRect(),
                                                    gameViewController_->OverrideMinBoardSize());
    gameboardViewController_->SetupGameboard(*gameboard_, gameViewController_->GameboardPosition());
    gameViewController_->Initialize();
    // Other methods test these references to learn whether the views still exist:
    // ExternallyDecidedState takes an empty view_ for a closed level, and CleanUp waits until both
    // are empty.
    view_ = gameViewController_->ViewTransform();
    boardView_ = gameboardViewController_->GetView().Root();
    boosterConfirmation_ = view_->FindBelow<BoosterConfirmationOverlayContainer>();
    ConnectCheats();
}

void LevelAttemptFlow::ConnectCheats() {
    auto* const cheats =
        gameViewController_->ViewTransform().FindBelow<CheatBehaviour>(Search::All);
    if (!cheats) return;
    // The buttons just record a wish in levelCheater_. ExternallyDecidedState picks it up at the
    // next check, so the outcome changes inside the playing routines and not in the middle of a
    // click.
    cheatCompleteClicked_ =
        cheats->CheatCompleteClicked.Connect([this] { levelCheater_.Complete(); });
    cheatFailClicked_ = cheats->CheatFailClicked.Connect([this] { levelCheater_.Fail(); });
    // Hides or shows the buttons, which are connected in either case. showsCheats is read here and
    // not again during the attempt.
    cheats->Owner().SetActive(running_.showsCheats);
}

// The shared pointer is a parameter and thus part of the routine, which keeps the controller alive
// while its view is open. The play state and the visuals are borrowed.
static Routine RunPauseView(std::shared_ptr<IPauseLevelViewController> controller,
                            LevelPlayState* playState, IVisualGameboardFacade* visuals) {
    co_yield controller->Run(*playState, *visuals);
}

void LevelAttemptFlow::OpenPauseView() {
    // Ignores further pause events while a pause view is open. The check relies on a fiber that
    // hasn't been started counting as terminated.
    if (pauseLevelFiber_.IsTerminated())
        pauseLevelFiber_.Start(RunPauseView(services_.pauseLevelViewControllerFactory.Create(),
                                            playState_.get(), gameboard_->Visuals()));
}

// ---------------------------------------------------------------- closing the window
bool LevelAttemptFlow::HasBoughtMoves() const {
    // During an offer, only the moves in that offer count. For example, after one earlier
    // continue, an offer with addedMoves 0 gives false although Continues() is 1. Outside an
    // offer, one continue of either kind is enough while the level is being played.
    return offer_ ? offer_->addedMoves > 0
                  : isPlaying_ && metrics_->Continues() + metrics_->ContinuesFromAds() > 0;
}

bool LevelAttemptFlow::MayClose() {
    constexpr double longestDoubleClick = 0.5;  // in seconds, as on most desktops
    // If the window stayed open at 10.0 s, a click at 10.3 s is below 10.5 and is swallowed.
    // Swallowed clicks don't change closedAt_, so the time isn't extended by clicking on.
    if (frameClock.unscaledTime < closedAt_ + longestDoubleClick) return false;
    if (!isPlaying_ || (offer_ && offer_->addedMoves == 0)) return true;
    // The question counts as asked if the player has already chosen to leave, if the fiber below
    // is still asking, or if an abandon view is open for another reason, such as from the pause
    // view. Trying to close again is then taken as a yes.
    const bool isAsked = isClosingGame_ || !closingFiber_.IsTerminated() ||
                         NodeTree::Current().Root().FindBelow<AbandonLevelView>();
    // Comes before the other cases, so that a win is kept even if the question is open.
    if (HasWon())
        LeaveAndCloseGame();
    else if (isAsked || !services_.consequences.HasAnyValidConsequences(levelInfo_->Context()))
        return true;
    else
        closingFiber_.Start(AskBeforeClosing());
    // Reached just by the two branches that keep the window open; the others have returned.
    closedAt_ = frameClock.unscaledTime;
    return false;
}

Routine LevelAttemptFlow::AskBeforeClosing() {
    const auto question = services_.abandonLevelViewControllerFactory.Create();
    // PlayBoard doesn't step the board while this fiber runs, so the level can't be lost while the
    // player thinks about it. Any answer but Abandon leaves the state as it is, and play goes on.
    co_yield question->Run(*playState_, *gameboard_->Visuals());
    if (question->EndState() == AbandonLevelAction::Abandon) LeaveAndCloseGame();
}

void LevelAttemptFlow::LeaveAndCloseGame() {
    // Doesn't quit by itself. The state makes the playing routines stop, PlayUntilDecided can
    // still turn it into a win, and isClosingGame_ then makes Complete or CleanUp close the game.
    // Quitting here would skip saving the win.
    playState_->SetState(LevelState::Abandoned);
    isClosingGame_ = true;
    gameboard_->Visuals()->Unpause();  // the pause view may be open
}

// True as soon as the level can't be lost any more. Bonus levels are won with the last move.
bool LevelAttemptFlow::HasWon() const {
    const LevelType type = levelInfo_->LumoraLevel().GetLevelType();
    // With 1 move left, a bonus level isn't won yet; with 0 it is, whatever its goals say. The
    // other types look at the goals and ignore the moves.
    if (type == LevelType::Bonus || type == LevelType::TimedBonus)
        return gameboard_->GetMovesLeft() < 1;
    return gameboard_->GetSystem<IGoalsTracker>()->CompletedAllGoals();
}

Routine LevelAttemptFlow::DoUnboxing() {
    if (!SwapTutorialSystem::globalEnabled || gameboard_->IsBoardUnboxed()) co_return;
    co_yield services_.visualFlowPoints.Unboxing(*levelInfo_, *gameViewController_, *gameboard_);
    gameboard_->BoardInput().EnableInput();
    // Waits for moves until the board is unboxed or the moves run out. The loop below also goes on
    // while pieces are moving, so if the last move unboxes the board, its effects still finish. A
    // decision from outside ends the loop even on a moving board.
    const auto awaitsMove = [this] {
        return !gameboard_->IsBoardUnboxed() && gameboard_->GetMovesLeft() > 0;
    };
    while (!ExternallyDecidedState() && (awaitsMove() || !gameboard_->IsBoardStable()))
        co_yield NextStep;
    gameboard_->BoardInput().DisableInput();
}

// ---------------------------------------------------------------- before the first move
Routine LevelAttemptFlow::RunAnyAvailableTutorial() {
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    if (!level.ShouldPlayTutorial() || !SwapTutorialSystem::globalEnabled) co_return;
    // Dereferenced below, so a level whose ShouldPlayTutorial is true must have a definition.
    const TutorialDefinition* const tutorial = level.TutorialDefinition();
    co_yield services_.visualFlowPoints.PreTutorial(*levelInfo_, *gameViewController_, *gameboard_,
                                                    *tutorial);
    gameboard_->BoardInput().EnableInput();
    const std::shared_ptr<ITutorialVisuals> visuals =
        services_.tutorialVisualsFactory.Create(*gameboard_);
    // The lambda holds its own share of the visuals, so they still exist when it clears them, also
    // if the tutorial is cut short.
    co_yield OnExit([visuals] { visuals->Clear(); });
    // Drops the tutorial once the player leaves or a cheat decides the level.
    co_yield FiberHelper::RunWhile(gameboard_->PlayTutorial(tutorial, *visuals),
                                   [this] { return !ExternallyDecidedState(); });
    gameboard_->BoardInput().DisableInput();
}

Routine LevelAttemptFlow::RunPrePlayerInteraction(const PreAttemptData& preAttemptData) {
    return PrepareBoard(&preAttemptData);
}

// Puts the streak at stake even if the level was left or decided during its tutorial.
Routine LevelAttemptFlow::PrepareBoard(const PreAttemptData* preAttemptData) {
    metrics_->AddPreAttemptData(*preAttemptData);
    // If the tutorial already decided the level, no boosters are placed and no opening is shown,
    // but the lines after this block still run.
    if (!ExternallyDecidedState()) {
        const auto runner = services_.preAttemptRunnerFactory.Create(*levelInfo_);
        co_yield runner->Run(*levelInfo_, *preAttemptData, *gameboard_, *gameViewController_,
                             *gameboardViewController_, levelPlayConfig_);
        co_yield services_.visualFlowPoints.PreAttempt(*levelInfo_, *gameViewController_);
    }
    services_.winStreakProgression.Reset(*levelInfo_);
    KorvanePlayerPrefs::WriteAtFrameEnd();  // quitting from here on costs the streak
}

// ---------------------------------------------------------------- playing
Routine LevelAttemptFlow::RunAttemptUntilFinalResult(ILevelSessionEvents& events,
                                                     ILevelSessionDataWriter& dataWriter,
                                                     IContinueFlowFactory& continueFactory,
                                                     EnumeratorResult<LevelSessionResult> result) {
    return PlayUntilDecided({&events, &dataWriter, &continueFactory}, std::move(result));
}

// Alternates between playing the board and offering more moves. For example, the board ends at
// Failed, the player takes an offer, goesOn becomes true, and the state is still Failed, so the
// board is played again; if that reaches the goals, the state is Completed and the loop ends with
// Won. If the level was left during the tutorial, the loop isn't entered at all.
Routine LevelAttemptFlow::PlayUntilDecided(Session session,
                                           EnumeratorResult<LevelSessionResult> result) {
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    LiveProfilerHooks::BeginSample("LevelAttempt", std::to_string(level.LevelNumber()),
                                   level.FileName());
    co_yield OnExit([] { LiveProfilerHooks::EndSample("LevelAttempt"); });
    EnumeratorResult<bool> goesOn;
    goesOn.value = true;
    while (goesOn && playState_->State() == LevelState::Failed) {
        co_yield PlayBoard();
        // Stays false unless OfferContinue sets it. That one gets its results by value, so the
        // loop relies on copies of an EnumeratorResult sharing their value.
        goesOn.value = false;
        EnumeratorResult<ContinueResult> answer;
        // Lets MayClose and HasBoughtMoves see the offer while it's open. It points into a local
        // variable, so it has to be cleared before this round of the loop ends.
        offer_ = &answer.value;
        if (playState_->State() == LevelState::Failed)
            co_yield OfferContinue(session, answer, goesOn);
        offer_ = nullptr;
    }
    // From here on, MayClose lets the window close without asking, and Cheating returns null.
    isPlaying_ = false;
    // Players who leave while the last pieces are still falling have won, too.
    if (playState_->State() == LevelState::Abandoned && view_ && HasWon())
        playState_->SetState(LevelState::Completed);
    const LevelState state = playState_->State();
    result.value = state == LevelState::Abandoned   ? LevelSessionResult::Abandoned
                   : state == LevelState::Completed ? LevelSessionResult::Won
                                                    : LevelSessionResult::Failed;
}

// True while a view that blocks the board is open, or while the player is asked whether to use a
// booster that needs no target.
bool LevelAttemptFlow::IsDialogOpen() const {
    return !pauseLevelFiber_.IsTerminated() || !closingFiber_.IsTerminated() ||
           viewInputBlockingListener_->IsBlockingInput() ||
           (boosterConfirmation_ && boosterConfirmation_->IsPromptOpen());
}

// While a dialog is open, the board can't decide the level: the clock and scrolling boards stop.
// Pieces that are already falling finish their fall.
Routine LevelAttemptFlow::PlayBoard() {
    IBoardInput& input = gameboard_->BoardInput();
    input.EnableInput();
    services_.pauseBlurController.GeneratePauseImage(ExcludeCharacter::No);
    EnumeratorResult<BoardState> boardResult;
    // In the manual bucket, the attempt advances just when Step is called below. That's what lets
    // a dialog hold the board.
    Fiber attempt(gameboard_->LevelAttempt().RunAttempt(boardResult), FiberBucket::Manual);
    std::optional<LevelState> fromOutside;
    // wasAsked turns the dialog's state into single events: if one is open for three steps, Pause
    // is called in the first and Unpause in the step after the third, not in between.
    for (bool wasAsked = false; !fromOutside && !attempt.IsTerminated();) {
        const bool isAsked = IsDialogOpen();
        if (isAsked && !wasAsked) playState_->Pause();
        if (!isAsked && wasAsked) playState_->Unpause();
        wasAsked = isAsked;
        if (!isAsked) attempt.Step();
        // Checked right after the step, so a decision from outside ends the loop without waiting
        // for another frame.
        fromOutside = ExternallyDecidedState();
        if (!fromOutside) co_yield NextStep;
    }
    // After a decision from outside, the attempt may still be in the middle of its work and has to
    // stop before the state is set.
    attempt.Terminate();
    input.DisableInput();
    // Otherwise a cheat that failed the level would also decide the next round, after the player
    // has taken more moves. fromOutside already holds its result.
    levelCheater_.Reset();
    // A decision from outside outranks the board's own result. Without one, everything but
    // completed goals counts as Failed, which is what leads to an offer.
    playState_->SetState(fromOutside                                 ? *fromOutside
                         : boardResult == BoardState::CompletedGoals ? LevelState::Completed
                                                                     : LevelState::Failed);
}

// The outcome if the player has given up, or a developer has decided the level or closed its view.
// Otherwise empty.
std::optional<LevelState> LevelAttemptFlow::ExternallyDecidedState() const {
    // Cheats come first, so they win over a closed view. A state of Failed isn't reported, as it
    // also means that play is still going on.
    if (levelCheater_.CheatFailed()) return LevelState::Failed;
    if (levelCheater_.CheatCompleted()) return LevelState::Completed;
    if (!view_ || playState_->State() == LevelState::Abandoned) return LevelState::Abandoned;
    return {};
}

// Offers more moves, except in levels that can't be continued, such as those with a time limit.
Routine LevelAttemptFlow::OfferContinue(Session session, EnumeratorResult<ContinueResult> answer,
                                        EnumeratorResult<bool> goesOn) {
    const LevelPlayingContext& context = levelInfo_->Context();
    // Leaving here keeps goesOn false, so the level is lost. hasDeclinedMoves_ isn't touched, so
    // CleanUp still animates the views out.
    if (!session.continueFactory->SupportsContext(context) ||
        !gameboard_->LevelAttempt().SupportsContinue())
        co_return;
    const auto continueFlow = session.continueFactory->Create(context);
    co_yield services_.visualFlowPoints.PreContinueOption(*levelInfo_, *gameViewController_,
                                                          *gameboardViewController_);
    co_yield continueFlow->Run(*session.data, *gameViewController_, answer);
    const ContinueLevelAction action = answer.value.continueAction;
    goesOn.value = action != ContinueLevelAction::Undefined && action != ContinueLevelAction::Quit;
    // Tells CleanUp that the offer has covered the views. Taking a later offer sets it back to
    // false.
    hasDeclinedMoves_ = !goesOn;
    if (goesOn) co_yield Continue(session, answer);
}

// Boosters that came with the moves fly in once the board is back.
Routine LevelAttemptFlow::Continue(Session session, ContinueResult taken) {
    playState_->AddMoves(taken.addedMoves);
    // OfferContinue has already sorted out Undefined and Quit, so whatever isn't Continue is
    // counted as moves from ads. HasBoughtMoves adds up both counts.
    if (taken.continueAction == ContinueLevelAction::Continue)
        metrics_->OnContinueUsed(taken.addedMoves);
    else
        metrics_->AddedContinueMovesFromAds(taken.addedMoves);
    // Raised after the moves and the metrics are updated, so listeners that read them find the new
    // totals.
    session.events->Continue.Raise(*session.data);
    co_yield services_.visualFlowPoints.OnContinue(taken.continueAction, *levelInfo_,
                                                   *gameViewController_, *gameboardViewController_,
                                                   taken.addedMoves);
    const auto boosters = services_.addPreGameBoosterFlowFactory.Create();
    co_yield boosters->Run(taken.attemptData, *gameboard_, view_, false);
    if (taken.boostersAdded.empty()) co_return;
    const auto added = services_.addContinueBoostersFlowFactory.Create();
    co_yield added->Run(taken.boostersAdded, *gameboard_, view_);
}

// ---------------------------------------------------------------- the end
Routine LevelAttemptFlow::WaitForAnimations() {
    gameboard_->BoardInput().DisableInput();
    // Both checks are needed: the pieces can be at rest while an effect is still playing.
    while (!gameboard_->IsBoardStable() || gameboard_->Visuals()->IsAnythingPlaying())
        co_yield NextStep;
}

Routine LevelAttemptFlow::RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                                         ILevelSessionDataWriter& dataWriter) {
    return Fail(&failedLevelFlow, &dataWriter);
}

// Before the board disappears, lets the player see why the level is lost. For example, the clock
// rings if the time is up.
Routine LevelAttemptFlow::Fail(IFailedLevelFlow* failedLevelFlow, ILevelSessionDataWriter* data) {
    co_yield WaitForAnimations();
    services_.winStreakProgression.NotifyOnLostProgression(*levelInfo_);
    co_yield services_.visualFlowPoints.Failed(*levelInfo_, *gameViewController_);
    co_yield failedLevelFlow->Run(*data, *gameViewController_);
}

Routine LevelAttemptFlow::RunCompletedLevel(ICompletedLevelFlow& completedLevelFlow,
                                            ILevelSessionDataWriter& dataWriter) {
    return Complete(&completedLevelFlow, &dataWriter);
}

// Saves the win before the celebration starts. The progress goes up in the same frame as the
// level's rewards are granted, so no save has one without the other, and no level pays twice.
Routine LevelAttemptFlow::Complete(ICompletedLevelFlow* completedLevelFlow,
                                   ILevelSessionDataWriter* data) {
    // Both changes are made before the write is requested, so they're in the same save.
    services_.progressionWriter.ChangeProgressionOnLevelCompleted(*levelInfo_);
    services_.winStreakProgression.ProgressBasedOnLastReachedTier(*levelInfo_);
    KorvanePlayerPrefs::WriteAtFrameEnd();
    // A player who is leaving doesn't wait for the pieces or the winning animation.
    if (isClosingGame_) {
        Host::Current().Quit();  // the celebration below still pays for the moves left
    } else {
        co_yield WaitForAnimations();
        co_yield services_.visualFlowPoints.Completed(*levelInfo_, *gameViewController_);
    }
    co_yield completedLevelFlow->Run(levelInfo_->Context(), *data, *gameViewController_);
}

// Destroys the board once its views are gone. They only leave with an animation if the player can
// see it: the rewards of a won level cover them, and the offer of more moves has already hidden
// them.
Routine LevelAttemptFlow::CleanUp() {
    while (!pauseLevelFiber_.IsTerminated() || !closingFiber_.IsTerminated()) co_yield NextStep;
    // Closes the game for players who left without winning. After a win, Complete has already
    // asked for it.
    if (isClosingGame_) Host::Current().Quit();
    const bool isHidden = CompletedLevel() || hasDeclinedMoves_;
    const Animate animate = isHidden ? Animate::No : Animate::Yes;
    gameViewController_->ShutDown(animate);
    gameboardViewController_->ClearAndDestory(animate);
    while (view_ || boardView_) co_yield NextStep;
    // The assets and the board are let go after both views have disappeared, since the views were
    // built from them.
    services_.gameViewContentAssetsFactory.Unload(levelInfo_->Context());
    gameboard_->OnDestroy();
}
