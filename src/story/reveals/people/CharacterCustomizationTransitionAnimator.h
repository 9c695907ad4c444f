// Changes a person's look in a storm of sparks. By default, a picture of the old look covers the
// place, and is wiped away.
#pragma once
#include "CharacterCustomizationTransitionDatabase.h"
#include "CharacterTransitionEffect.h"
#include "engine/node/node.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"
#include "story/reveals/IMaskedReveal.h"

class RevealAttachment;
class RevealCharacterController;
class RevealLayerPreserver;
class RevealOverlayController;
struct ICharacterPlacementController;
struct ILocationSwitcher;
struct IRevealAttachmentController;
struct ISecondaryLocationCamera;

struct PeopleRevealServices {
    PeopleRevealServices(ICharacterPlacementController& people, RevealCharacterController& copies,
                         RevealOverlayController& overlay, ISecondaryLocationCamera& camera,
                         ILocationSwitcher& locations, IRevealAttachmentController& attachments)
        : people(people),
          copies(copies),
          overlay(overlay),
          camera(camera),
          locations(locations),
          attachments(attachments) {}

    ICharacterPlacementController& people;
    RevealCharacterController& copies;
    RevealOverlayController& overlay;
    ISecondaryLocationCamera& camera;
    ILocationSwitcher& locations;
    IRevealAttachmentController& attachments;
};

class CharacterCustomizationTransitionAnimator final : public ICustomizationTransitionAnimator,
                                                       public IMaskedReveal {
public:
    CharacterCustomizationTransitionAnimator(Node& character, std::string characterId,
                                             CharacterCustomizationTransitionMapping effect,
                                             const PeopleRevealServices& services);

    Routine PlaySwapAnimation() override;
    Routine PlayPostSwapAnimation() override;
    void CleanUp() override;
    const std::string& EffectID() const override { return effectId_; }
    bool IsSkippable() const override { return false; }
    RevealOverlayAnimation MaskAnimation() const override;

private:
    const CharacterTransitionEffect* FindEffect() const;  // the original, or null
    void StartEffect();
    void AddLayerPreservers();
    Routine CoverWithOldLook();
    void Uncover();  // removes everything but the effect, which fades by itself
    void RemoveEffect();

    const PeopleRevealServices services_;
    const Ref<Node> character_;
    const std::string characterId_;
    const CharacterCustomizationTransitionMapping effect_;
    const std::string effectId_;
    Ref<CharacterTransitionEffect> effectInstance_;
    std::vector<Ref<RevealLayerPreserver>> preservers_;
    bool isCovered_ = false;
};

class CharacterCustomizationTransitionAnimatorFactory final
    : public ICustomizationTransitionAnimatorFactory {
public:
    explicit CharacterCustomizationTransitionAnimatorFactory(const PeopleRevealServices& services);
    std::shared_ptr<ICustomizationTransitionAnimator> CreateAnimator(
        const CustomizationTransition& transition) override;

private:
    const PeopleRevealServices services_;
    const CharacterCustomizationTransitionDatabase* const database_;
};

class CharacterCustomizationTransitionsSystem {
public:
    CharacterCustomizationTransitionsSystem(
        ICustomizationTransitionAnimatorFactoryController& factories,
        const PeopleRevealServices& services)
        : characterCustomizationTransitionAnimatorFactory_(services) {
        factories.RegisterFactory(characterCustomizationTransitionAnimatorFactory_);
    }

private:
    CharacterCustomizationTransitionAnimatorFactory
        characterCustomizationTransitionAnimatorFactory_;
};
