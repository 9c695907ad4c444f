/*
 * Gets people and their animation clips ready ahead of time, in two separate ways. Before a scene,
 * one class merges the scene's actions into one entry for each person, then loads that person's
 * template and clips, one after the other. While the story runs, the other class listens for
 * scenes that start and people who are placed. It gathers the names of animations in a map that
 * only grows, and passes a person's whole list to their animator. Because it reacts to both kinds
 * of event, it doesn't matter whether the scene or the person comes first.
 */
#include "CharacterPreparation.h"

#include "CharacterDatabases.h"
#include "ICharacterAction.h"
#include "ICharacterPlacementController.h"
#include "engine/node/node.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/animation/StrippedAnimationLoader.h"
#include "story/cutscenes/Cutscene.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/ICutsceneEvents.h"

#include <algorithm>

// Keeps the order of list and skips repeats, also those within more: {"idle"} and {"wave", "idle",
// "wave"} give {"idle", "wave"}. The two must not be the same vector, because push_back can move
// the elements that the loop is reading.
static void AddNew(std::vector<std::string>& list, const std::vector<std::string>& more) {
    for (const std::string& one : more)
        if (!std::ranges::count(list, one)) list.push_back(one);
}

// ---------------------------------------------------------------- before a scene
Routine CharacterCutsceneDependencyHandler::PrepareDependencies(
    std::shared_ptr<const CutsceneData> cutscene) {
    if (!cutscene) co_return;
    for (RequiredCharacter& needs : FindRequiredCharacters(*cutscene))
        co_yield Load(std::move(needs));
}

// Returns one entry for each person, in the order in which the scene names them.
auto CharacterCutsceneDependencyHandler::FindRequiredCharacters(const CutsceneData& cutscene) const
    -> std::vector<RequiredCharacter> {
    std::vector<RequiredCharacter> all;
    for (const ActionData* const action : cutscene.Actions()) {
        // Actions that aren't about people, and null ones, give null here. An action that is only
        // an ICharacterBoneAction doesn't count either, because that interface doesn't derive from
        // ICharacterAction.
        const auto* const ofCharacter = dynamic_cast<const ICharacterAction*>(action);
        if (!ofCharacter) continue;
        const std::string named = ofCharacter->CharacterId();
        // An action may name one of a person's nodes, so the lookup turns that into the person's
        // id. If it knows no such node, the name is taken as the id itself. Without this step, one
        // person could get two entries and be loaded twice.
        const std::string id = characterIdLookup_.TryGetCharacterID(named).value_or(named);
        auto needs = std::ranges::find(all, id, &RequiredCharacter::characterId);
        // The iterator is only good until the next insertion, so it is found anew for each action.
        if (needs == all.end()) needs = all.insert(all.end(), {id, {}});
        if (const auto* const animates = dynamic_cast<const ICharacterAnimationAction*>(action))
            AddNew(needs->animations, animates->AnimationIds());
    }
    return all;
}

// The loader keeps everything that is loaded here, so it's ready when the scene needs it.
Routine CharacterCutsceneDependencyHandler::Load(RequiredCharacter needs) {
    // The loader gets a copy of this, and the copies share the place for the value. The pointer in
    // it also keeps the template alive, and with it animator and clips, during the waits below.
    EnumeratorResult<CharacterTemplate> character;
    co_yield characterLoader_.LoadCharacterTemplate(needs.characterId, character);
    // Ends only this person's part, so PrepareDependencies goes on with the next one.
    if (!character.value) co_return;
    const auto* const animator = character.value->Find<CharacterAnimator>();
    const auto* const clips = character.value->Find<StrippedAnimationLoader>();
    if (!animator || !clips) co_return;
    for (const std::string& name : needs.animations) {
        const auto& known = animator->Animations();
        const auto animation = std::ranges::find(known, name, &CharacterAnimation::AnimationName);
        // A name that this person's animator doesn't know is skipped, and the others are still
        // loaded.
        if (animation == known.end()) continue;
        for (const std::string& clip : animation->AllClipNames()) {
            const std::string* const id = clips->TryGetClipGuid(clip);
            const EnumeratorResult<SharedClip> result;
            // A clip without a known id is requested by its name. The result isn't read, so a clip
            // that fails doesn't stop the rest.
            co_yield characterAnimationClipLoader_.LoadAnimationClip(needs.characterId,
                                                                     id ? *id : clip, result);
        }
    }
}

// ---------------------------------------------------------------- for all scenes to come
CharacterAnimationPreloader::CharacterAnimationPreloader(
    ICharacterPlacementController& placementController, ICutsceneEvents& cutsceneEvents,
    IBackgroundCutsceneControllerEvents& backgroundCutsceneEvents)
    : placementController_(placementController),
      characterPlaced_(placementController.CharacterPlaced.Connect(
          [this](const std::string& id, Node& character) { Preload(id, character); })),
      cutsceneWillRun_(cutsceneEvents.CutsceneWillRun.Connect(
          [this](Cutscene& cutscene) { PrepareFor(cutscene.Data().get()); })),
      backgroundCutsceneWillStart_(backgroundCutsceneEvents.WillStart.Connect(
          [this](Cutscene& cutscene) { PrepareFor(cutscene.Data().get()); })) {}

void CharacterAnimationPreloader::PrepareFor(const CutsceneData* cutscene) {
    if (cutscene)
        for (const ActionData* const action : cutscene->Actions())
            if (const auto* const animates =
                    dynamic_cast<const ICharacterAnimationAction*>(action)) {
                std::vector<std::string> names = animates->AnimationIds();
                // An action may leave a name empty, and there is nothing to preload for it.
                std::erase(names, "");
                AddNew(requiredAnimations_[animates->CharacterId()], names);
            }
    // Serves people who were placed before the scene began. Those who come later are served by the
    // CharacterPlaced handler, from the same map.
    for (const PlacedCharacter& one : placementController_.IteratePlacedCharacters())
        if (one.character) Preload(one.id, *one.character);
}

void CharacterAnimationPreloader::Preload(const std::string& characterId, Node& character) const {
    const auto required = requiredAnimations_.find(characterId);
    // No scene so far has asked for animations under this id. A later one can still do so, and
    // PrepareFor then calls this again.
    if (required == requiredAnimations_.end()) return;
    if (auto* const animator = character.Find<CharacterAnimator>())
        animator->PreloadAnimations(required->second);
}
