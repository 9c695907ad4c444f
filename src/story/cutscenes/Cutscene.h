// Plays one scene. Made by ICutsceneFactory; whoever has it runs Run() on a fiber of his own.
#pragma once
#include "ActionLogic.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber_runnable.h"

#include <deque>
#include <map>

class ParallelActionRunner;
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

class Cutscene final : public IFiberRunnable {
public:
    Cutscene(std::shared_ptr<const CutsceneData> cutsceneData, const CutsceneServices& services);
    ~Cutscene() override;

    Routine Run() override;
    void OnExit() override;  // only for those who hand the scene itself to a fiber
    // Run does so too. For those who want to have it done before.
    Routine ResolveDependencies();
    // Undoes what the records have left behind. Run ends with it, unless ManualCleanup is set.
    void Cleanup();
    void Skip();

    const std::shared_ptr<const CutsceneData>& Data() const { return cutsceneData_; }
    void SetCutsceneData(std::shared_ptr<const CutsceneData> data);
    const ActionData* CurrentAction() const { return currentAction_; }  // none before and after
    bool WasSkipped() const { return wasSkipped_; }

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
    std::vector<const ActionData*> AllActions() const;

    std::shared_ptr<const CutsceneData> cutsceneData_;
    const CutsceneServices services_;
    const ActionData* currentAction_ = nullptr;
    bool wasSkipped_ = false;
    std::map<std::type_index, int> actionRunCounts_;
};
