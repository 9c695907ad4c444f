// The list of tasks and its buttons. They only show things: ChooseTaskFlow fills them, and handles
// what the player chooses.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "story/tasks/flow/IChooseTaskExtensions.h"
#include "story/tasks/model/StoryTaskType.h"
#include "ui/views/stack/GenericView.h"

class ClipPlayer;
class Image;
class TaskProgressBar;
class Text;
struct IViewStack;

class ChooseTaskButton : public Component, public IChooseTaskButton {
public:
    // A node that is only visible for one kind of place.
    struct TaskTypePivot {
        StoryTaskType storyTaskType = StoryTaskType::Undefined;
        Ref<Node> pivot;
        void Members(MemberList& m);
    };

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClicked"

    Text& Cost() const;
    Text& Title() const;
    Image& Icon() const;
    Image* CostIcon() const override { return costIcon_.Get(); }
    Node* Root() const override { return root_.Get(); }
    void SetTaskType(StoryTaskType storyTaskType);

private:
    Ref<Text> cost_, title_;
    Ref<Image> icon_, costIcon_;
    Ref<Node> root_;
    std::vector<TaskTypePivot> taskTypePivots_;
};

// Animates the button of the last completed task.
class LastCompletedTaskButton : public Component {
public:
    void Members(MemberList& m) override;
    Routine AnimateOut();

private:
    Ref<ClipPlayer> animationPlayer_;  // has a clip "Out"
};

class ChooseTaskView : public GenericView {
public:
    static constexpr const char* path = "Tasks/ChooseTaskView";
    // For callers that need the main screen: closes the list, which may have opened by itself.
    static Routine CloseIfOnTop(const IViewStack& viewStack);

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "DismissClicked"

    Node& TaskArea() const { return *taskArea_; }
    TaskProgressBar& ProgressBar() const;
    void DismissClicked() { Dismissed.Raise(); }

    // True once everything has been shown and the player can choose.
    bool AwaitsAnswer() const override { return awaitsAnswer_; }
    void SetAwaitsAnswer(bool awaits) { awaitsAnswer_ = awaits; }

    Event<> Dismissed;
    Event<> PlayClicked;  // the player pressed the highlighted play button behind the list
    // Templates of the buttons: for open tasks, the last completed task, and moving on to the next
    // episode.
    TemplatePath taskButton, lastCompletedTaskButton;
    TemplatePath completeFirstEpisodeTaskButton, completeEpisodeTaskButton;

private:
    Ref<Node> taskArea_;
    Ref<TaskProgressBar> taskProgressBar_;
    bool awaitsAnswer_ = false;
};
