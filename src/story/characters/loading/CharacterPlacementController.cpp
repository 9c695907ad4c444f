/*
 * Places people, keeps track of them and takes them away, and switches their offsets off and on.
 * PlaceCharacter loads a person at the first call and then only moves them, while events tell
 * others about each stage. Loading takes several steps, during which a person can be removed; a
 * count of removals per id reveals that. The offsets controller listens for removals to forget its
 * entries.
 */
#include "CharacterPlacementController.h"

#include "IResetOnPlaceCharacterComponent.h"
#include "engine/node/node_tree.h"
#include "foundation/collections/contains.h"
#include "story/characters/animation/ICharacterAnimator.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"

Routine CharacterPlacementController::PlaceCharacter(std::string characterId,
                                                     CharacterPlacement place) {
    // Read before any waiting, so that later removals are noticed. If the count is 2 here and
    // RemoveCharacter raises it to 3 during loading, LoadCharacter sees the difference and adds
    // nobody.
    const int removals = removals_[characterId];
    while (loadingCharacters_.contains(characterId)) co_yield NextStep;
    // Makes further calls for the same person wait above, so that two calls can't both load and
    // add them.
    loadingCharacters_.insert(characterId);
    // Runs however the routine ends, also at the early return below. If the mark stayed, later
    // calls for this person would wait forever.
    co_yield OnExit([this, characterId] { loadingCharacters_.erase(characterId); });

    if (!GetPlacedCharacter(characterId)) co_yield LoadCharacter(characterId, removals);
    Node* const character = GetPlacedCharacter(characterId);
    // The person couldn't be loaded or was removed meanwhile.
    if (!character) co_return;
    character->SetActive(true);  // this also applies the chosen looks
    if (place.reset)
        for (auto* const component : character->FindAllBelow<IResetOnPlaceCharacterComponent>())
            component->Reset();
    // Animations and position are set before the events, so that listeners find the person in
    // their final place.
    SetIdleAnimations(*character, place);
    character->SetWorldPosition(place.position);
    character->SetWorldRotation(place.rotation);
    CharacterPlaced.Raise(characterId, *character);
    InitializeCharacterInstance.Raise(*character);
}

// Copies the original while it is inactive, so that everything is ready before any component is
// created. Does nothing if the person was removed meanwhile.
Routine CharacterPlacementController::LoadCharacter(std::string characterId, int removals) {
    EnumeratorResult<CharacterTemplate> result;
    co_yield characterLoader_.LoadCharacterTemplate(characterId, result);
    if (removals_[characterId] != removals) co_return;
    // The entry is added even if there is no template, so a failed person is listed without a
    // node. A later try finds that entry and fills it, which keeps ids unique.
    if (!Contains(characters_, characterId, &CharacterEntry::id))
        characters_.push_back({characterId, {}});
    if (!result.value) co_return;
    result.value->SetActive(false);
    Node& character = NodeTree::Current().PersistentScene().Add(result.value->Copy());
    // Looked up again by id, because the entry may be an older one and not the last.
    std::ranges::find(characters_, characterId, &CharacterEntry::id)->character = character;
    shaderMaterialPatcher_.PatchMaterials(&character);
    CharacterInstantiated.Raise(characterId, character);
}

// Moves animations that are still playing to a random point, so that two people with the same one
// aren't in step.
void CharacterPlacementController::SetIdleAnimations(Node& character,
                                                     const CharacterPlacement& place) {
    auto* const animator = character.Find<ICharacterAnimator>();
    if (!animator) return;
    const auto show = [&](const std::string& animation, CharacterAnimationLayer layer) {
        // Empty means that this layer keeps what it has.
        if (animation.empty()) return;
        animator->SetIdleAnimationOverride(animation, layer);
        animator->SetNormalizedAnimationTime(random_.GetNextFloat());
    };
    show(place.idleAnimationOverride, CharacterAnimationLayer::Primary);
    show(place.idleFaceAnimationOverride, CharacterAnimationLayer::Secondary);
}

