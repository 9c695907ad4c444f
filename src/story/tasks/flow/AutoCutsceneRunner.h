#pragma once
#include "IAutoCutsceneRunner.h"
#include "foundation/events/event.h"

#include <memory>

struct IEpisodeModel;
struct IMainFlowEvents;
struct IPlayCutsceneEvents;
struct IPlayCutsceneFlowFactory;
struct IStoryBeginning;
struct ITaskTree;
struct ITaskTreeFactory;
struct IViewFocusAnimatorController;

class AutoCutsceneRunner final : public IAutoCutsceneRunner {
public:
    AutoCutsceneRunner(const IEpisodeModel& episodeModel, IPlayCutsceneEvents& playCutsceneEvents,
                       ITaskTreeFactory& taskTreeFactory,
                       IViewFocusAnimatorController& viewFocusAnimatorController,
                       IMainFlowEvents& mainFlowEvents, const IStoryBeginning& beginning);
    // Before the first Run. The factory itself needs the runner.
    void SetCutsceneFactory(IPlayCutsceneFlowFactory& factory) { flowFactory_ = &factory; }

    bool WillRun() const override;
    Routine Run() override;
    void MarkDirty() override { isDirty_ = true; }

private:
    std::shared_ptr<ITaskTree> CurrentTree() const;  // or none
    void ListenToOtherScenes();
    Routine CutscenePostEvent() const;

    const IEpisodeModel& episodeModel_;
    IPlayCutsceneEvents& playCutsceneEvents_;
    ITaskTreeFactory& taskTreeFactory_;
    IViewFocusAnimatorController& viewFocusAnimatorController_;
    IPlayCutsceneFlowFactory* flowFactory_ = nullptr;
    bool isDirty_ = true;       // the tasks are to be looked at again
    bool wasLeftOpen_ = false;  // the scene of a task couldn't be played
    bool passesBeginning_;      // the first tasks are done without their scenes
    const Connection cutsceneCompleted_, screenAcquired_;
    Connection postRun_;
};

// Each of the two needs the other.
struct AutoCutscenesHookup {
    AutoCutscenesHookup(AutoCutsceneRunner& runner, IPlayCutsceneFlowFactory& factory) {
        runner.SetCutsceneFactory(factory);
    }
};
