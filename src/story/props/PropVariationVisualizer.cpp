/*
 * Shows one piece of furniture at one place and takes it from one variation to the next. A change
 * is a routine in fiber_: Change fades out and removes the old instance, CreateVariation loads or
 * reactivates the new one, and then it fades in. Starting a change ends the one before. Step must
 * be called regularly, because it advances both the fiber and the animations. A build animation
 * requested during a change waits in isBuildAnimationPending_ until RunChange has finished that
 * change.
 */
#include "PropVariationVisualizer.h"

#include "PropVisualizer.h"

PropVariationVisualizer::PropVariationVisualizer(
    std::string customizableId, Node& parentPivot, RuntimePropVariationInstantiator& instantiator,
    std::unique_ptr<ISceneObjectAnimationPlayer> animationPlayer,
    IPropVariationVisualizerEvents& variationVisualizerEvents)
    : customizableId_(std::move(customizableId)),
      parentPivot_(parentPivot),
      instantiator_(instantiator),
      animationPlayer_(std::move(animationPlayer)),
      variationVisualizerEvents_(variationVisualizerEvents) {}

// Change switches these objects on for the variation it leaves, and CreateVariation switches them
// off for the one it has created. Does nothing for null or for a variation that isn't a
// PropVariation.
static void SetStaticObjectsActive(const SharedVariation& variation, bool active) {
    if (const auto* const prop = dynamic_cast<const PropVariation*>(variation.get()))
        prop->SetStaticObjectsActive(active);
}

void PropVariationVisualizer::Initialize(SharedVariation chosenVariation,
                                         const ICustomizable& customizable) {
    // The first variation goes straight to CreateVariation, so it appears without a fade.
    if (chosenVariation)
        StartChange(chosenVariation, CreateVariation(chosenVariation));
    else
        for (const SharedVariation& variation : customizable.Variations())
            SetStaticObjectsActive(variation, true);
}

// ---------------------------------------------------------------- changing
// Does nothing if this variation is already being created, or if its build animation comes next.
void PropVariationVisualizer::ChangeVariation(SharedVariation newVariation) {
    if (newVariation == target_ && (isCreating_ || isBuildAnimationPending_)) return;
    StartChange(newVariation, Change(newVariation));
    // Without animations, the first step is taken in this call instead of in the next Step.
    if (!enableAnimations_) fiber_.Step();
}

void PropVariationVisualizer::StartChange(SharedVariation target, Routine change) {
    // A change that's cut off here never reaches the end of RunChange, so isChanging_ stays true
    // until the last change is done. A pending build animation also carries over to it.
    fiber_.Terminate();
    target_ = std::move(target);
    isChanging_ = true;
    fiber_.Start(RunChange(std::move(change)));
}

Routine PropVariationVisualizer::RunChange(Routine change) {
    co_yield std::move(change);
    isChanging_ = false;
    if (std::exchange(isBuildAnimationPending_, false)) co_yield PlayBuildAnimation();
}

Routine PropVariationVisualizer::Change(SharedVariation newVariation) {
    // A variation that's fading out doesn't count as unchanged: if it's chosen again, it's removed
    // and then created or reactivated.
    if (newVariation == currentVariation_ && !isFadingOut_) {
        co_yield WaitForAnimations();  // otherwise it would stop in the middle of a bounce
        co_return;
    }
    if (currentVariationInstance_) {
        animationPlayer_->Clear();
        isFadingOut_ = true;
        if (enableAnimations_) Play(&PropAnimator::fadeOut);
        if (animationPlayer_->AnyRunning()) co_yield WaitForAnimations();
        RemoveCurrentVariation();
        isFadingOut_ = false;
    }
    // RemoveCurrentVariation leaves currentVariation_ set, so the old variation's static objects
    // can be switched back on here before it's overwritten.
    SetStaticObjectsActive(currentVariation_, true);
    currentVariation_ = newVariation;
    if (!newVariation) co_return;
    co_yield CreateVariation(newVariation);
    if (!enableAnimations_) co_return;
    Play(&PropAnimator::fadeIn);
    co_yield WaitForAnimations();
}

