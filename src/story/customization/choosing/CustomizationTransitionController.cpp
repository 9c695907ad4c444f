/*
 * Plays effects for changes that the model already contains. The old variation is put back first,
 * and the animator's ApplyToModel callback then sets the new one at the moment that the effect
 * chooses. An exit handler sets whatever is still pending and cleans up the animators, so the new
 * look doesn't depend on the effect calling back. A change for which no factory offers an animator
 * isn't touched.
 */
#include "CustomizationTransitionController.h"

#include "ICustomizationSnapshot.h"
#include "foundation/fibers/fiber.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizationModel.h"

#include <algorithm>

using SharedAnimator = std::shared_ptr<ICustomizationTransitionAnimator>;

SharedAnimator CustomizationTransitionAnimatorFactoryController::TryGetAnimator(
    const CustomizationTransition& transition) const {
    // The first factory that returns an animator wins, so the order of registration is the
    // priority.
    for (ICustomizationTransitionAnimatorFactory* const factory : factories_)
        if (SharedAnimator animator = factory->CreateAnimator(transition)) return animator;
    return nullptr;
}

namespace {
// Puts the old look back until the effect shows the new one.
class PendingChange {
public:
    // Constructing this already changes the model, so read the current variation before. The ids
    // are copied because this can outlive the transition.
    PendingChange(ICustomizationModel& model, const CustomizationTransition& transition)
        : model_(model), id_(transition.customizable->Id()), newVariation_(transition.toVariation) {
        model_.SetVariation(id_, transition.fromVariation);
    }
    void Apply() {
        // The effect and the exit handler may both call this, but only the first call writes. A
        // second write could overwrite a variation that was set in between.
        if (std::exchange(isPending_, false)) model_.SetVariation(id_, newVariation_);
    }

private:
    ICustomizationModel& model_;
    const std::string id_;
    const OptionalId newVariation_;
    bool isPending_ = true;
};

void ApplyWith(ICustomizationTransitionAnimator& animator, std::shared_ptr<PendingChange> change) {
    // Adds to the callback instead of replacing it. If hair and its colour share an animator, the
    // second call wraps the first one's callback, and a single ApplyToModel shows both.
    animator.ApplyToModel = [earlier = std::move(animator.ApplyToModel),
                             change = std::move(change)] {
        if (earlier) earlier();
        change->Apply();
    };
}

Routine PlayTransitionAnimation(SharedAnimator animator, float delayBeforeChange) {
    co_yield Fiber::Wait(delayBeforeChange);
    co_yield animator->PlaySwapAnimation();
    co_yield animator->PlayPostSwapAnimation();
}
}  // namespace

struct CustomizationTransitionController::Effects {
    std::vector<SharedAnimator> animators;
    std::vector<std::shared_ptr<PendingChange>> pendingChanges;

    // Sets the new look before the animators clean up. Changes that an effect has already applied
    // are skipped.
    void End() {
        for (const auto& change : pendingChanges) change->Apply();
        for (const SharedAnimator& animator : animators) animator->CleanUp();
    }
};

void CustomizationTransitionController::PostponeChange(Effects& effects,
                                                       const CustomizationTransition& transition) {
    SharedAnimator animator = animators_.TryGetAnimator(transition);
    if (!animator) return;  // without an effect, the new look stays
    // Changes with the same effect share the animator that was added first, and the one just
    // created is dropped. Two customizables with one EffectID give one animator and two pending
    // changes, so the effect plays once.
    const auto same = std::ranges::find(effects.animators, animator->EffectID(),
                                        [](const auto& one) { return one->EffectID(); });
    if (same != effects.animators.end())
        animator = *same;
    else
        effects.animators.push_back(animator);
    ApplyWith(*animator, effects.pendingChanges.emplace_back(
                             std::make_shared<PendingChange>(customizationModel_, transition)));
}

Routine CustomizationTransitionController::TransitionCustomizables(
    std::vector<SharedCustomizable> customizables, std::shared_ptr<ICustomizationSnapshot> snapshot,
    float delayBeforeChange, OptionalId overrideAnimator, const ActionData* fromAction) {
    // Shared with the exit handler, which is registered while this is still empty and sees
    // everything that is added below.
    const auto effects = std::make_shared<Effects>();
    co_yield OnExit([effects] { effects->End(); });
    for (const SharedCustomizable& one : customizables) {
        const CustomizationTransition transition{one, snapshot->GetInitialVariationId(*one),
                                                 snapshot->GetCurrentVariationId(*one),
                                                 overrideAnimator, fromAction};
        if (transition.fromVariation != transition.toVariation)
            PostponeChange(*effects, transition);
    }
    // The effects play one after another, each with its own delay. With two animators and a delay
    // of 0.5, the wait happens twice, and the second change keeps its old look during the first
    // effect.
    for (std::size_t i = 0; i < effects->animators.size(); ++i)
        co_yield PlayTransitionAnimation(effects->animators[i], delayBeforeChange);
}

Routine CustomizationTransitionController::TransitionCustomizable(
    CustomizationTransition transition, EnumeratorResult<SharedAnimator> animatorHandle) {
    const SharedAnimator animator = animators_.TryGetAnimator(transition);
    // Leaves the model and the handle as they are.
    if (!animator) co_return;
    animatorHandle.value = animator;
    const auto change = std::make_shared<PendingChange>(customizationModel_, transition);
    co_yield OnExit([animator, change, animatorHandle] {
        // The handle is emptied first, so its holder no longer gets an animator that is being
        // cleaned up.
        animatorHandle.value = nullptr;
        change->Apply();
        animator->CleanUp();
    });
    ApplyWith(*animator, change);
    co_yield PlayTransitionAnimation(animator, 0);
}
