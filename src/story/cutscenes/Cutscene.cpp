/*
 * Plays the records of a scene in order, each on a manual fiber that is stepped from here. After
 * the preload, three routines run side by side: Scheduler starts records and waits for those that
 * aren't parallel, ParallelActionsRunner steps the parallel ones, and SkipUpdater decides whether
 * a skip is possible. Step takes a record from Begin to End, and between these it's in
 * activeActions_. The routines share isScheduling_, which keeps them going, and isSkipping_, which
 * lets Step rush ahead. Stop ends what is left and clears isPlaying_.
 */
#include "Cutscene.h"

#include "ICutsceneDependencyHandler.h"
#include "ICutsceneEvents.h"
#include "ISkipController.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/log/log.h"
#include "foundation/random/guid.h"
#include "story/actions/ConditionLogic.h"

#include <algorithm>
#include <stdexcept>

namespace {
constexpr LogCategory playerLog{"cutscenes"};

// During a skip, a record takes at most this many steps per frame. If it needs more, it is waiting
// for something like a download, which takes real frames.
constexpr int maxSteps = 1000;
}  // namespace

Cutscene::Cutscene(std::shared_ptr<const CutsceneData> cutsceneData,
                   const CutsceneServices& services)
    : services_(services) {
    SetCutsceneData(std::move(cutsceneData));
}

void Cutscene::SetCutsceneData(std::shared_ptr<const CutsceneData> data) {
    if (isPlaying_) throw std::logic_error("A scene can't change while it plays");
    // The states refer to records inside the old data, so they have to go before it is released.
    actions_.clear();
    cutsceneData_ = std::move(data);
    const auto all = AllActions();
    // The lists of active and parallel records hold pointers to these states, so actions_ must not
    // grow or move during play.
    actions_.reserve(all.size());
    for (const ActionData* const action : all)
        actions_.emplace_back(*this, *action, int(actions_.size()));
}

// The logic is null for records marked as having none, and it may be null for others too, so it's
// tested before use. A sync point only counts as one if it is also marked as having no logic.
Cutscene::ActionState::ActionState(Cutscene& scene, const ActionData& data, int number)
    : run(scene, data, number),
      hasNoLogic(dynamic_cast<const IActionHasNoLogic*>(&data)),
      isSyncPoint(hasNoLogic && dynamic_cast<const IParallelActionSyncPoint*>(&data)),
      logic(hasNoLogic ? nullptr : scene.services_.logicRegistry.GetLogic(data)),
      isUnskippable(dynamic_cast<IUnskippableActionLogic*>(logic)) {}

std::vector<const ActionData*> Cutscene::AllActions() const {
    return cutsceneData_ ? cutsceneData_->Actions() : std::vector<const ActionData*>();
}

// Takes over the controller that the outer scene has at this moment, so a skip reaches both. Only
// the address of the outer scene is kept, so it must stay alive as long as this one may ask it.
void Cutscene::SetOuterScene(const Cutscene& outerScene) {
    outerScene_ = &outerScene;
    skipController_ = outerScene.skipController_;
}

bool Cutscene::IsWithin(std::string_view cutsceneId) const {
    return Id == cutsceneId || (outerScene_ && outerScene_->IsWithin(cutsceneId));
}

// ---------------------------------------------------------------- the whole scene
Routine Cutscene::Run() { return Play(shared_from_this()); }

Routine Cutscene::ResolveDependencies() {
    return services_.cutsceneDependencyHandlerRegistry.ResolveDependencies(cutsceneData_);
}

// The routine keeps the scene alive, because a record may end the fiber that plays it, which may
// destroy the scene's owner.
Routine Cutscene::Play(std::shared_ptr<Cutscene> scene) {
    scene->services_.events.CutsceneWillRun.Raise(*scene);
    co_yield scene->ResolveDependencies();
    const std::string sample = NewGuid();
    LiveProfilerHooks::BeginSample("CutsceneRun", "", "", sample);
    scene->isPlaying_ = true;
    // From here on, Stop runs however the play ends. If it's cut short earlier, while dependencies
    // are being resolved, there is nothing to stop yet.
    co_yield ::OnExit([scene, sample] {
        scene->Stop();
        LiveProfilerHooks::EndSample("CutsceneRun", sample);
    });
    co_yield scene->Preload();
    // The order counts: parallel records that Scheduler has just started get their first step in
    // the same frame, and SkipUpdater then sees the result.
    co_yield FiberHelper::RunParallel(
        {scene->Scheduler(), scene->ParallelActionsRunner(), scene->SkipUpdater()});
    // Not reached if the fiber that plays the scene is terminated, so listeners can't rely on it
    // for cleaning up.
    scene->services_.events.CutsceneHasEnded.Raise(*scene);
}

