// Plays one scene. Made by ICutsceneFactory; whoever has it runs Run() on a fiber of his own. When
// that fiber ends, all ends that the scene has begun.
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

// What all scenes share.
struct CutsceneServices {
    IActionLogicRegistry& logicRegistry;
    IConditionLogicRegistry& conditionLogicRegistry;
    ISkipController& skipController;
    ICutsceneEvents& events;
    ICutsceneDependencyHandlerRegistry& cutsceneDependencyHandlerRegistry;
};

// What may happen to a record while its scene plays. Stop: a skip has ended there.
enum class ActionMoment { Prepare, Run, Skip, Stop, End, Clean };

class Cutscene final : public IFiberRunnable,
                       public IWaitingScene,
                       public std::enable_shared_from_this<Cutscene> {
public:
    Cutscene(std::shared_ptr<const CutsceneData> cutsceneData, const CutsceneServices& services);

    Routine Run() override;
    void OnExit() override;  // only for those who hand the scene itself to a fiber
    // Run does so too. For those who want to have it done before.
    Routine ResolveDependencies();
    // Undoes what the records have left behind. Run ends with it, unless ManualCleanup is set.
    void Cleanup();
    void Skip();

    const std::shared_ptr<const CutsceneData>& Data() const { return cutsceneData_; }
    void SetCutsceneData(std::shared_ptr<const CutsceneData> data);     // not while it plays
    const ActionData* CurrentAction() const { return currentAction_; }  // none before and after
    bool WasSkipped() const { return wasSkipped_; }
    bool WaitsForPlayer() const override;

    // Before it plays. One of its own lets a scene pass the common skip button by.
    void SetSkipController(ISkipController& skipController) { skipController_ = &skipController; }
    void PlayWithin(const Cutscene& outerScene);  // which lives as long as this one plays
    const Cutscene& Outermost() const { return outerScene_ ? outerScene_->Outermost() : *this; }
    bool IsWithin(std::string_view cutsceneId) const;  // it is that scene, or is played by it

    std::string Id;  // empty for one that lies in no archive
    bool ManualCleanup = false;
    int StartAtIndex = -1;  // so many actions are passed quickly; -1: none

    Event<> OnComplete;  // only for those who hand the scene itself to a fiber
    Event<> CurrentActionChanged, OnSkipRequested;
    Event<const ActionData&> OnStopSkip;                // the record at which a skip has ended
    Event<ActionMoment, const ActionRun&> ActionMoves;  // for people who look into a scene

    // How many records of exactly this class have begun.
    template <class T> int GetCurrentActionProgression() const {
        const auto found = actionRunCounts_.find(typeid(T));
        return found == actionRunCounts_.end() ? 0 : found->second;
    }
    // These also count records of derived classes.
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
    struct ActionInPlay {
        ActionInPlay(Cutscene& scene, const ActionData& data, int number);

        ActionRun run;
        bool hasNoLogic, isSyncPoint;  // by its markers
        IActionLogic* logic;           // none: it's passed over
        bool isUnskippable;            // by the logic's marker
        std::optional<Fiber> work;     // what it does right now: Prepare or Run
    };
    using ActionList = std::vector<ActionInPlay*>;

    static Routine Play(std::shared_ptr<Cutscene> scene);
    Routine Preload();
    void Stop();

    // These three go on side by side.
    Routine Scheduler();
    Routine ParallelActionsRunner();
    Routine SkipUpdater();

    void SetCurrentAction(const ActionData* action);
    bool MayRun(ActionInPlay& action, int index);
    void InterruptSoloActions(ActionInPlay& next);
    void FinishParallelActions();
    void EndWalk();

    void Begin(ActionInPlay& action);
    bool Step(ActionInPlay& action);
    void End(ActionInPlay& action);
    void StepParallelActions();
    void TellOfSkip(ActionInPlay& action);
    void TellActiveActionsOfSkip();
    static bool IsSkippable(ActionInPlay& action);

    std::vector<const ActionData*> AllActions() const;

    std::shared_ptr<const CutsceneData> cutsceneData_;
    const CutsceneServices services_;
    ISkipController* skipController_ = &services_.skipController;
    const Cutscene* outerScene_ = nullptr;
    const ActionData* currentAction_ = nullptr;
    bool isPlaying_ = false, isScheduling_ = false, isSkipping_ = false, wasSkipped_ = false;
    std::map<std::type_index, int> actionRunCounts_;
    Connection skipRequested_;

    std::vector<ActionInPlay> actions_;  // all of the document
    ActionList parallelActions_;         // launched, in this order, and not over
    ActionList activeActions_;           // those whose Run goes on, whether beside the walk or not
};
