#include "NewTaskAnimator.h"

#include "ITaskCardFactory.h"
#include "NewTaskCollection.h"
#include "TaskIconDatabase.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/image.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/particles.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/episodes/model/TaskTreeData.h"

#include <algorithm>

// ---------------------------------------------------------------- a card
void NewTaskCard::Members(MemberList& m) {
    m("icon", icon_);
    m("animator", animator_);
    m("fadeIn", fadeIn_);
    m("fadeOut", fadeOut_);
}

Image& NewTaskCard::Icon() const { return *icon_; }

Routine NewTaskCard::Play(std::string clip) const {
    animator_->Play(clip);
    while (animator_->IsPlaying()) co_yield NextStep;
}

// ---------------------------------------------------------------- the button
void TaskButtonAnimator::Members(MemberList& m) {
    m("animation", animation_);
    m("badge", badge_);
    m("newTasksHit", newTasksHit_);
    m("newTasksEnd", newTasksEnd_);
    m("hitEffect", hitEffect_);
}

void TaskButtonAnimator::RestoreScale() {
    if (animation_->IsPlaying()) Owner().scale = defaultScale_;
}

Routine TaskButtonAnimator::Hit() {
    RestoreScale();
    hitEffect_->Play();
    animation_->Stop();
    co_yield NextStep;
    animation_->Play(newTasksHit_);
}

void TaskButtonAnimator::NewTaskEnd() {
    RestoreScale();
    badge_->SetActive(true);
    animation_->Play(newTasksEnd_);
}

// ---------------------------------------------------------------- the screen
void NewTaskAnimator::Members(MemberList& m) {
    m("newTaskCard", newTaskCard);
    m("cardHolder", cardHolder);
    m("targetPosition", targetPosition, "Where the cards fly to");
    m("offsetDelay", offsetDelay, "Seconds between the starts of two cards");
    m("lingerDuration", lingerDuration);
    m("startDelay", startDelay);
    m("movementCurve", movementCurve);
    m("taskButtonAnimator", taskButtonAnimator);
    m("hitAnimatorDelay", hitAnimatorDelay,
      "Seconds from the start of a card's flight until it hits the button");
}

void NewTaskAnimator::Actions(ActionList& a) {
    a("InvokeFocused", [this] { Focused.Raise(); });
    a("InvokeUnfocused", [this] { Unfocused.Raise(); });
}

// ---------------------------------------------------------------- one after another
NewTaskAnimatorController::NewTaskAnimatorController(INewTaskCollection& newTaskCollection,
                                                     NewTaskAnimator& animator,
                                                     const ITaskIconDatabase& taskIconDatabase,
                                                     ITaskCardFactory& taskCardFactory)
    : newTaskCollection_(newTaskCollection),
      animator_(animator),
      taskIconDatabase_(taskIconDatabase),
      taskCardFactory_(taskCardFactory),
      focused_(animator.Focused.Connect([this] { Start(); })),
      unfocused_(animator.Unfocused.Connect([this] { animationFiber_.Terminate(); })) {}

void NewTaskAnimatorController::Start() {
    const bool isAnythingNew =
        !newTaskCollection_.NewTasks().empty() || taskCardFactory_.HasNewCards();
    if (isAnythingNew && !IsRunning()) animationFiber_.Start(Animate());
}

Routine NewTaskAnimatorController::Animate() {
    if (!animator_.taskButtonAnimator) co_return;
    animator_.taskButtonAnimator->NewTaskStart();
    co_yield OnExit([this] { End(); });
    co_yield FiberHelper::Wait(animator_.startDelay);
    MakeCards();
    std::vector<Routine> moves;
    for (const Ref<NewTaskCard>& card : cards_)
        moves.push_back(MoveCard(card, float(moves.size()) * animator_.offsetDelay));
    co_yield FiberHelper::RunParallel(std::move(moves));
}

void NewTaskAnimatorController::End() {
    if (animator_.taskButtonAnimator) animator_.taskButtonAnimator->NewTaskEnd();
    for (const Ref<NewTaskCard>& card : std::exchange(cards_, {}))
        if (card) card->Owner().Destroy();
}

void NewTaskAnimatorController::MakeCards() {
    TaskCardFactoryContext context{{}, *animator_.cardHolder};
    for (const StoryTaskData* const task : newTaskCollection_.NewTasks())
        context.cards.push_back(&MakeCard(task->iconId));
    newTaskCollection_.Clear();
    taskCardFactory_.CreateCards(context);
    for (NewTaskCard* const card : context.cards) {
        card->Owner().SetActive(false);
        cards_.emplace_back(*card);
    }
}

NewTaskCard& NewTaskAnimatorController::MakeCard(const std::string& iconId) const {
    auto& card = Assets::Create<NewTaskCard>(animator_.newTaskCard, *animator_.cardHolder);
    const Picture* const icon = taskIconDatabase_.TryGetIcon(iconId);
    card.Icon().picture = icon;
    card.Icon().Owner().SetActive(icon);
    return card;
}

Routine NewTaskAnimatorController::MoveCard(Ref<NewTaskCard> card, float delay) const {
    co_yield FiberHelper::Wait(delay);
    card->Owner().SetActive(true);
    co_yield card->AnimateIn();
    co_yield FiberHelper::Wait(animator_.lingerDuration);
    co_yield FiberHelper::RunParallel(
        {FiberAnimation::MoveTransform(card->Owner(), card->Owner().WorldPosition(),
                                       animator_.targetPosition->WorldPosition(),
                                       animator_.movementCurve),
         card->AnimateOut(),
         FiberHelper::RunDelayed(animator_.hitAnimatorDelay, animator_.taskButtonAnimator->Hit())});
}

// ---------------------------------------------------------------- all screens
NewTaskAnimatorHandler::NewTaskAnimatorHandler(INewTaskCollection& newTaskCollection,
                                               const ITaskIconDatabase& taskIconDatabase,
                                               ITaskCardFactory& taskCardFactory)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      newTaskCollection_(newTaskCollection),
      taskIconDatabase_(taskIconDatabase),
      taskCardFactory_(taskCardFactory) {}

// Drops tasks that became available before the screen was created. They get no cards.
void NewTaskAnimatorHandler::InitializeComponent(NewTaskAnimator& animator) {
    newTaskCollection_.Clear();
    controllers_.try_emplace(&animator, newTaskCollection_, animator, taskIconDatabase_,
                             taskCardFactory_);
}

bool NewTaskAnimatorHandler::IsRunning() const {
    return std::ranges::any_of(controllers_,
                               [](const auto& one) { return one.second.IsRunning(); });
}
