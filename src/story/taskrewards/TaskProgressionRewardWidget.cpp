#include "TaskProgressionRewardWidget.h"

#include "engine/motion/clip_player.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/views/stack/IView.h"

void TaskProgressionRewardWidget::Members(MemberList& m) {
    m("activablePivot", activablePivot_);
    m("animation", animation_);
    m("idleClip", idleClip_);
    m("fadeOutClip", fadeOutClip_);
    m("rewardPackageWidget", rewardPackageWidget_);
    m("rewardAnimationAnchor", rewardAnimationAnchor_);
}

void TaskProgressionRewardWidget::PlayIdle() const { animation_->Play(idleClip_); }
void TaskProgressionRewardWidget::PlayFadeOut() const { animation_->Play(fadeOutClip_); }

static TaskProgressionRewardWidget* FindRewardWidget(const Node& root) {
    return root.FindBelow<TaskProgressionRewardWidget>(Search::All);
}

static void HideGift(const Node& root) {
    if (const auto* const widget = FindRewardWidget(root)) widget->Hide();
}

void TaskButtonHandler::HandleChooseTaskButtonCreated(Node& widgetRoot,
                                                      const StoryTaskData& storyTaskData,
                                                      ITaskTree& taskTree) {
    const auto* const widget = FindRewardWidget(widgetRoot);
    if (!widget) return;
    const PresentPackage package =
        taskProgressionRewards_.Enabled()
            ? taskProgressionRewards_.GetRewardPackageForTask(storyTaskData, taskTree)
            : nullptr;
    if (!package) return widget->Hide();
    widget->Show();
    widget->PackageWidget().SetPackage(package);
    widget->PlayIdle();
}

void TaskButtonHandler::HandleLastCompletedWidget(Node& widgetRoot) { HideGift(widgetRoot); }
void TaskButtonHandler::HandleEpisodeCompletedWidget(Node& widgetRoot) { HideGift(widgetRoot); }

// Only shows the gift: the player gets it when the task is done. Moves it to the view's root,
// because the list would clip it.
Routine TaskButtonHandler::RunAcquiredFlow(Node& widgetRoot) {
    const Ref<TaskProgressionRewardWidget> widget = FindRewardWidget(widgetRoot);
    const PresentPackage package = widget ? widget->PackageWidget().Package() : nullptr;
    if (!package) co_return;
    widget->PlayFadeOut();
    widget->PackageWidget().Anchor().SetActive(false);
    if (auto* const view = widgetRoot.FindAbove<IView>())
        widget->RewardAnimationAnchor()->SetParent(view->Root(), KeepWorldTransform::Yes);
    co_yield Run(rewardFlowFactory_.CreateFloatAwayFlow(
        visualRewardFactory_.CreateVisualReward(package), widget->RewardAnimationAnchor()));
}