Routine PropVariationVisualizer::CreateVariation(SharedVariation variation) {
    RemoveCurrentVariation();
    currentVariation_ = variation;
    isCreating_ = true;
    // Registered before the wait for the template, so that isCreating_ is also reset if the
    // routine is ended early.
    co_yield OnExit([this] { isCreating_ = false; });
    const auto kept = variationInstances_.find(variation->Id());
    if (retainCachedVariations_ && kept != variationInstances_.end() && kept->second) {
        currentVariationInstance_ = kept->second;
        currentVariationInstance_->SetActive(true);
    } else {
        // CreateInstance gets a copy of result, and the copies share the value, which is how the
        // node comes back.
        const EnumeratorResult<Ref<Node>> result;
        co_yield instantiator_.CreateInstance(variation, parentPivot_, result);
        currentVariationInstance_ = result.value;
        if (retainCachedVariations_) CacheInstance();
        if (currentVariationInstance_ && parentPivot_)
            currentVariationInstance_->SetLayerRecursively(parentPivot_->layer);
    }
    SetStaticObjectsActive(variation, false);
    // Raised for reactivated instances too. The node is null if it couldn't be created.
    variationVisualizerEvents_.VariationInstantiated.Raise(customizableId_, variation->Id(),
                                                           currentVariationInstance_.Get());
}

SharedVariation PropVariationVisualizer::ShownVariation() const {
    // Still returns the old variation while that fades out, and null while the new one loads.
    return currentVariationInstance_ ? currentVariation_ : nullptr;
}

// ---------------------------------------------------------------- animations
// If furniture is hidden in the middle of a bounce, the fiber stops waiting for it. The animation
// is still played to its end, otherwise the furniture would be distorted when it's visible again.
void PropVariationVisualizer::Step() {
    // As long as the fiber is waiting for animations, WaitForAnimations steps the player, so it
    // isn't stepped a second time here.
    fiber_.Step();
    if (fiber_.IsTerminated()) animationPlayer_->Step();
}

// If a change is running, it ends first, so that the variation chosen last is built.
void PropVariationVisualizer::StartBuildAnimation() {
    if (isChanging_)
        isBuildAnimationPending_ = true;
    else
        fiber_.Start(PlayBuildAnimation());
}

// Waits for the last animation first, because each animation treats the size at its start as the
// normal size.
Routine PropVariationVisualizer::PlayBuildAnimation() {
    co_yield WaitForAnimations();
    if (!currentVariationInstance_) co_return;
    Play(&PropAnimator::build);
    variationVisualizerEvents_.VariationBuildAnimationStarted.Raise(
        customizableId_, currentVariation_->Id(), currentVariationInstance_.Get());
    co_yield WaitForAnimations();
}

// Also plays the animations of things that stand on the furniture, but not those of other furniture
// there, which is built separately.
void PropVariationVisualizer::Play(Ref<SceneObjectAnimator> PropAnimator::* animation) {
    if (!currentVariationInstance_ || !parentPivot_->Active()) return;
    const auto* const visualizer = parentPivot_->Find<PropVisualizer>();
    for (const PropAnimator* const animator : parentPivot_->FindAllBelow<PropAnimator>())
        if (animator->Owner().FindAbove<PropVisualizer>() == visualizer)
            animationPlayer_->Play(animator->*animation);
}

Routine PropVariationVisualizer::WaitForAnimations() {
    // Also ends when the pivot is hidden or destroyed, so a change goes on without the rest of its
    // fade.
    while (animationPlayer_->AnyRunning() && parentPivot_ && parentPivot_->Active()) {
        animationPlayer_->Step();
        co_yield NextStep;
    }
}

// ---------------------------------------------------------------- instances
void PropVariationVisualizer::RemoveCurrentVariation() {
    if (!currentVariationInstance_) return;
    if (retainCachedVariations_) {
        currentVariationInstance_->SetActive(false);
        currentVariationInstance_ = {};
    } else {
        DestroyKeptInstances(nullptr);
        if (currentVariationInstance_) currentVariationInstance_->Destroy();
        currentVariationInstance_ = {};
    }
}

void PropVariationVisualizer::Destroy() {
    // Ends a running change first, so that it can't add an instance after the others are
    // destroyed.
    fiber_.Terminate();
    animationPlayer_->Clear();
    DestroyKeptInstances(nullptr);
    if (currentVariationInstance_) currentVariationInstance_->Destroy();
    currentVariationInstance_ = {};
}

void PropVariationVisualizer::SetRetainCachedVariations(bool retain) {
    if (retain == retainCachedVariations_) return;
    // The shown instance is stored when keeping starts and spared when it ends: with a and b
    // hidden and c shown, switching off destroys a and b.
    if (retain)
        CacheInstance();
    else
        DestroyKeptInstances(currentVariationInstance_.Get());
    retainCachedVariations_ = retain;
}

void PropVariationVisualizer::CacheInstance() {
    if (currentVariationInstance_ && currentVariation_)
        variationInstances_.emplace(currentVariation_->Id(), currentVariationInstance_);
}

void PropVariationVisualizer::DestroyKeptInstances(const Node* except) {
    // The map is emptied before the first node is destroyed, so no entry for a destroyed node
    // remains in it.
    for (const auto& [id, instance] : std::exchange(variationInstances_, {}))
        if (instance && instance.Get() != except) instance->Destroy();
}
