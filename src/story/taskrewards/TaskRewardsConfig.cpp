#include "TaskRewardsConfig.h"

#include "foundation/log/log.h"
#include "foundation/records/kinds.h"
#include "rewards/core/RewardPackage.h"

static constexpr LogCategory taskRewards{"TaskRewards"};

void ProgressRewards::Members(MemberList& m) {
    m("progressPercentage", progressPercentage,
      "If not zero, the reward will be given when this percentage of progress of the episode is "
      "completed.");
    m("rewardPackage", rewardPackage, "The given reward when the progress condition is met.");
}

void TaskRewards::Members(MemberList& m) {
    m("episodeId", episodeId);
    m("progressRewards", progressRewards);
    m("interiorRewardPackage", interiorRewardPackage);
    m("salonRewardPackage", salonRewardPackage);
    m("wardrobeRewardPackage", wardrobeRewardPackage);
}

void TaskRewards::OnMembersRead() {
    const auto empty = std::erase_if(
        progressRewards, [](const ProgressRewards& rewards) { return !rewards.rewardPackage; });
    if (empty > 0)
        Log::Warning(taskRewards,
                     "{0} presents of \"{1}\" are ignored, because they have no package", empty,
                     episodeId);
}

void TaskRewardsConfig::Members(MemberList& m) {
    m("allowProgressBasedRewards", allowProgressBasedRewards,
      "If disabled, progress based rewards will NOT be given. Use this to quickly disable all "
      "progress based rewards.");
    m("allowStoryTypeRewards", allowStoryTypeRewards,
      "If disabled, story type related rewards will NOT be given. Use this to quickly disable all "
      "interior, salon and wardrobe rewards.");
    m("onlyAllowTheLastReward", onlyAllowTheLastReward,
      "If enabled, the game will only display StoryType rewards at the end of the progress. "
      "Typically the interior rewards. Other StoryType rewards will be ignored.");
    m("rewards", rewards, "Specific rewards for episodes");
    m("defaultRewards", defaultRewards,
      "Default rewards to alternate between, if reward not found in Rewards list");
}
