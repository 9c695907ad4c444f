#pragma once
#include "ITaskRewardGetter.h"
#include "TaskRewardProgress.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"

struct IEpisodeModel;
struct IUserSettings;

// Asks for the configuration each time, so a new one counts at once.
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

// Those that the last completions have earned. Each is paid by the one that reaches it.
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

// Those that some machine of the player has paid: none pays them again.
class PaidTaskPresents {
public:
    PaidTaskPresents(const ITaskRewardGetter& taskRewardGetter, const IEpisodeModel& episodeModel,
                     const ITaskProgressionCalculator& taskProgressionCalculator,
                     IUserSettings& userSettings)
        : taskRewardGetter_(taskRewardGetter),
          episodeModel_(episodeModel),
          taskProgressionCalculator_(taskProgressionCalculator),
          userSettings_(userSettings) {}

    std::string CommonNameOf(const PresentPackage& package, const ITaskTree& taskTree) const;
    bool Contain(const PresentPackage& package, const ITaskTree& taskTree) const;
    void TakeOutOf(std::vector<PresentPackage>& packages, const ITaskTree& taskTree) const;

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

    // Whether it has been paid, or earned: now, or, of those for a share, before the last
    // completions.
    bool IsCompleted(const PresentPackage& rewardPackage, const ITaskTree& taskTree,
                     bool useLastProgression) const;

private:
    const ITaskRewardGetter& taskRewardGetter_;
    const IEpisodeModel& episodeModel_;
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator_;
    const ProgressRewardsProvider& progressRewardsProvider_;
    const PaidTaskPresents& paidPresents_;
};

// What has been earned and isn't shown yet: bars keep it until then. None once all was shown.
struct ICompletedRewardsEvents {
    virtual ~ICompletedRewardsEvents() = default;
    Event<const std::vector<PresentPackage>&> CompletedRewardsChanged;
};
