#include "ChooseTaskFlow.h"

#include "ITaskHandlers.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/episodes/model/Episode.h"
#include "story/tasks/model/IActiveTaskCollection.h"
#include "story/tasks/model/IFirstTaskEvaluator.h"
#include "story/tasks/model/ITaskCosts.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/TaskProgress.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "story/tasks/view/TaskIconDatabase.h"
#include "story/tasks/view/TaskProgressBar.h"
#include "ui/languages/L.h"
#include "ui/views/canvas/IViewFocusAnimatorController.h"
#include "ui/views/canvas/ViewAnimator.h"
#include "ui/views/stack/IViewPresentation.h"

#include <algorithm>
#include <cmath>

namespace {
// Tasks/CompleteFirstEpisodeCard says that the shop is open, so it only fits this episode.
constexpr std::string_view firstEpisode = "Wrenna";
constexpr int lastCompletedIndex = 100;  // the button's name; open tasks have lower ones
constexpr float secondsOfProgress = 0.5f;

class ButtonContext final : public IChooseTaskButtonFactoryContext {
public:
    explicit ButtonContext(Node& taskArea) : taskArea_(taskArea) {}
    Node& TaskArea() const override { return *taskArea_; }
    void CloseFlow(std::function<void()> flowClosed) override { FlowClosed.Raise(flowClosed); }

    Event<const std::function<void()>&> FlowClosed;

private:
    const Ref<Node> taskArea_;
};
}  // namespace

// Handlers may keep the context after the list has closed.
class ChooseTaskFlow::Context final : public IChooseTaskFlowContext {
public:
    explicit Context(std::shared_ptr<ITaskTree> taskTree)
        : taskTree_(std::move(taskTree)),
          lastCompletedTaskIds_(taskTree_->GetLastCompletedTaskIds()) {}

    ITaskTree& TaskTree() const override { return *taskTree_; }
    const std::vector<std::string>& LastCompletedTaskIds() const override {
        return lastCompletedTaskIds_;
    }
    const Fiber& AnimateLastCompletedTaskFiber() const override { return animation; }
    void SetCloseView(bool close) override { closeView = close; }

    bool closeView = false;
    Connection customFlowClosed;
    Fiber animation;

private:
    const std::shared_ptr<ITaskTree> taskTree_;
    const std::vector<std::string> lastCompletedTaskIds_;
};

// ---------------------------------------------------------------- the flow
Routine ChooseTaskFlow::ChooseTask(Result result) {
    const auto self = shared_from_this();
    result.value = {};
    co_yield OnExit([self] { self->Close(); });
    context_ = std::make_shared<Context>(taskTree_);
    view_ = CreateView<ChooseTaskView>(ChooseTaskView::path);
    const TaskProgressionResult progress =
        services_.taskProgressionCalculator.Calculate(*taskTree_);
    CreateButtons(result);
    if (lastCompletedTask_) view_->ProgressBar().SetProgress(progress.Last().NormalizedValue());
    for (IChooseTaskFlowHandler* const handler : services_.chooseTaskFlowHandlerRegistry.Handlers())
        handler->Initialize(*context_);
    services_.taskProgressBarController.DisableUpdate(view_->ProgressBar());
    services_.viewPresentation.ShowView(*view_);
    co_yield services_.viewPresentation.WaitForAnimatingViews();
    if (!view_) co_return;

    context_->animation.Start(AnimateLastCompletedTask(progress.Last().NormalizedValue(),
                                                       progress.Current().NormalizedValue()));
    // GiveTaskRewardsHandler must grant the presents in the same frame, so don't wait in between.
    taskTree_->ClearLastCompletedTask();
    for (IChooseTaskFlowHandler* const handler : services_.chooseTaskFlowHandlerRegistry.Handlers())
        co_yield handler->FlowStarted(context_);
    co_yield WaitForChoice(result);
    clicked_.clear();  // so a second tap can't change what is being paid for
    if (!view_) co_return;
    view_->SetAwaitsAnswer(false);

    if (result.value.didClickPlay) {
        for (ViewAnimator* const animator : view_->Root().FindAllBelow<ViewAnimator>(Search::All))
            animator->Destroy();
    } else if (result.value.currentTask) {
        co_yield ShowPurchase(result);
        services_.viewFocusAnimatorController.DisableNextPushAndPop();
    }
}

