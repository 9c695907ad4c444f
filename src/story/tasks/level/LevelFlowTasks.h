// Lets the screen after a level offer a way to the tasks, if the player can pay for one.
#pragma once
#include "engine/node/component.h"
#include "engine/node/node.h"
#include "level/flow/ILevelFlowNeighbours.h"
#include "level/next/MainProgressionComponents.h"

struct IActiveTaskCollection;
struct IEpisodeCurrencyGetter;
struct IInventoryService;
struct ITaskActionRunner;
struct ITaskFlowInitializer;
struct ITutorialPersistence;

class LevelFlowTaskInfoProvider final : public ILevelFlowTaskInitializer,
                                        public ILevelFlowActiveTasksCounter {
public:
    LevelFlowTaskInfoProvider(ITaskFlowInitializer& taskFlowInitializer,
                              const IActiveTaskCollection& activeTaskCollection,
                              const IInventoryService& inventory,
                              const IEpisodeCurrencyGetter& episodeCurrencyGetter,
                              ITaskActionRunner& taskActionRunner,
                              ITutorialPersistence& seenTutorials)
        : taskFlowInitializer_(taskFlowInitializer),
          activeTaskCollection_(activeTaskCollection),
          inventory_(inventory),
          episodeCurrencyGetter_(episodeCurrencyGetter),
          taskActionRunner_(taskActionRunner),
          seenTutorials_(seenTutorials) {}

    void InitializeTaskFlow() override;
    int GetActiveTasks() const override;

private:
    ITaskFlowInitializer& taskFlowInitializer_;
    const IActiveTaskCollection& activeTaskCollection_;
    const IInventoryService& inventory_;
    const IEpisodeCurrencyGetter& episodeCurrencyGetter_;
    ITaskActionRunner& taskActionRunner_;
    ITutorialPersistence& seenTutorials_;
};

// A button that leads to the tasks, shown if the player can pay for one and has completed enough
// levels. Both are only checked when the button is created.
class LevelFlowGoToTasksButton : public Component,
                                 public IInjectLevelFlowActiveTasksCounter,
                                 public IInjectMainProgression {
public:
    void Members(MemberList& m) override;
    void Inject(ILevelFlowActiveTasksCounter& activeTasksCounter) override;
    void Inject(IMainProgressionModel& mainProgression) override;

private:
    void SetPivot() const;

    Ref<Node> buttonPivot_;
    int disableUntilLevelIndex_ = 0;
    const ILevelFlowActiveTasksCounter* activeTasksCounter_ = nullptr;
    const IMainProgressionModel* mainProgression_ = nullptr;
};
