#include "RevealCommands.h"

#include "engine/draw/fog.h"
#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/cutscenes/IPauseController.h"
#include "story/props/IPropVisualizerController.h"
#include "story/reveals/RevealCharacterController.h"
#include "story/reveals/RevealOverlayController.h"
#include "story/reveals/byhand/ByHandCommands.h"
#include "story/reveals/byhand/InteractiveCustomizationTransitionAnimator.h"
#include "story/reveals/people/CharacterCustomizationTransitionDatabase.h"
#include "story/reveals/rooms/WipePropTransitionAnimator.h"

using SharedAnimator = std::shared_ptr<ICustomizationTransitionAnimator>;

// "Paint" becomes "InteractiveCustomizationPaint", as in scenes. Empty for other effects.
static std::string InteractiveEffectId(const std::string& effect) {
    const std::string id =
        std::string(InteractiveCustomizationTransitionAnimator::EffectIDPrefix) + effect;
    return InteractiveCustomizationTransitionAnimator::IsInteractiveCustomizationTransition(id)
               ? id
               : "";
}

static std::vector<std::string> KnownEffects() {
    std::vector<std::string> names = WipePropTransitionAnimator::IterateAnimationTypes();
    using ByHand = InteractiveCustomizationTransitionAnimator;
    for (const std::string& id : ByHand::IterateAnimationTypes())
        names.push_back(id.substr(ByHand::EffectIDPrefix.size()));
    if (const auto* const people =
            Templates::Current().FindData<CharacterCustomizationTransitionDatabase>(
                CharacterCustomizationTransitionDatabase::path))
        for (std::string& name : people->AllEffectNames())
            if (!Contains(names, name)) names.push_back(std::move(name));
    return names;
}

RevealCommands::RevealCommands(Commands& commands, const RevealCommandServices& services)
    : commands_(commands), services_(services) {
    commands.Add("Reveal.Play", "Changes the look of something with an effect, as scenes do",
                 {{"id"}, {"variation"}, {"effect", KnownEffects}},
                 [this](std::string id, std::string variation, std::optional<std::string> effect) {
                     return Play(std::move(id), std::move(variation), effect.value_or(""));
                 });
    commands.Add("Reveal.Print",
                 "Prints whether a reveal currently covers, copies or pauses anything",
                 [this] { Print(); });
}

// The effect that is really played, and its mask: "Paint -".
static std::string Describe(const ICustomizationTransitionAnimator* animator) {
    if (!animator) return "none -";
    const auto* const masked = dynamic_cast<const IMaskedReveal*>(animator);
    const bool hasMask = masked && masked->MaskAnimation() != RevealOverlayAnimation::None;
    return animator->EffectID() + " " +
           std::string(hasMask ? NameOfChoice(masked->MaskAnimation()) : "-");
}

Routine RevealCommands::Play(std::string id, std::string variation, std::string effect) {
    const SharedCustomizable thing = services_.customizables.TryGetCustomizableFromId(id);
    if (!thing) co_return commands_.Fail(Format("There is no \"{0}\" to change here", id));
    if (!thing->GetVariation(variation))
        co_return commands_.Fail(Format("\"{0}\" has no variation \"{1}\"", id, variation));
    if (!effect.empty() && !Contains(KnownEffects(), effect))
        co_return commands_.Fail(Format("There is no effect \"{0}\"", effect));

    const OptionalId before = services_.model.TryGetVariation(id).value_or(std::nullopt);
    services_.model.SetVariation(id, variation);
    const EnumeratorResult<SharedAnimator> animator;
    const std::string byHand = InteractiveEffectId(effect);
    if (!byHand.empty()) effect = byHand;
    effect_.Start(services_.transitions.TransitionCustomizable(
        {thing, before, variation, effect.empty() ? OptionalId() : effect,
         byHand.empty() ? nullptr : &interactiveAction_},
        animator));
    PrintLine(Format("{0} {1} {2}", id, variation, Describe(animator.value.get())));
    while (!effect_.IsTerminated() && !(animator.value && animator.value->IsSkippable()))
        co_yield NextStep;
    while (effect_.IsTerminated() && services_.props.AnyAnimating()) co_yield NextStep;
}

void RevealCommands::Print() const {
    const auto isOn = [](bool on) { return on ? "on" : "off"; };
    PrintLine(Format("overlay {0}", isOn(services_.overlay.IsShown())));
    PrintLine(Format("copies {0}", services_.copies.Count()));
    PrintLine(Format("camera {0}", isOn(bool(services_.camera.RenderTexture()))));
    PrintLine(Format("fog {0}", isOn(sceneFog.isOn)));
    PrintLine(Format("paused {0}", isOn(services_.pause.IsPaused())));
    PrintLine(Format("left {0}", ByHandCommands::PercentLeft(services_.views)));
}