// Loads for one record after another, and the first record only starts when all are done. A logic
// may return an empty routine, which costs no frame.
Routine Cutscene::Preload() {
    for (ActionState& action : actions_) {
        if (action.hasNoLogic) continue;
        if (!action.logic)
            co_yield NextStep;
        else if (Routine preload = action.logic->PreloadActionAssets(action.run))
            co_yield std::move(preload);
    }
}

// Called when the scene has ended or was cut short.
void Cutscene::Stop() {
    // Cleared first, because Scheduler tests it after a record and then returns instead of going
    // on to the next one.
    isPlaying_ = false;
    for (ActionState& action : actions_) End(action);
    // If the records ran to the end, Scheduler has already done this.
    if (isScheduling_) StopScheduling();
    if (!ManualCleanup) Cleanup();
}

void Cutscene::Cleanup() {
    // Includes records that never ran, so CleanupAction must cope with untouched state, as
    // AddCameraLocation does with its null location.
    for (ActionState& action : actions_) {
        if (!action.logic) continue;
        ActionPhaseChanged.Raise(ActionPhase::Clean, action.run);
        action.logic->CleanupAction(action.run);
        action.run.ForgetState();
    }
}

void Cutscene::OnExit() { OnComplete.Raise(); }

// ---------------------------------------------------------------- one record after another
Routine Cutscene::Scheduler() {
    // Counts sync points and records that got past their conditions and Prepare, so it can differ
    // from the number of a record. If the second of three records fails its condition, the third
    // has index 1 but number 2.
    int index = 0;
    bool previousActionWasParallel = false;
    skipRequested_ = skipController_->OnSkip.Connect([this] { Skip(); });
    isScheduling_ = true;
    for (ActionState& action : actions_) {
        SetCurrentAction(&action.run.data);
        if (StartAtIndex == index) isSkipping_ = false;
        if (action.isSyncPoint) {
            skipController_->SetSkipEnabled(false);
            // A skip doesn't carry on past a sync point. The loop below then gives away frames
            // until the parallel records are done.
            isSkipping_ = false;
            while (!parallelActions_.empty()) co_yield NextStep;
            ++index;
            continue;
        }
        // Conditions are tested before the interruption below, so a record that won't run leaves
        // running ones alone.
        if (!action.logic || !MayRun(action, index)) continue;
        InterruptSoloActions(action);

        ActionPhaseChanged.Raise(ActionPhase::Prepare, action.run);
        if (Routine prepare = action.logic->PrepareAction(action.run)) {
            // Prepare uses the same fiber slot as Run. As the slot is filled, Step doesn't call
            // Begin, and when Prepare is done End empties it, so the next Step begins Run.
            action.fiber.emplace(std::move(prepare), FiberBucket::Manual);
            while (Step(action)) co_yield NextStep;
        }
        if (!isPlaying_) co_return;  // the record has ended the whole scene

        ++index;
        const auto* const parallel = dynamic_cast<const ParallelActionData*>(&action.run.data);
        // During a skip, a parallel record is played to its end right here like any other.
        if (parallel && parallel->IsParallel && !isSkipping_) {
            parallelActions_.push_back(&action);
            previousActionWasParallel = true;
            continue;
        }
        // Parallel records that were just started take their first step before this one.
        if (std::exchange(previousActionWasParallel, false) && !isSkipping_) co_yield NextStep;
        while (Step(action)) co_yield NextStep;
        if (!isPlaying_) co_return;
    }
    FinishParallelActions();
    StopScheduling();
}

void Cutscene::SetCurrentAction(const ActionData* action) {
    currentAction_ = action;
    CurrentActionChanged.Raise();
}

// Also decides whether a skip continues past this record.
bool Cutscene::MayRun(ActionState& action, int index) {
    // With StartAtIndex = 3, the records at 0, 1 and 2 are rushed through as in a skip, and
    // Scheduler switches that off at 3.
    if (!action.isUnskippable && index < StartAtIndex) {
        isSkipping_ = true;
    } else if (!IsSkippable(action)) {
        // StopSkip works through this branch: its IsUserSkippable is false, so a running skip ends
        // before it and what follows plays normally. An unskippable record ends the skip too, but
        // without OnStopSkip.
        if (std::exchange(isSkipping_, false)) {
            ActionPhaseChanged.Raise(ActionPhase::Stop, action.run);
            if (!action.isUnskippable) {
                OnStopSkip.Raise(action.run.data);
                action.logic->OnInterruptedActionSkip(action.run);
            }
        }
        if (!action.isUnskippable) skipController_->SetSkipEnabled(false);
    }
    // Tested last, so even a record that won't run can end a skip.
    return ConditionsHold(action.run.data, services_.conditionLogicRegistry);
}

void Cutscene::InterruptSoloActions(ActionState& next) {
    if (parallelActions_.empty()) return;
    auto* const solo = dynamic_cast<IActionLogicSolo*>(next.logic);
    if (!solo) return;
    // Loops over a copy, because End erases from parallelActions_.
    for (ActionState* const running : ActionList(parallelActions_))
        if (dynamic_cast<IActionLogicSolo*>(running->logic)) {
            // Comes before End, while the old record still has its fiber and its place in the
            // lists.
            solo->OnInterrupt(running->run, next.run);
            End(*running);
        }
}

