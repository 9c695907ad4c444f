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
    // Must be called before the first Run. The factory needs the runner, so it's created later.
    void SetCutsceneFactory(IPlayCutsceneFlowFactory& factory) { flowFactory_ = &factory; }

    bool WillRun() const override;
    Routine Run() override;
    void MarkDirty() override { isDirty_ = true; }

private:
    std::shared_ptr<ITaskTree> CurrentTree() const;  // or null
    void ListenToOtherScenes();
    Routine CutscenePostEvent() const;

    const IEpisodeModel& episodeModel_;
    IPlayCutsceneEvents& playCutsceneEvents_;
    ITaskTreeFactory& taskTreeFactory_;
    IViewFocusAnimatorController& viewFocusAnimatorController_;
    IPlayCutsceneFlowFactory* flowFactory_ = nullptr;
    bool isDirty_ = true;           // the next Run must check the tasks
    bool hasUnplayedTask_ = false;  // a task's scene couldn't be played
    bool skipsBeginning_;           // complete the first tasks without their scenes
    const Connection cutsceneCompleted_, mainFlowResumed_;
    Connection postRun_;
};

// Connects the runner and the factory, which need each other.
struct AutoCutscenesHookup {
    AutoCutscenesHookup(AutoCutsceneRunner& runner, IPlayCutsceneFlowFactory& factory) {
        runner.SetCutsceneFactory(factory);
    }
};
