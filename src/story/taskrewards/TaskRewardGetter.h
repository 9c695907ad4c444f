#pragma once
#include "ITaskRewardGetter.h"
#include "TaskRewardProgress.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"

struct IEpisodeModel;
struct IUserSettings;

// Reads the configuration on each call, so a new one takes effect at once.
class TaskRewardGetter final : public ITaskRewardGetter {
public:
    TaskRewardGetter(const IConfigGetter<TaskRewardsConfig>& configGetter,
                     const CompletedTaskTypesCalculator& completedTaskTypesCalculator)
        : configGetter_(configGetter),
          completedTaskTypesCalculator_(completedTaskTypesCalculator) {}

    PresentPackage TryGetRewardForStoryTaskType(const std::string& episodeId,
                                                const ITaskTree& taskTree,
                                                StoryTaskType taskType) const override;
    std::vector<StoryTaskTypeReward> IterateRewardsOfStoryTaskTypes(
        const std::string& episodeId, const ITaskTree& taskTree) const override;
    std::vector<ProgressRewards> IterateProgressRewards(const std::string& episodeId,
                                                        const ITaskTree& taskTree) const override;
    std::vector<PresentPackage> IterateAllKindOfRewards(const std::string& episodeId,
                                                        const ITaskTree& taskTree) const override;
    std::optional<StoryTaskType> TryGetStoryTaskTypeFromRewardPackage(
        const std::string& episodeId, const ITaskTree& taskTree,
        const PresentPackage& rewardPackage) const override;
    std::optional<ProgressRewards> TryGetProgressRewardsFromRewardPackage(
        const std::string& episodeId, const ITaskTree& taskTree,
        const PresentPackage& rewardPackage) const override;
    std::shared_ptr<const TaskRewards> TryGetRewardsFromEpisode(
        const std::string& episodeId, const ITaskTree& taskTree) const override;

private:
    bool HasAllowedProgress(StoryTaskType taskType, const ITaskTree& taskTree) const;

    const IConfigGetter<TaskRewardsConfig>& configGetter_;
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator_;
};

// Finds the presents that the last completed tasks have earned, by comparing the progress before
// and after them.
class RecentlyCompletedProgressRewards {
public:
    RecentlyCompletedProgressRewards(const IEpisodeModel& episodeModel,
                                     const ITaskRewardGetter& taskRewardGetter,
                                     const ProgressRewardsProvider& progressRewardsProvider,
                                     const ITaskProgressionCalculator& taskProgressionCalculator)
        : episodeModel_(episodeModel),
          taskRewardGetter_(taskRewardGetter),
          progressRewardsProvider_(progressRewardsProvider),
          taskProgressionCalculator_(taskProgressionCalculator) {}

    std::vector<PresentPackage> IterateRewardsToGiveFromProgress(const ITaskTree& taskTree,
                                                                 TaskProgress lastProgress) const;

private:
    const IEpisodeModel& episodeModel_;
    const ITaskRewardGetter& taskRewardGetter_;
    const ProgressRewardsProvider& progressRewardsProvider_;
    const ITaskProgressionCalculator& taskProgressionCalculator_;
};

// Recognises presents that any of the player's devices has already paid, so none is paid twice.
class PaidTaskPresents {
public:
    PaidTaskPresents(const ITaskRewardGetter& taskRewardGetter, const IEpisodeModel& episodeModel,
                     const ITaskProgressionCalculator& taskProgressionCalculator,
                     IUserSettings& userSettings)
        : taskRewardGetter_(taskRewardGetter),
          episodeModel_(episodeModel),
          taskProgressionCalculator_(taskProgressionCalculator),
          userSettings_(userSettings) {}

    std::string IdOf(const PresentPackage& package, const ITaskTree& taskTree) const;
    bool Contains(const PresentPackage& package, const ITaskTree& taskTree) const;
    void RemoveFrom(std::vector<PresentPackage>& packages, const ITaskTree& taskTree) const;

private:
    const ITaskRewardGetter& taskRewardGetter_;
    const IEpisodeModel& episodeModel_;
    const ITaskProgressionCalculator& taskProgressionCalculator_;
    IUserSettings& userSettings_;
};

class RewardPackageCompletedChecker {
public:
    RewardPackageCompletedChecker(const ITaskRewardGetter& taskRewardGetter,
                                  const IEpisodeModel& episodeModel,
                                  const CompletedTaskTypesCalculator& completedTaskTypesCalculator,
                                  const ProgressRewardsProvider& progressRewardsProvider,
                                  const PaidTaskPresents& paidPresents)
        : taskRewardGetter_(taskRewardGetter),
          episodeModel_(episodeModel),
          completedTaskTypesCalculator_(completedTaskTypesCalculator),
          progressRewardsProvider_(progressRewardsProvider),
          paidPresents_(paidPresents) {}

    // True if the present is paid or earned. With useLastProgression, the last completed tasks
    // don't count towards presents for a share of all tasks.
    bool IsCompleted(const PresentPackage& rewardPackage, const ITaskTree& taskTree,
                     bool useLastProgression) const;

private:
    const ITaskRewardGetter& taskRewardGetter_;
    const IEpisodeModel& episodeModel_;
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator_;
    const ProgressRewardsProvider& progressRewardsProvider_;
    const PaidTaskPresents& paidPresents_;
};

// Notifies listeners of presents that are earned but not shown yet, because bars keep them until
// then. The list is empty once all have been shown.
struct ICompletedRewardsEvents {
    virtual ~ICompletedRewardsEvents() = default;
    Event<const std::vector<PresentPackage>&> CompletedRewardsChanged;
};
