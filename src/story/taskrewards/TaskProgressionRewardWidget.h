// The gift on a task's button. It floats away when the player chooses the task.
#pragma once
#include "ITaskProgressionRewards.h"
#include "engine/node/node.h"
#include "story/tasks/flow/ITaskHandlers.h"

class ClipPlayer;
class RewardPackageWidget;
struct IRewardFlowFactory;
struct IVisualRewardFactory;

class TaskProgressionRewardWidget : public Component {
public:
    void Members(MemberList& m) override;

    RewardPackageWidget& PackageWidget() const { return *rewardPackageWidget_; }
    const Ref<Node>& RewardAnimationAnchor() const { return rewardAnimationAnchor_; }
    void Show() const { activablePivot_->SetActive(true); }
    void Hide() const { activablePivot_->SetActive(false); }
    void PlayIdle() const;
    void PlayFadeOut() const;

private:
    Ref<Node> activablePivot_;
    Ref<ClipPlayer> animation_;
    std::string idleClip_, fadeOutClip_;
    Ref<RewardPackageWidget> rewardPackageWidget_;
    Ref<Node> rewardAnimationAnchor_;
};

class TaskButtonHandler final : public ITaskButtonHandler {
public:
    TaskButtonHandler(const ITaskProgressionRewards& taskProgressionRewards,
                      IRewardFlowFactory& rewardFlowFactory,
                      IVisualRewardFactory& visualRewardFactory,
                      ITaskButtonHandlerRegistry& registry)
        : taskProgressionRewards_(taskProgressionRewards),
          rewardFlowFactory_(rewardFlowFactory),
          visualRewardFactory_(visualRewardFactory) {
        registry.Register(*this);
    }

    void HandleChooseTaskButtonCreated(Node& widgetRoot, const StoryTaskData& storyTaskData,
                                       ITaskTree& taskTree) override;
    void HandleLastCompletedWidget(Node& widgetRoot) override;
    void HandleEpisodeCompletedWidget(Node& widgetRoot) override;
    Routine RunAcquiredFlow(Node& widgetRoot) override;

private:
    const ITaskProgressionRewards& taskProgressionRewards_;
    IRewardFlowFactory& rewardFlowFactory_;
    IVisualRewardFactory& visualRewardFactory_;
};
