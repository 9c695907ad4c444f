#include "CharacterCustomizationTransitionAnimator.h"

#include "engine/assets/asset_loader.h"
#include "engine/node/find_original.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/cameras/RenderLayers.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/customization/core/ICustomizable.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/reveals/RevealCharacterController.h"
#include "story/reveals/RevealLayers.h"
#include "story/reveals/RevealOverlayController.h"

CharacterCustomizationTransitionAnimator::CharacterCustomizationTransitionAnimator(
    Node& character, std::string characterId, CharacterCustomizationTransitionMapping effect,
    const PeopleRevealServices& services)
    : services_(services),
      character_(character),
      characterId_(std::move(characterId)),
      effect_(std::move(effect)),
      effectId_(effect_.EffectName()) {}

const CharacterTransitionEffect* CharacterCustomizationTransitionAnimator::FindEffect() const {
    const TemplatePath& path = effect_.EffectTemplate;
    const Node* const original = path ? FindOriginal(path) : nullptr;
    return original ? original->Find<CharacterTransitionEffect>() : nullptr;
}

RevealOverlayAnimation CharacterCustomizationTransitionAnimator::MaskAnimation() const {
    const CharacterTransitionEffect* const effect = FindEffect();
    return effect ? effect->RevealOverlayAnimation() : RevealOverlayAnimation::None;
}

// A second camera sees the place with a copy of the person in the old look. Its picture covers the
// screen while the new look is applied underneath, and is then wiped away. Layers decide which
// camera sees whom. However the animation ends, the place is uncovered again, and
// CustomizationTransitionController applies the new look if that hasn't happened here.
Routine CharacterCustomizationTransitionAnimator::PlaySwapAnimation() {
    if (!FindEffect() || !character_) co_return;
    co_yield OnExit([this] { Uncover(); });
    StartEffect();
    if (!effectInstance_) co_return;
    const RevealOverlayAnimation wipe = effectInstance_->RevealOverlayAnimation();
    if (wipe != RevealOverlayAnimation::None) co_yield CoverWithOldLook();
    if (ApplyToModel) ApplyToModel();
    if (!effectInstance_) co_return;  // the person was removed meanwhile
    effectInstance_->InvokeEffectStarted();
    std::vector<Routine> together;
    together.push_back(effectInstance_->PlayPreSwapAnimation());
    if (wipe != RevealOverlayAnimation::None)
        together.push_back(services_.overlay.RemoveRevealOverlay(
            wipe, effectInstance_->RevealOverlayDuration(), RevealEdge::None));
    co_yield FiberHelper::RunParallel(std::move(together));
}

// Shows the effect in both pictures. Its attachment is added after the person's preserver, which
// also changes the layer of the effect, because the last one wins.
void CharacterCustomizationTransitionAnimator::StartEffect() {
    AddLayerPreservers();
    effectInstance_ = Assets::Create<CharacterTransitionEffect>(
        effect_.EffectTemplate, NodeTree::Current().PersistentScene());
    effectInstance_->SetParent(character_.Get());
    services_.attachments.InitializeRevealAttachment(
        effectInstance_->Owner().Add<RevealAttachment>());
}

// The person who changes is only in the new picture, because a copy wears the old look. All others
// are in both pictures.
void CharacterCustomizationTransitionAnimator::AddLayerPreservers() {
    for (const auto& [id, person] : services_.people.IteratePlacedCharacters()) {
        if (!person) continue;
        auto& preserver = person->Add<RevealLayerPreserver>();
        preserver.PreserveLayer = RenderLayers::Characters;
        if (id != characterId_) {
            preserver.PreserveLayerAlternateLayer = RenderLayers::RevealCharacter;
            preserver.PreserverLayerOnlyIfInCameraMask = true;
        }
        services_.attachments.InitializeRevealAttachment(preserver);
        preservers_.emplace_back(preserver);
    }
}

Routine CharacterCustomizationTransitionAnimator::CoverWithOldLook() {
    isCovered_ = true;
    co_yield services_.locations.SetSecondaryLocation(services_.locations.CurrentLocation());
    services_.camera.SetEnabled(true);
    const EnumeratorResult<Ref<Node>> copy;
    co_yield services_.copies.AddPreRevealCharacter(characterId_, false, copy);
    if (effectInstance_) effectInstance_->RevealCharacterInstance = copy.value;
    co_yield services_.overlay.ShowRevealOverlay(RevealOverlayAnimation::None, 0);
}

void CharacterCustomizationTransitionAnimator::Uncover() {
    for (const Ref<RevealLayerPreserver>& preserver : std::exchange(preservers_, {}))
        if (preserver) {
            preserver->Owner().SetLayerRecursively(RenderLayers::Characters);
            preserver->Destroy();
        }
    if (!std::exchange(isCovered_, false)) return;
    services_.overlay.RemoveAtOnce();
    services_.camera.SetEnabled(false);
    services_.copies.RemovePreRevealCharacter(characterId_);
}

Routine CharacterCustomizationTransitionAnimator::PlayPostSwapAnimation() {
    if (effectInstance_) co_yield effectInstance_->PlayPostSwapAnimation();
    RemoveEffect();
}

void CharacterCustomizationTransitionAnimator::RemoveEffect() {
    if (!effectInstance_) return;
    effectInstance_->OnRemove();
    effectInstance_->Owner().Destroy();
    effectInstance_ = {};
}

void CharacterCustomizationTransitionAnimator::CleanUp() {
    RemoveEffect();
    services_.locations.DisableSecondaryLocation();
}

// ---------------------------------------------------------------- factory
CharacterCustomizationTransitionAnimatorFactory::CharacterCustomizationTransitionAnimatorFactory(
    const PeopleRevealServices& services)
    : services_(services),
      database_(Templates::Current().FindData<CharacterCustomizationTransitionDatabase>(
          CharacterCustomizationTransitionDatabase::path)) {}

// Finds the person by the customizable's id: "WrennaHair" belongs to Wrenna.
std::shared_ptr<ICustomizationTransitionAnimator>
CharacterCustomizationTransitionAnimatorFactory::CreateAnimator(
    const CustomizationTransition& transition) {
    const auto* const part =
        dynamic_cast<const ICustomizableWithCategory*>(transition.customizable.get());
    if (!part || !database_) return nullptr;
    const std::string wanted = transition.overrideAnimator.value_or("");
    const auto effect = wanted.empty() ? database_->TryGetEffectMapping(part->Category())
                                       : database_->TryGetEffect(wanted);
    if (!effect) return nullptr;
    for (const auto& [id, person] : services_.people.IteratePlacedCharacters())
        if (person && part->Id().contains(id))
            return std::make_shared<CharacterCustomizationTransitionAnimator>(*person, id, *effect,
                                                                              services_);
    return nullptr;
}