void Cutscene::FinishParallelActions() {
    // Switched off so that each Step below is a single one and the records advance in turn. All of
    // this happens within one frame, and what isn't finished after maxSteps rounds is cut short.
    isSkipping_ = false;
    NotifyActiveActionsSkipped();
    for (int steps = 0; steps < maxSteps && !parallelActions_.empty(); ++steps)
        StepParallelActions();
    for (ActionState* const running : ActionList(parallelActions_)) End(*running);
}

void Cutscene::StopScheduling() {
    isSkipping_ = false;
    SetCurrentAction(nullptr);
    isScheduling_ = false;
    skipController_->SetSkipEnabled(false);
    // Drops the connection, so a later OnSkip no longer reaches this scene.
    skipRequested_ = {};
}

// ---------------------------------------------------------------- parallel records
Routine Cutscene::ParallelActionsRunner() {
    for (; isScheduling_; co_yield NextStep) StepParallelActions();
}

// Runs last in each frame, and decides whether there's something to skip.
Routine Cutscene::SkipUpdater() {
    co_yield NextStep;
    for (; isScheduling_ || !activeActions_.empty(); co_yield NextStep) {
        const bool canSkip =
            std::ranges::all_of(activeActions_, [](auto* action) { return IsSkippable(*action); });
        if (!canSkip) isSkipping_ = false;
        // The test above is also true for an empty list, so that case is excluded here. Otherwise
        // a skip would be offered with nothing to skip.
        skipController_->SetSkipEnabled(canSkip && !activeActions_.empty());
    }
}

bool Cutscene::WaitsForPlayer() const {
    // One active record that isn't waiting, such as a parallel one still at work, makes this
    // false.
    return !activeActions_.empty() && std::ranges::all_of(activeActions_, [](auto* action) {
        return action->logic->IsActionWaiting(action->run);
    });
}

void Cutscene::Skip() {
    isSkipping_ = wasSkipped_ = true;
    NotifyActiveActionsSkipped();
    OnSkipRequested.Raise();
}

void Cutscene::NotifyActiveActionsSkipped() {
    // A record's reaction to the skip may end others. So this loops over a copy and leaves out
    // those that are no longer active.
    for (ActionState* const action : ActionList(activeActions_))
        if (std::ranges::count(activeActions_, action)) NotifySkipped(*action);
}

void Cutscene::NotifySkipped(ActionState& action) {
    ActionPhaseChanged.Raise(ActionPhase::Skip, action.run);
    action.logic->OnActionSkip(action.run);
}

bool Cutscene::IsSkippable(ActionState& action) {
    return !action.isUnskippable && action.logic->IsUserSkippable() &&
           action.logic->CanSkipAction(action.run);
}

// ---------------------------------------------------------------- one record
void Cutscene::Begin(ActionState& action) {
    activeActions_.push_back(&action);
    ++actionRunCounts_[typeid(action.run.data)];
    action.run.isSkipping = isSkipping_;
    // Told before Run begins, so a logic can prepare for it. WaitActionLogic sets isOver here, and
    // its loop then ends before the first frame.
    if (isSkipping_) NotifySkipped(action);
    ActionPhaseChanged.Raise(ActionPhase::Run, action.run);
    services_.events.ActionWillRun.Raise(action.run);
    action.fiber.emplace(action.logic->RunAction(action.run), FiberBucket::Manual);
}

// Takes one step of the record's Prepare or Run, or up to maxSteps during a skip. False once that
// is finished.
bool Cutscene::Step(ActionState& action) {
    if (!action.fiber) Begin(action);
    // The fiber is tested again in each round, because a step can lead to Stop, which ends this
    // record and resets its fiber.
    for (int steps = 1; action.fiber && action.fiber->Step(); ++steps)
        if (!isSkipping_ || steps == maxSteps) return true;
    End(action);
    return false;
}

// Called when the record's Prepare or Run is finished or cut short.
void Cutscene::End(ActionState& action) {
    if (action.fiber) action.fiber->Terminate();
    action.fiber.reset();
    std::erase(parallelActions_, &action);
    // Raised only for a record that Begin has listed, so neither the end of Prepare nor a second
    // call to End raises it.
    if (std::erase(activeActions_, &action)) ActionPhaseChanged.Raise(ActionPhase::End, action.run);
}

void Cutscene::StepParallelActions() {
    if (parallelActions_.empty()) return;
    // A step may end other records in the list. Without this test they would be stepped again and,
    // having no fiber, would begin anew.
    for (ActionState* const action : ActionList(parallelActions_))
        if (std::ranges::count(parallelActions_, action)) Step(*action);
}
