// An episode's progress, and the present at its end, on the episode's card.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "rewards/core/RewardPackage.h"

#include <memory>

class RewardPackageWidget;
class Text;
class WidgetProgressBar;

class EpisodeProgressBar : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void SetProgress(float progress);  // 1: complete
    void SetRewardPackage(std::shared_ptr<const RewardPackage> rewardPackage);

private:
    Ref<WidgetProgressBar> progressBar_;
    Ref<Text> progressText_;
    Ref<RewardPackageWidget> rewardPackageWidget_;
};