void CharacterPlacementController::RemoveCharacter(const std::string& characterId) {
    // Counts before the search, since somebody who is still loading has no entry yet but has to be
    // stopped too.
    ++removals_[characterId];
    const auto found = std::ranges::find(characters_, characterId, &CharacterEntry::id);
    if (found == characters_.end()) return;
    // Copies the entry, because listeners may change the list and so invalidate the iterator.
    const auto [id, character] = *found;
    if (character) {
        CharacterWillBeRemoved.Raise(id, *character);
        // Checked again, as a listener may have destroyed the node.
        if (character) character->SetActive(false);
    }
    // The entry goes before CharacterRemoved is raised, so listeners no longer find the person.
    std::erase_if(characters_, [&](const CharacterEntry& one) { return one.id == id; });
    if (!character) return;
    character->Destroy();
    CharacterRemoved.Raise(id);
}

void CharacterPlacementController::RemoveAllCharacters() {
    // People who are loading for the first time aren't in the list, so the second loop alone would
    // miss them. Both loops run over copies, because RemoveCharacter changes the list.
    for (const std::string& id : std::set(loadingCharacters_)) RemoveCharacter(id);
    for (const PlacedCharacter& one : IteratePlacedCharacters()) RemoveCharacter(one.id);
}

// Unlike RemoveAllCharacters, raises none of the removal events. The list is emptied first, so
// that nobody is found in it while nodes are destroyed.
void CharacterPlacementController::DestroyAll() {
    for (const std::string& id : loadingCharacters_) ++removals_[id];
    for (const CharacterEntry& one : std::exchange(characters_, {}))
        if (one.character) one.character->Destroy();
}

Node* CharacterPlacementController::GetPlacedCharacter(const std::string& characterId) const {
    const auto found = std::ranges::find(characters_, characterId, &CharacterEntry::id);
    return found == characters_.end() ? nullptr : found->character.Get();
}

std::vector<Node*> CharacterPlacementController::IterateCharacters() const {
    std::vector<Node*> all;
    for (const auto& [id, character] : characters_)
        if (character) all.push_back(character.Get());
    return all;
}

std::vector<PlacedCharacter> CharacterPlacementController::IteratePlacedCharacters() const {
    std::vector<PlacedCharacter> all;
    for (const auto& [id, character] : characters_) all.push_back({id, character.Get()});
    return all;
}

// Such people get the same setup as others, but aren't added to the list, so they can't be found
// by id.
void CharacterPlacementController::InitialiseExternallyPlacedCharacter(Node& character) {
    InitializeCharacterInstance.Raise(character);
}

// Only announces the removal; the node itself isn't destroyed here.
void CharacterPlacementController::RemoveExternallyPlacedCharacter(Node& character) {
    CharacterWillBeRemoved.Raise("", character);
}

// ---------------------------------------------------------------- offsets
void CharacterOffsetPositionController::DisableOffset(const std::string& characterId) {
    Node* const character = characterPlacementController_.GetPlacedCharacter(characterId);
    if (!character) return;
    Offsets& offsets = characterOffsets_[characterId];
    // Gathers the components again if the node is a new one. This also covers DestroyAll, which
    // raises no event and so leaves old entries behind.
    if (offsets.character.Get() != character) {
        offsets = {character, {}};
        for (auto* const disabler : character->FindAllBelow<IOffsetPositionDisabler>())
            offsets.disablers.emplace_back(disabler);
        characterWillBeRemoved_ = characterPlacementController_.CharacterWillBeRemoved.Connect(
            [this](const std::string& id, Node&) { HandleCharacterWillBeRemoved(id); });
    }
    for (const Ref<IOffsetPositionDisabler>& disabler : offsets.disablers)
        if (disabler) disabler->Disable();
}

void CharacterOffsetPositionController::EnableOffset(const std::string& characterId) {
    const auto found = characterOffsets_.find(characterId);
    if (found == characterOffsets_.end()) return;
    for (const Ref<IOffsetPositionDisabler>& disabler : found->second.disablers)
        if (disabler) disabler->Enable();
}

void CharacterOffsetPositionController::HandleCharacterWillBeRemoved(
    const std::string& characterId) {
    // Has to come before the erasure, because the entry holds the components to enable.
    EnableOffset(characterId);
    characterOffsets_.erase(characterId);
    if (characterOffsets_.empty()) characterWillBeRemoved_ = {};
}