// Called however the flow ends.
void ChooseTaskFlow::Close() {
    clicked_.clear();
    if (context_) {
        context_->customFlowClosed = {};
        context_->animation.Terminate();
    }
    if (!view_) return;
    services_.taskProgressBarController.EnableUpdate(view_->ProgressBar());
    services_.viewPresentation.CloseAndDestroyView(
        *view_, context_->closeView ? Animate::No : Animate::Yes);
}

// Ignores tasks that the player pressed while the handlers were running.
Routine ChooseTaskFlow::WaitForChoice(Result result) {
    if (!view_) co_return;
    view_->SetAwaitsAnswer(true);
    if (completeEpisode_) completeEpisode_->SetActive(true);
    clicked_.push_back(view_->Dismissed.Connect([this] { running_ = false; }));
    clicked_.push_back(view_->PlayClicked.Connect([result] { result.value.didClickPlay = true; }));
    ChooseTaskResult& chosen = result.value;
    chosen.currentTask = nullptr;
    chosen.didClickCompleteEpisode = false;
    if (context_->closeView) view_->DismissClicked();

    for (;;) {
        while (view_ && running_ && HasAnyButton() && !chosen.currentTask && !chosen.didClickPlay &&
               !chosen.didClickCompleteEpisode && !chosen.onListClosed)
            co_yield NextStep;
        const auto task = chosen.currentTask;
        if (!task || task->CanAffordTask()) co_return;
        EnumeratorResult<bool> didClickPlay;
        co_yield task->ShowNotEnoughCurrency(didClickPlay);
        if (didClickPlay) {
            chosen.didClickPlay = true;
            co_return;
        }
        chosen.currentTask = nullptr;
        running_ = true;
    }
}

// False once no buttons are left, as after the story's very last task. The list then closes by
// itself.
bool ChooseTaskFlow::HasAnyButton() const {
    return !context_->animation.IsTerminated() || !view_->TaskArea().Children().empty();
}

Routine ChooseTaskFlow::ShowPurchase(Result result) {
    const Ref<IChooseTaskButton> button = result.value.chooseTaskButton;
    std::vector<Routine> routines;
    if (Node* const root = button ? button->Root() : nullptr)
        routines.push_back(services_.taskButtonHandler.RunAcquiredFlow(*root));
    if (Image* const icon = button ? button->CostIcon() : nullptr)
        routines.push_back(
            result.value.currentTask->RunSpendAnimation(icon->Owner(), Ref<IView>(view_)));
    if (!routines.empty()) co_yield FiberHelper::RunParallel(std::move(routines));
}

Routine ChooseTaskFlow::AnimateLastCompletedTask(float from, float to) {
    if (lastCompletedTask_) {
        co_yield lastCompletedTask_->AnimateOut();
        if (!lastCompletedTask_) co_return;  // the list was closed meanwhile
        lastCompletedTask_->Owner().Destroy();
        co_yield FiberAnimation::Animate(
            secondsOfProgress, Curve::EaseInOut(0, 0, 1, 1), [view = view_, from, to](float part) {
                if (view)
                    view->ProgressBar().SetProgress(
                        std::lerp(from, to, std::clamp(part, 0.f, 1.f)));
            });
    }
    co_yield services_.chooseTaskButtonFactory.AnimateLastCompletedButton();
}

// ---------------------------------------------------------------- its buttons
void ChooseTaskFlow::CreateButtons(const Result& result) {
    Node& area = view_->TaskArea();
    for (Node* const sample : area.Children()) sample->Destroy();
    CreateLastCompletedTaskButton();
    services_.chooseTaskButtonFactory.CreateLastCompletedButton(
        std::make_shared<ButtonContext>(area));

    int index = 0;
    for (const StoryTaskData* const task : taskTree_->GetActiveTasks()) {
        if (!TryCreateCustomTaskButton(*task, result))
            CreateTaskButton(*task, view_->taskButton, index, result);
        ++index;
    }
    if (!taskTree_->AnyLeft() && services_.activeTaskCollection.HasAnyActiveTasks())
        CreateCompleteEpisodeButton(result);

    // Custom buttons come last, otherwise they would push the story's own tasks out of sight.
    const auto custom = std::make_shared<ButtonContext>(area);
    context_->customFlowClosed = custom->FlowClosed.Connect(
        [result](const std::function<void()>& closed) { result.value.onListClosed = closed; });
    services_.chooseTaskButtonFactory.CreateCustomButtons(custom);
}

