// Shows new tasks on the main screen: a card for each one flies to the task button and makes it
// jump.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/running_work.h"
#include "foundation/values/curve.h"

#include <map>

class ClipPlayer;
class Image;
class Particles;
struct INewTaskCollection;
struct ITaskCardFactory;
struct ITaskIconDatabase;

class NewTaskCard : public Component {
public:
    void Members(MemberList& m) override;

    Image& Icon() const;
    Routine AnimateIn() { return Play(fadeIn_); }
    Routine AnimateOut() { return Play(fadeOut_); }
    Routine Play(std::string clip) const;

private:
    Ref<Image> icon_;
    Ref<ClipPlayer> animator_;
    std::string fadeIn_, fadeOut_;  // names of its clips
};

// Animates the task button. While cards are flying, its badge is hidden.
class TaskButtonAnimator : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { defaultScale_ = Owner().scale; }

    void NewTaskStart() const { badge_->SetActive(false); }
    Routine Hit();
    void NewTaskEnd();

private:
    void RestoreScale();  // in case a clip was interrupted

    Ref<ClipPlayer> animation_;
    Ref<Node> badge_;
    std::string newTasksHit_, newTasksEnd_;  // names of clips
    Ref<Particles> hitEffect_;
    Vector3 defaultScale_{1, 1, 1};
};

// Put this component on the top node of the screen with the task button. The screen calls the
// actions when it gains or loses the focus.
class NewTaskAnimator : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeFocused", "InvokeUnfocused"

    TemplatePath newTaskCard;
    Ref<Node> cardHolder, targetPosition;
    float offsetDelay = 0;  // between the starts of two cards; all times are in seconds
    float lingerDuration = 0;
    float startDelay = 0;
    Curve movementCurve;
    Ref<TaskButtonAnimator> taskButtonAnimator;  // if it's missing, no cards are shown
    // From the start of a card's flight. Must be the length of movementCurve, so that the button
    // jumps when the card arrives. The card's fadeOut clip must last until the end of this jump,
    // because NewTaskEnd then plays another clip on the button.
    float hitAnimatorDelay = 0;

    Event<> Focused, Unfocused;
};

class NewTaskAnimatorController {
public:
    NewTaskAnimatorController(INewTaskCollection& newTaskCollection, NewTaskAnimator& animator,
                              const ITaskIconDatabase& taskIconDatabase,
                              ITaskCardFactory& taskCardFactory);
    bool IsRunning() const { return !animationFiber_.IsTerminated(); }

private:
    void Start();
    Routine Animate();
    void MakeCards();
    NewTaskCard& MakeCard(const std::string& iconId) const;
    Routine MoveCard(Ref<NewTaskCard> card, float delay) const;
    void End();

    INewTaskCollection& newTaskCollection_;
    NewTaskAnimator& animator_;
    const ITaskIconDatabase& taskIconDatabase_;
    ITaskCardFactory& taskCardFactory_;
    std::vector<Ref<NewTaskCard>> cards_;
    const Connection focused_, unfocused_;
    Fiber animationFiber_;
};

class NewTaskAnimatorHandler : ComponentLifecycleHandler<NewTaskAnimator> {
public:
    NewTaskAnimatorHandler(INewTaskCollection& newTaskCollection,
                           const ITaskIconDatabase& taskIconDatabase,
                           ITaskCardFactory& taskCardFactory);
    bool IsRunning() const;

private:
    void InitializeComponent(NewTaskAnimator& animator) override;
    void TeardownComponent(NewTaskAnimator& animator) override { controllers_.erase(&animator); }

    INewTaskCollection& newTaskCollection_;
    const ITaskIconDatabase& taskIconDatabase_;
    ITaskCardFactory& taskCardFactory_;
    std::map<const NewTaskAnimator*, NewTaskAnimatorController> controllers_;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("cards of new tasks", [this] { return IsRunning(); });
};
