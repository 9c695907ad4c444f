#include "RevealActions.h"

#include "CharacterRevealFX.h"
#include "RevealCharacterController.h"
#include "RevealOverlayController.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/props/IPropVariationVisualizer.h"
#include "story/props/IPropVisualizerController.h"
#include "story/props/PropVisualizer.h"

void AddRevealCharacterActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("characterId", characterId);
}

void SetPreRevealLocationActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("locationId", LocationId);
    m("resetProps", ResetProps);
}

void RevealOverlayActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("animate", Animation);
}

void CharacterRevealFXActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("characterId", characterId);
    m("sfx", SoundEffect);
}

// ---------------------------------------------------------------- copies of people
Routine AddRevealCharacterActionLogic::Run(const AddRevealCharacterActionData& data, ActionRun&) {
    return controller_.AddPreRevealCharacter(data.characterId, true, {});
}
void AddRevealCharacterActionLogic::Cleanup(const AddRevealCharacterActionData& data, ActionRun&) {
    controller_.RemovePreRevealCharacter(data.characterId);
}

Routine RemoveRevealCharacterActionLogic::Run(const RemoveRevealCharacterActionData& data,
                                              ActionRun&) {
    controller_.RemovePreRevealCharacter(data.characterId);
    co_return;
}

// ---------------------------------------------------------------- the second camera
Routine EnableRevealCameraActionLogic::Run(const EnableRevealCameraActionData&, ActionRun&) {
    camera_.SetEnabled(true);
    co_return;
}
void EnableRevealCameraActionLogic::Cleanup(const EnableRevealCameraActionData&, ActionRun&) {
    camera_.SetEnabled(false);
}

Routine DisableRevealCameraActionLogic::Run(const DisableRevealCameraActionData&, ActionRun&) {
    camera_.SetEnabled(false);
    co_return;
}

namespace {
// Things that show their default look. The player's choices stay stored, in case the game is
// killed.
struct ResetThings {
    std::vector<std::string> ids;
};

void Show(IPropVisualizerController& props, const std::string& id, const SharedVariation& look) {
    for (IPropVariationVisualizer* const visualizer : props.IterateVariationVisualizers(id)) {
        const bool animates = visualizer->EnableAnimations();
        visualizer->SetEnableAnimations(false);
        visualizer->ChangeVariation(look);
        visualizer->SetEnableAnimations(animates);
    }
}
}  // namespace

Routine SetPreRevealLocationActionLogic::Run(const SetPreRevealLocationActionData& data,
                                             ActionRun& run) {
    const Episode* const episode = episodeModel_.CurrentEpisode();
    const Location* const location =
        episode ? episode->locations.TryFindLocationFromId(data.LocationId) : nullptr;
    if (location == locationSwitcher_.SecondaryLocation()) co_return;
    co_yield locationSwitcher_.SetSecondaryLocation(location);
    Node* const scene = locationSwitcher_.SecondaryLocationVellumScene();
    if (!data.ResetProps || !scene) co_return;
    for (const PropVisualizer* const prop : scene->FindAllBelow<PropVisualizer>()) {
        run.State<ResetThings>().ids.push_back(prop->Id());
        Show(props_, prop->Id(), prop->Prop()->DefaultVariation());
    }
}

void SetPreRevealLocationActionLogic::Cleanup(const SetPreRevealLocationActionData&,
                                              ActionRun& run) {
    for (const std::string& id : run.State<ResetThings>().ids) {
        const OptionalId now = customizationModel_.TryGetVariation(id).value_or(std::nullopt);
        Node* const scene = locationSwitcher_.SecondaryLocationVellumScene();
        if (!scene) break;
        for (const PropVisualizer* const prop : scene->FindAllBelow<PropVisualizer>(Search::All))
            if (prop->Id() == id)
                Show(props_, id,
                     now ? prop->Prop()->GetVariation(*now) : prop->Prop()->DefaultVariation());
    }
    locationSwitcher_.DisableSecondaryLocation();
}

// ---------------------------------------------------------------- ended by a skip
static Routine RunUntilSkipped(ActionRun& run, Routine routine) {
    Fiber& fiber = run.State<Fiber>();
    fiber.Start(std::move(routine));
    while (!fiber.IsTerminated()) co_yield NextStep;
}

struct OverlayShownFlag {
    bool value = false;
};

Routine ShowRevealOverlayLogic::Run(const ShowRevealOverlayActionData& data, ActionRun& run) {
    if (run.isSkipping || !camera_.RenderTexture()) co_return;
    run.State<OverlayShownFlag>().value = true;
    co_yield RunUntilSkipped(run,
                             controller_.ShowRevealOverlay(data.Animation, data.AnimationDuration));
}

void ShowRevealOverlayLogic::OnSkip(const ShowRevealOverlayActionData&, ActionRun& run) {
    run.State<Fiber>().Terminate();
    controller_.RemoveAtOnce();
}

void ShowRevealOverlayLogic::Cleanup(const ShowRevealOverlayActionData&, ActionRun& run) {
    run.State<Fiber>().Terminate();
    if (run.State<OverlayShownFlag>().value) controller_.RemoveAtOnce();
}

Routine HideRevealOverlayActionLogic::Run(const HideRevealOverlayActionData& data, ActionRun& run) {
    if (run.isSkipping)
        controller_.RemoveAtOnce();
    else
        co_yield RunUntilSkipped(
            run, controller_.RemoveRevealOverlay(data.Animation, data.AnimationDuration));
}

void HideRevealOverlayActionLogic::OnSkip(const HideRevealOverlayActionData&, ActionRun& run) {
    run.State<Fiber>().Terminate();
    controller_.RemoveAtOnce();
}

// ---------------------------------------------------------------- the whirl around somebody
Routine CharacterRevealFXActionLogic::Run(const CharacterRevealFXActionData& data, ActionRun& run) {
    if (!run.isSkipping) co_yield RunUntilSkipped(run, Play(data.characterId, data.SoundEffect));
}

void CharacterRevealFXActionLogic::OnSkip(const CharacterRevealFXActionData&, ActionRun& run) {
    run.State<Fiber>().Terminate();
}

Routine CharacterRevealFXActionLogic::Play(std::string characterId, std::string sound) const {
    const Node* const character = characterPlacementController_.GetPlacedCharacter(characterId);
    if (!character) co_return;
    const Ref<CharacterRevealFX> effect = Assets::Create<CharacterRevealFX>(
        "LumoraReveal/CharacterRevealEffect", NodeTree::Current().PersistentScene());
    co_yield OnExit([effect] {
        if (effect) effect->Owner().Destroy();
    });
    effect->SetCameras(cameras_);
    effect->Owner().SetWorldPosition(character->WorldPosition());
    if (!sound.empty()) co_yield soundActionUtility_.PlaySound(sound, false);
    co_yield effect->PlayRevealAnimation();
}