void ChooseTaskFlow::CreateLastCompletedTaskButton() {
    for (const StoryTaskData* const task : taskTree_->GetLastCompletedTasks()) {
        if (!task || task->automatic) continue;
        const Result nobodyReads;
        ChooseTaskButton& button = CreateTaskButton(*task, view_->lastCompletedTaskButton,
                                                    lastCompletedIndex, nobodyReads);
        services_.taskButtonHandler.HandleLastCompletedWidget(*button.Root());
        lastCompletedTask_ = button.Owner().Find<LastCompletedTaskButton>();
        return;
    }
}

// If a task was just done, the button stays hidden until the task's presents have been shown.
void ChooseTaskFlow::CreateCompleteEpisodeButton(const Result& result) {
    auto& button = Assets::Create<ChooseTaskButton>(episode_.id == firstEpisode
                                                        ? view_->completeFirstEpisodeTaskButton
                                                        : view_->completeEpisodeTaskButton,
                                                    view_->TaskArea());
    button.Owner().name = "CompleteEpisode";
    services_.taskButtonHandler.HandleEpisodeCompletedWidget(*button.Root());
    clicked_.push_back(
        button.Clicked.Connect([result] { result.value.didClickCompleteEpisode = true; }));
    completeEpisode_ = button.Owner();
    if (lastCompletedTask_) completeEpisode_->SetActive(false);
}

bool ChooseTaskFlow::TryCreateCustomTaskButton(const StoryTaskData& task, const Result& result) {
    IChooseTaskButton* const button =
        services_.chooseTaskButtonFactory.TryCreateTaskButton(task, *taskTree_, view_->TaskArea());
    if (!button) return false;
    ConnectButton(*button, task, result);
    if (Node* const root = button->Root())
        services_.taskButtonHandler.HandleChooseTaskButtonCreated(*root, task, *taskTree_);
    return true;
}

// Fixes the price now, so the player pays what the button shows.
void ChooseTaskFlow::ConnectButton(IChooseTaskButton& button, const StoryTaskData& task,
                                   const Result& result) {
    const auto purchase = services_.purchaseTaskControllerFactory.Create(task);
    clicked_.push_back(button.Clicked.Connect([purchase, result, button = Ref(button)] {
        result.value.currentTask = purchase;
        result.value.chooseTaskButton = button;
    }));
}

ChooseTaskButton& ChooseTaskFlow::CreateTaskButton(const StoryTaskData& task,
                                                   const TemplatePath& look, int index,
                                                   const Result& result) {
    auto& button = Assets::Create<ChooseTaskButton>(look, view_->TaskArea());
    button.Owner().name = std::to_string(index);
    ShowPrice(button, task);
    button.Title().Set(L::Get(task.title));
    const Picture* const icon = services_.taskIconDatabase.TryGetIcon(task.iconId);
    button.Icon().picture = icon;
    button.Icon().Owner().SetActive(icon);
    button.SetTaskType(services_.storyTaskTypeProvider.GetTaskType(task));
    ConnectButton(button, task, result);
    services_.taskButtonHandler.HandleChooseTaskButtonCreated(button.Owner(), task, *taskTree_);
    return button;
}

void ChooseTaskFlow::ShowPrice(ChooseTaskButton& button, const StoryTaskData& task) const {
    const auto cost = services_.taskCostCalculator.TryGetCostFromTask(&episode_, task);
    if (!cost) return button.Cost().Set("?");
    button.Cost().Set(services_.firstTaskEvaluator.IsTaskIdFirstPlayableTask(task.id)
                          ? L::Get("Free")
                          : std::to_string(cost->amount));
    Image* const icon = button.CostIcon();
    auto visuals = icon ? services_.gameItemVisualsFactory.TryCreateVisuals(cost->id) : nullptr;
    if (!visuals) return;
    icon->Owner().Add(std::move(visuals));
    icon->SetEnabled(false);
}
