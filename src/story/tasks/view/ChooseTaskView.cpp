#include "ChooseTaskView.h"

#include "TaskProgressBar.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "ui/views/stack/IViewStack.h"

void ChooseTaskButton::TaskTypePivot::Members(MemberList& m) {
    m("storyTaskType", storyTaskType);
    m("pivot", pivot);
}

void ChooseTaskButton::Members(MemberList& m) {
    m("cost", cost_);
    m("title", title_);
    m("icon", icon_);
    m("costIcon", costIcon_);
    m("root", root_);
    m("taskTypePivots", taskTypePivots_);
}

void ChooseTaskButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

Text& ChooseTaskButton::Cost() const { return *cost_; }
Text& ChooseTaskButton::Title() const { return *title_; }
Image& ChooseTaskButton::Icon() const { return *icon_; }

void ChooseTaskButton::SetTaskType(StoryTaskType storyTaskType) {
    for (const TaskTypePivot& pivot : taskTypePivots_)
        pivot.pivot->SetActive(pivot.storyTaskType == storyTaskType);
}

void LastCompletedTaskButton::Members(MemberList& m) { m("animationPlayer", animationPlayer_); }

Routine LastCompletedTaskButton::AnimateOut() {
    const Ref<ClipPlayer> player = animationPlayer_;
    player->Play("Out");
    while (player && player->IsPlaying()) co_yield NextStep;
}

Routine ChooseTaskView::CloseIfOnTop(const IViewStack& viewStack) {
    while (auto* const list = dynamic_cast<ChooseTaskView*>(viewStack.TopView())) {
        list->DismissClicked();
        co_yield NextStep;
    }
}

void ChooseTaskView::Members(MemberList& m) {
    m("taskArea", taskArea_);
    m("taskProgressBar", taskProgressBar_);
    m("taskButton", taskButton);
    m("lastCompletedTaskButton", lastCompletedTaskButton);
    m("completeFirstEpisodeTaskButton", completeFirstEpisodeTaskButton);
    m("completeEpisodeTaskButton", completeEpisodeTaskButton);
}

void ChooseTaskView::Actions(ActionList& a) {
    a("DismissClicked", [this] { DismissClicked(); });
}

TaskProgressBar& ChooseTaskView::ProgressBar() const { return *taskProgressBar_; }
