/*
 * Leads the player from a won level to the choice of what comes next. ShowSequences opens the
 * view, has the valid sequences created and runs them one after another in RunSequences.
 * WaitForInput shows the buttons between them and writes the choice into `result`, which the
 * caller reads at the end. The button animations have fibers of their own in buttonFibers_, so the
 * sequences don't wait for them.
 */
#include "LevelCompletedViewController.h"

#include "LastWonLevel.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/flow/ILevelFlowNeighbours.h"
#include "level/session/LevelPlayingContext.h"
#include "ui/views/elements/ElementIds.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

void LevelCompletedViewController::ShowView() {
    view_ = CreateLevelCompletedView();
    view_->Inject({services_.unlimitedItems, services_.affectedItems, services_.rewardIcons});
    // Must be connected before a sequence starts, because the view raises RewardsAdded as soon as
    // rows are added.
    rewardsAdded_ = view_->RewardsAdded.Connect(
        [&won = services_.lastWonLevel](const auto& rows) { won.StoreRows(rows); });
    view_->SetTasksCanBePaid(services_.activeTasks.GetActiveTasks() > 0);
    // Both are moved out before the view is shown, so that ShowInputOptions can bring them in
    // after the last sequence.
    view_->InstantOut(ElementIds::PlayButton);
    view_->InstantOut(ElementIds::TaskButton);
    services_.viewPresentation.ShowView(*view_);
}

Routine LevelCompletedViewController::Run(ILevelCompletedSequencesFactory& sequencesFactory,
                                          const LevelPlayingContext& context,
                                          EnumeratorResult<LevelEndAction> result) {
    // ShowSequences takes the context by value, so the caller's object may go away after this
    // call. The factory is passed as a pointer and must live until the sequences are created.
    return ShowSequences(&sequencesFactory, context, std::move(result));
}

// If other code closes the view, the player goes home.
Routine LevelCompletedViewController::ShowSequences(
    ILevelCompletedSequencesFactory* sequencesFactory, LevelPlayingContext context,
    EnumeratorResult<LevelEndAction> result) {
    result.value = LevelEndAction::Undefined;
    ShowView();
    co_yield CloseAtExit(services_.viewPresentation, view_);
    // The checks for all sequences are done before the first one starts, so what a sequence does
    // can't change which others are in the list.
    sequences_ = sequencesFactory->CreateAllValid(context);
    services_.lastWonLevel.StoreSequences(sequences_);
    co_yield FiberHelper::RunWhile(RunSequences(result), [view = view_] { return bool(view); });
    // Reaches all sequences, including those that never started because the view was closed, so
    // CleanUp must cope with that.
    for (const auto& sequence : sequences_) sequence->CleanUp();
    if (!view_) result.value = LevelEndAction::Home;
    if (result == LevelEndAction::NextLevel)
        co_yield services_.levelCompletedFlowPopups.ShowAnyRequiredPopups();
    buttonFibers_.clear();
}

// The first sequence starts while the view fades in: it sets the counters back to the old amounts,
// and players mustn't see them run backwards. After the last one, the player always chooses where
// to go, even if it finishes automatically. If they choose the next level, Finish isn't called for
// the last sequence.
Routine LevelCompletedViewController::RunSequences(EnumeratorResult<LevelEndAction> result) {
    std::vector<Routine> arriving;
    arriving.push_back(view_->FadeIn());
    for (const auto& sequence : sequences_) {
        const bool isLast = sequence == sequences_.back();
        view_->SetContinuesAutomatically(sequence->FinishAutomatically());
        arriving.push_back(sequence->Start(*this));
        // The exchange empties the list, so the fade runs with the first sequence and later ones
        // start alone.
        co_yield FiberHelper::RunParallel(std::exchange(arriving, {}));
        // With three sequences of which the second finishes automatically, the player taps after
        // the first, isn't asked after the second and chooses a way after the third.
        if (isLast || !sequence->FinishAutomatically()) {
            co_yield sequence->BlockShowingInputOptions(*this);
            co_yield WaitForInput(isLast, result);
        }
        if (isLast && result == LevelEndAction::NextLevel) break;
        co_yield sequence->Finish(*this, isLast);
    }
}

// ---------------------------------------------------------------- the player's input
Routine LevelCompletedViewController::ShowInputOptions(bool isLast) {
    if (!isLast) return view_->SetTapToContinueState(true);
    std::vector<Routine> all;
    all.push_back(view_->SetTapToGoHomeState(true));
    all.push_back(RunAnimateElementIn(std::string(ElementIds::PlayButton)));
    all.push_back(RunAnimateElementIn(std::string(ElementIds::TaskButton)));
    return FiberHelper::RunParallel(std::move(all));
}

// Buttons work as soon as they start to appear.
Routine LevelCompletedViewController::WaitForInput(bool isLast,
                                                   EnumeratorResult<LevelEndAction> result) {
    bool goesOn = false;
    // The connections are declared after goesOn and so destroyed before it, which keeps the
    // callback from writing to a variable that is gone.
    const Connection continues = view_->ContinueClicked.Connect([&goesOn] { goesOn = true; });
    const Connection chooses = view_->LevelEndActionReturnedFromInput.Connect(
        [&result](LevelEndAction action) { result.value = action; });
    buttonFibers_.emplace_back(ShowInputOptions(isLast));
    while (!goesOn && result == LevelEndAction::Undefined) co_yield NextStep;
    // Ends a fade-in that is still running, so that it doesn't work against the fade-out. Nothing
    // waits for the fade-out, so the sequence can finish meanwhile.
    buttonFibers_.clear();
    buttonFibers_.emplace_back(HideInputOptions(isLast, result));
}

Routine LevelCompletedViewController::HideInputOptions(bool isLast, LevelEndAction chosen) {
    // If the player goes to the next level, the home, play and task buttons aren't animated out
    // and stay until the view closes.
    if (!isLast || chosen == LevelEndAction::NextLevel) return view_->SetTapToContinueState(false);
    std::vector<Routine> all;
    all.push_back(view_->SetTapToGoHomeState(false));
    all.push_back(RunAnimateElementOut(std::string(ElementIds::PlayButton)));
    all.push_back(RunAnimateElementOut(std::string(ElementIds::TaskButton)));
    return FiberHelper::RunParallel(std::move(all));
}
