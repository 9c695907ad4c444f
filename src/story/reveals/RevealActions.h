// Records that show the place as it was before a change, and then wipe that picture away.
#pragma once
#include "RevealOverlayAnimation.h"
#include "foundation/fibers/fiber.h"
#include "story/actions/ActionLogic.h"
#include "story/characters/loading/ICharacterAction.h"
#include "story/media/SoundActions.h"

class RevealCharacterController;
class RevealOverlayController;
struct ICameraEventsRegistry;
struct ICharacterPlacementController;
struct ICustomizationModel;
struct IEpisodeModel;
struct ILocationSwitcher;
struct IPropVisualizerController;
struct ISecondaryLocationCamera;
struct ISoundActionUtility;

// ---------------------------------------------------------------- copies of people
struct AddRevealCharacterActionData : ActionData, ICharacterAction {
    // The only thing that ties a record to its copy: RevealCharacterController keeps its copies in
    // a map by this id, so the adding and the removing record must name the same one.
    std::string characterId;
    void Members(MemberList& m) override;
    std::string CharacterId() const override { return characterId; }
};
// Inherits Members along with the id, so a field that is added to the base and listed there
// becomes part of this record too.
struct RemoveRevealCharacterActionData final : AddRevealCharacterActionData {};

// The copy wears the person's default clothes.
class AddRevealCharacterActionLogic final : public ActionLogic<AddRevealCharacterActionData> {
public:
    explicit AddRevealCharacterActionLogic(RevealCharacterController& controller)
        : controller_(controller) {}
    Routine Run(const AddRevealCharacterActionData& data, ActionRun& run) override;
    void Cleanup(const AddRevealCharacterActionData& data, ActionRun& run) override;

private:
    // Not owned, so the controller must outlive this logic. The copies are kept in the controller
    // and not here, so the removing logic has to get the same controller to find what this one
    // added.
    RevealCharacterController& controller_;
};

// Overrides only Run. RemovePreRevealCharacter accepts an id that has no copy, so removing twice,
// or without adding first, does no harm there.
class RemoveRevealCharacterActionLogic final : public ActionLogic<RemoveRevealCharacterActionData> {
public:
    explicit RemoveRevealCharacterActionLogic(RevealCharacterController& controller)
        : controller_(controller) {}
    Routine Run(const RemoveRevealCharacterActionData& data, ActionRun& run) override;

private:
    RevealCharacterController& controller_;
};

// ---------------------------------------------------------------- the second camera
struct EnableRevealCameraActionData final : ActionData {};
// Neither record has fields, because there is nothing to choose: the logics get their camera
// through the constructor.
struct DisableRevealCameraActionData final : ActionData {};

// RevealOverlayController::ShowRevealOverlay expects the second camera to be on, so this record
// belongs before the one that shows the overlay.
class EnableRevealCameraActionLogic final : public ActionLogic<EnableRevealCameraActionData> {
public:
    explicit EnableRevealCameraActionLogic(ISecondaryLocationCamera& camera) : camera_(camera) {}
    Routine Run(const EnableRevealCameraActionData& data, ActionRun& run) override;
    void Cleanup(const EnableRevealCameraActionData& data, ActionRun& run) override;

private:
    ISecondaryLocationCamera& camera_;
};

// While the overlay is up, its view asks the camera for its texture at every frame start, and
// switches its image off if there is none. The camera should therefore stay on until the overlay
// has gone.
class DisableRevealCameraActionLogic final : public ActionLogic<DisableRevealCameraActionData> {
public:
    explicit DisableRevealCameraActionLogic(ISecondaryLocationCamera& camera) : camera_(camera) {}
    Routine Run(const DisableRevealCameraActionData& data, ActionRun& run) override;

private:
    ISecondaryLocationCamera& camera_;
};

struct SetPreRevealLocationActionData final : ActionData {
    std::string LocationId;
    bool ResetProps = false;  // shows its furniture as if nothing had been chosen
    void Members(MemberList& m) override;
};

