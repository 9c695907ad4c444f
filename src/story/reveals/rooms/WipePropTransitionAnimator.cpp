#include "WipePropTransitionAnimator.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/strings.h"
#include "foundation/time/clock.h"
#include "story/cameras/ILocationCamera.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/customizables/rooms/CustomizableMaterial.h"
#include "story/customizables/rooms/FabricPropVisualizerController.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/reveals/IRevealLayerUtility.h"
#include "story/reveals/LookPreloader.h"
#include "story/reveals/RevealOverlayController.h"

static constexpr float wipeSeconds = 1.5f;
static constexpr double maxSecondsToLoad = 5;

// ---------------------------------------------------------------- names
static std::vector<std::string> NamesOfAnimations() {
    std::vector<std::string> names;
    for (const std::string_view name : Split(NamesOf(RevealOverlayAnimation()), ','))
        names.emplace_back(Trim(name));
    return names;
}

// If effectType names no mask, wipes from left to right.
void WipePropTransitionAnimator::SetAnimation(const std::string& effectType) {
    animation_ = RevealOverlayAnimation::HorizontalMask;
    std::string mask = effectType;
    RemoveAll(mask, EFFECT_ID_DEFAULT);
    const std::vector<std::string> names = NamesOfAnimations();
    for (std::size_t i = 0; i < names.size(); ++i)
        if (ToLower(names[i]) == ToLower(mask)) animation_ = RevealOverlayAnimation(i);
}

std::vector<std::string> WipePropTransitionAnimator::IterateAnimationTypes() {
    std::vector<std::string> types = NamesOfAnimations();
    types.front().clear();  // "None" stands for the plain id
    for (std::string& type : types) type.insert(0, EFFECT_ID_DEFAULT);
    return types;
}

const std::string& WipePropTransitionAnimator::EffectID() const {
    static const std::string id = EFFECT_ID_DEFAULT;
    return id;
}

// ---------------------------------------------------------------- the wipe
void WipePropTransitionAnimator::Show(OptionalId CustomizationTransition::* look) {
    for (const CustomizationTransition& item : items_)
        services_.model.SetVariation(item.customizable->Id(), item.*look);
}

// Loads the textures of paints and fabrics.
Routine WipePropTransitionAnimator::LoadTextures(EnumeratorResult<bool> areThere) {
    areThere.value = false;
    for (std::size_t i = 0; i < items_.size(); ++i)
        for (const OptionalId& look : {items_[i].fromVariation, items_[i].toVariation}) {
            if (!look || !services_.textureIds.DoesTextureIdExist(*look)) continue;
            const EnumeratorResult<SharedTexture> texture;
            co_yield services_.textures.LoadTexture(*look, texture);
            if (!texture.value) co_return;
            textures_.push_back(texture.value);
        }
    areThere.value = true;
}

Routine WipePropTransitionAnimator::LoadLooks(EnumeratorResult<bool> areThere) {
    const EnumeratorResult<bool> each;
    co_yield LoadTextures(each);
    for (std::size_t i = 0; i < items_.size() && each; ++i)
        co_yield services_.looks.Load(items_[i], each);
    areThere.value = each.value;
}

// If a look can't be loaded in time, everything changes without an effect, because cameras can't
// wait for it.
Routine WipePropTransitionAnimator::PlaySwapAnimation() {
    if (items_.empty()) co_return;
    co_yield OnExit([this] { Uncover(); });
    for (const CustomizationTransition& item : items_)
        suppressedAnimations_.push_back(
            services_.looks.SuppressAnimations(item.customizable->Id()));
    ShowBefore();
    const EnumeratorResult<bool> areThere;
    const double end = frameClock.unscaledTime + maxSecondsToLoad;
    co_yield FiberHelper::RunWhile(LoadLooks(areThere),
                                   [end] { return frameClock.unscaledTime < end; });
    if (!areThere) co_return;
    isCovered_ = true;
    co_yield services_.locations.SetSecondaryLocation(services_.locations.CurrentLocation());
    services_.secondaryCamera.SetEnabled(true);
    services_.layers.PreserveCharactersInAllLayers(true);
    primaryCamera_ = services_.primaryCamera.CameraAppliedLayerMask.Connect(
        [this](int, Camera&) { ShowAfter(); });
    secondaryCamera_ = services_.secondaryCamera.CameraAppliedLayerMask.Connect(
        [this](int, Camera&) { ShowBefore(); });
    co_yield services_.overlay.ShowRevealOverlay(RevealOverlayAnimation::None, 0);
    co_yield services_.overlay.RemoveRevealOverlay(animation_, wipeSeconds);
}

// However it ends, the new look is visible.
void WipePropTransitionAnimator::Uncover() {
    primaryCamera_ = {};
    secondaryCamera_ = {};
    if (ApplyToModel) ApplyToModel();
    ShowAfter();
    if (std::exchange(isCovered_, false)) {
        services_.overlay.RemoveAtOnce();
        services_.secondaryCamera.SetEnabled(false);
        services_.locations.DisableSecondaryLocation();
        services_.layers.PreserveCharactersInAllLayers(false);
    }
    suppressedAnimations_.clear();
    textures_.clear();
    items_.clear();
}

void WipePropTransitionAnimator::CleanUp() {
    ApplyToModel = nullptr;
    items_.clear();
}

// ---------------------------------------------------------------- factory
// Accepts all walls and fabrics, whatever effect is wanted. So boot/start/Modules.cpp must list the
// system for changes by hand first, otherwise this would wipe walls that players change by hand.
std::shared_ptr<ICustomizationTransitionAnimator>
PropCustomizationTransitionAnimatorFactory::CreateAnimator(
    const CustomizationTransition& transition) {
    const std::string wanted = transition.overrideAnimator.value_or("");
    const auto* const thing = transition.customizable.get();
    if (!wanted.starts_with(WipePropTransitionAnimator::EFFECT_ID_DEFAULT) &&
        !dynamic_cast<const CustomizableMaterial*>(thing) &&
        !dynamic_cast<const FabricPropCustomizable*>(thing))
        return nullptr;
    wipePropTransitionAnimator_->SetAnimation(wanted);
    wipePropTransitionAnimator_->AddCustomizable(transition);
    return wipePropTransitionAnimator_;
}
