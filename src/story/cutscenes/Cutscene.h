// Plays one scene. Get it from ICutsceneFactory, and run Run() on a fiber of your own. When this
// fiber ends, so do all records that are still running.
#pragma once
#include "IWaitingScene.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_runnable.h"
#include "story/actions/ActionLogic.h"

#include <map>
#include <optional>

struct IConditionLogicRegistry;
struct ICutsceneDependencyHandlerRegistry;
struct ICutsceneEvents;
struct ISkipController;

// Services that all scenes share.
struct CutsceneServices {
    IActionLogicRegistry& logicRegistry;
    IConditionLogicRegistry& conditionLogicRegistry;
    ISkipController& skipController;
    ICutsceneEvents& events;
    ICutsceneDependencyHandlerRegistry& cutsceneDependencyHandlerRegistry;
};

// The phases of a record while its scene plays. Stop: a skip has stopped there.
NAMED_ENUM(ActionPhase, Prepare, Run, Skip, Stop, End, Clean)

class Cutscene final : public IFiberRunnable,
                       public IWaitingScene,
                       public std::enable_shared_from_this<Cutscene> {
public:
    Cutscene(std::shared_ptr<const CutsceneData> cutsceneData, const CutsceneServices& services);

    Routine Run() override;
    void OnExit() override;  // only called if the scene itself is given to a fiber
    // Prepares what the scene needs, such as its people. Run also does this; call it yourself to do
    // it earlier.
    Routine ResolveDependencies();
    // Undoes what the records have left behind. Run ends with this, unless ManualCleanup is set.
    void Cleanup();
    void Skip();

    const std::shared_ptr<const CutsceneData>& Data() const { return cutsceneData_; }
    void SetCutsceneData(std::shared_ptr<const CutsceneData> data);     // not while it plays
    const ActionData* CurrentAction() const { return currentAction_; }  // null before and after
    bool WasSkipped() const { return wasSkipped_; }
    bool WaitsForPlayer() const override;

    // Call this before the scene plays. With a controller of its own, the scene ignores the common
    // skip button.
    void SetSkipController(ISkipController& skipController) { skipController_ = &skipController; }
    void SetOuterScene(const Cutscene& outerScene);  // outerScene must exist while this one plays
    const Cutscene& Outermost() const { return outerScene_ ? outerScene_->Outermost() : *this; }
    bool IsWithin(std::string_view cutsceneId) const;  // also true for its own id

    std::string Id;  // empty if the scene wasn't created by its id
    bool ManualCleanup = false;
    int StartAtIndex = -1;  // rushes through this many records first; -1: none

    Event<> OnComplete;  // only raised if the scene itself is given to a fiber
    Event<> CurrentActionChanged, OnSkipRequested;
    Event<const ActionData&> OnStopSkip;  // the record at which a skip has stopped
    // For tools that show what a scene does.
    Event<ActionPhase, const ActionRun&> ActionPhaseChanged;

    // How many records of exactly this class have begun.
    template <class T> int GetCurrentActionProgression() const {
        const auto found = actionRunCounts_.find(typeid(T));
        return found == actionRunCounts_.end() ? 0 : found->second;
    }
    // These functions include records of derived classes.
    template <class T> int GetTotalActionCount() const {
        int count = 0;
        for (const ActionData* const action : AllActions())
            count += dynamic_cast<const T*>(action) != nullptr;
        return count;
    }
    template <class T> const T* GetFirstActionOfType() const {
        return cutsceneData_ ? cutsceneData_->GetFirstActionOfType<T>() : nullptr;
    }
    template <class T> const T* GetLastActionOfType() const {
        const T* last = nullptr;
        for (const ActionData* const action : AllActions())
            if (auto* const found = dynamic_cast<const T*>(action)) last = found;
        return last;
    }

private:
    struct ActionState {
        ActionState(Cutscene& scene, const ActionData& data, int number);

        ActionRun run;
        bool hasNoLogic, isSyncPoint;  // its data has the matching interface
        IActionLogic* logic;           // null if the record has none or is unknown
        bool isUnskippable;            // its logic has the matching interface
        std::optional<Fiber> fiber;    // what it's doing right now: Prepare or Run
    };
    using ActionList = std::vector<ActionState*>;

    static Routine Play(std::shared_ptr<Cutscene> scene);
    Routine Preload();
    void Stop();

    // These three run in parallel.
    Routine Scheduler();
    Routine ParallelActionsRunner();
    Routine SkipUpdater();

    void SetCurrentAction(const ActionData* action);
    bool MayRun(ActionState& action, int index);
    void InterruptSoloActions(ActionState& next);
    void FinishParallelActions();
    void StopScheduling();

    void Begin(ActionState& action);
    bool Step(ActionState& action);
    void End(ActionState& action);
    void StepParallelActions();
    void NotifySkipped(ActionState& action);
    void NotifyActiveActionsSkipped();
    static bool IsSkippable(ActionState& action);

    std::vector<const ActionData*> AllActions() const;

    std::shared_ptr<const CutsceneData> cutsceneData_;
    const CutsceneServices services_;
    ISkipController* skipController_ = &services_.skipController;
    const Cutscene* outerScene_ = nullptr;
    const ActionData* currentAction_ = nullptr;
    bool isPlaying_ = false, isScheduling_ = false, isSkipping_ = false, wasSkipped_ = false;
    std::map<std::type_index, int> actionRunCounts_;
    Connection skipRequested_;

    std::vector<ActionState> actions_;  // all records of the scene
    ActionList parallelActions_;        // started, but not finished, oldest first
    ActionList activeActions_;          // those whose Run is in progress, parallel or not
};
