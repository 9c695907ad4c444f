// Chooses each task's gift: the tasks take the items of their tier's group in turn. Boosters that
// the player hasn't unlocked yet are left out.
#pragma once
#include "ITaskProgressionRewards.h"
#include "boot/configuration/IConfigGetter.h"
#include "story/tasks/flow/ITaskHandlers.h"

struct IBoosterModel;
struct IEpisodeModel;
struct IFirstTaskEvaluator;
struct IGameItemsDistributor;
struct IMainProgressionModel;

struct TaskProgressionRewardsGroup {
    int taskTier = 0;  // for tasks of this tier and above, up to the next group
    std::vector<GameItemAmount> rewards;

    void Members(MemberList& m);
};

struct TaskProgressionRewardsConfig {
    bool enabled = true;
    std::vector<TaskProgressionRewardsGroup> rewardsGroups;

    void Members(MemberList& m);
};

class AllowedGameItemsAsRewards {
public:
    AllowedGameItemsAsRewards(const IBoosterModel& boosterModel,
                              const IMainProgressionModel& mainProgressionModel)
        : boosterModel_(boosterModel), mainProgressionModel_(mainProgressionModel) {}
    bool IsGameItemAllowedAsReward(const GameItemId& gameItemId) const;
    std::vector<GameItemAmount> BuildAllowedRewardsList(
        const std::vector<GameItemAmount>& rewards) const;

private:
    const IBoosterModel& boosterModel_;
    const IMainProgressionModel& mainProgressionModel_;
};

class TaskProgressionRewards final : public ITaskProgressionRewards {
public:
    TaskProgressionRewards(const IConfigGetter<TaskProgressionRewardsConfig>& configGetter,
                           const IBoosterModel& boosterModel,
                           const IMainProgressionModel& mainProgressionModel,
                           IFirstTaskEvaluator& firstTaskEvaluator,
                           const IEpisodeModel& episodeModel)
        : configGetter_(configGetter),
          allowedGameItemsAsRewards_(boosterModel, mainProgressionModel),
          firstTaskEvaluator_(firstTaskEvaluator),
          episodeModel_(episodeModel) {}

    bool Enabled() const override { return configGetter_.Get()->enabled; }
    PresentPackage GetRewardPackageForTask(const StoryTaskData& task,
                                           const ITaskTree& taskTree) const override;

private:
    // Empty if no group fits.
    std::vector<GameItemAmount> FindBestRewardsForTier(int tier) const;

    const IConfigGetter<TaskProgressionRewardsConfig>& configGetter_;
    const AllowedGameItemsAsRewards allowedGameItemsAsRewards_;
    IFirstTaskEvaluator& firstTaskEvaluator_;
    const IEpisodeModel& episodeModel_;
};

// Gives the player a task's gift once the task is done and paid for.
class TaskProgressionRewardsGiver final : public IChosenTaskCompletedHandler {
public:
    TaskProgressionRewardsGiver(const ITaskProgressionRewards& taskProgressionRewards,
                                IGameItemsDistributor& gameItemsDistributor,
                                IChosenTaskCompletedHandlerRegistry& registry)
        : taskProgressionRewards_(taskProgressionRewards),
          gameItemsDistributor_(gameItemsDistributor) {
        registry.Register(*this);
    }
    void HandleTaskCompleted(const std::string& taskTreeId, ITaskTree& taskTree,
                             const std::string& taskId) override;

private:
    const ITaskProgressionRewards& taskProgressionRewards_;
    IGameItemsDistributor& gameItemsDistributor_;
};