// Marked as unskippable, unlike the logics for the overlay and the whirl, which override OnSkip
// instead.
class SetPreRevealLocationActionLogic final : public ActionLogic<SetPreRevealLocationActionData>,
                                              public IUnskippableActionLogic {
public:
    // Both models come as const references, so this logic can read the episode and the choices
    // made in it, but any change has to go through the switcher or the props.
    SetPreRevealLocationActionLogic(const IEpisodeModel& episodeModel,
                                    ILocationSwitcher& locationSwitcher,
                                    const ICustomizationModel& customizationModel,
                                    IPropVisualizerController& props)
        : episodeModel_(episodeModel),
          locationSwitcher_(locationSwitcher),
          customizationModel_(customizationModel),
          props_(props) {}
    Routine Run(const SetPreRevealLocationActionData& data, ActionRun& run) override;
    void Cleanup(const SetPreRevealLocationActionData& data, ActionRun& run) override;

private:
    const IEpisodeModel& episodeModel_;
    ILocationSwitcher& locationSwitcher_;
    const ICustomizationModel& customizationModel_;
    IPropVisualizerController& props_;
};

// ---------------------------------------------------------------- the picture over the place
struct RevealOverlayActionData : ParallelActionData {
    // Belongs to the type and isn't a field, so a record can't choose a duration of its own.
    // Showing and hiding inherit the same value.
    static constexpr float AnimationDuration = 2;  // seconds
    // With None, RevealOverlayView jumps to the final state, without its sound and without using
    // the duration.
    RevealOverlayAnimation Animation = RevealOverlayAnimation::None;
    void Members(MemberList& m) override;
};
// The two records have the same fields but must be separate types, because a logic is bound to its
// record by the template argument of ActionLogic.
struct ShowRevealOverlayActionData final : RevealOverlayActionData {};
struct HideRevealOverlayActionData final : RevealOverlayActionData {};

class ShowRevealOverlayLogic final : public ActionLogic<ShowRevealOverlayActionData> {
public:
    ShowRevealOverlayLogic(RevealOverlayController& controller,
                           const ISecondaryLocationCamera& camera)
        : controller_(controller), camera_(camera) {}
    Routine Run(const ShowRevealOverlayActionData& data, ActionRun& run) override;
    void OnSkip(const ShowRevealOverlayActionData& data, ActionRun& run) override;
    void Cleanup(const ShowRevealOverlayActionData& data, ActionRun& run) override;

private:
    RevealOverlayController& controller_;
    // Const, unlike in EnableRevealCameraActionLogic: this logic can look at the camera, but
    // relies on another record to switch it on.
    const ISecondaryLocationCamera& camera_;
};

class HideRevealOverlayActionLogic final : public ActionLogic<HideRevealOverlayActionData> {
public:
    explicit HideRevealOverlayActionLogic(RevealOverlayController& controller)
        : controller_(controller) {}
    Routine Run(const HideRevealOverlayActionData& data, ActionRun& run) override;
    void OnSkip(const HideRevealOverlayActionData& data, ActionRun& run) override;

private:
    RevealOverlayController& controller_;
};

// ---------------------------------------------------------------- the whirl around somebody
struct CharacterRevealFXActionData final : ParallelActionData, ICharacterAction, IAudioAction {
    std::string characterId, SoundEffect;
    void Members(MemberList& m) override;
    std::string CharacterId() const override { return characterId; }
    // Returns a reference into the record, so it's valid only as long as the record is.
    // CharacterId above returns a copy.
    const std::string& SoundAssetID() const override { return SoundEffect; }
};

class CharacterRevealFXActionLogic final : public ActionLogic<CharacterRevealFXActionData> {
public:
    CharacterRevealFXActionLogic(const ICharacterPlacementController& characterPlacementController,
                                 ICameraEventsRegistry& cameras,
                                 ISoundActionUtility& soundActionUtility)
        : characterPlacementController_(characterPlacementController),
          cameras_(cameras),
          soundActionUtility_(soundActionUtility) {}
    Routine Run(const CharacterRevealFXActionData& data, ActionRun& run) override;
    void OnSkip(const CharacterRevealFXActionData& data, ActionRun& run) override;

private:
    // Takes its strings by value, because a routine may still be waiting when the caller's strings
    // are gone. References would then dangle.
    Routine Play(std::string characterId, std::string sound) const;

    const ICharacterPlacementController& characterPlacementController_;
    ICameraEventsRegistry& cameras_;
    ISoundActionUtility& soundActionUtility_;
};
