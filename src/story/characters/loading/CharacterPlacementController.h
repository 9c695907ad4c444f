/*
 * Declares the controller that owns the list of placed people, and a second one that switches
 * their offsets. The first adds a person after loading and drops them on removal, and raises
 * events on the way. The second finds people through the first one's interface and cleans up when
 * it announces a removal. Both refer to people by id.
 */
#pragma once
#include "ICharacterLoader.h"
#include "ICharacterOffsetPositionController.h"
#include "ICharacterPlacementController.h"
#include "engine/node/node.h"
#include "foundation/random/random.h"

#include <map>
#include <set>

struct IBundledShaderMaterialPatcher;

// People are in the persistent scene, so they stay when the place changes.
class CharacterPlacementController final : public ICharacterPlacementController {
public:
    CharacterPlacementController(ICharacterLoader& characterLoader,
                                 IBundledShaderMaterialPatcher& shaderMaterialPatcher)
        : characterLoader_(characterLoader), shaderMaterialPatcher_(shaderMaterialPatcher) {}

    Routine PlaceCharacter(std::string characterId, CharacterPlacement place) override;
    void RemoveCharacter(const std::string& characterId) override;
    void RemoveAllCharacters() override;
    // Raises no removal events, so listeners have to clean up by other means.
    void DestroyAll() override;

    // Null both for unknown people and for those who couldn't be loaded.
    Node* GetPlacedCharacter(const std::string& characterId) const override;
    std::vector<Node*> IterateCharacters() const override;
    // Unlike IterateCharacters, includes people without a node, so check the pointer. The result
    // is a copy, so people may be removed while going through it.
    std::vector<PlacedCharacter> IteratePlacedCharacters() const override;

    void InitialiseExternallyPlacedCharacter(Node& character) override;
    void RemoveExternallyPlacedCharacter(Node& character) override;

private:
    struct CharacterEntry {
        std::string id;
        Ref<Node> character;  // null if the person couldn't be loaded
    };
    // The number is the count of removals from before the loading; if it has changed by the end,
    // nobody is added.
    Routine LoadCharacter(std::string characterId, int removals);
    void SetIdleAnimations(Node& character, const CharacterPlacement& place);

    ICharacterLoader& characterLoader_;
    IBundledShaderMaterialPatcher& shaderMaterialPatcher_;
    std::vector<CharacterEntry> characters_;  // in the order in which they were placed
    // Ids for which a PlaceCharacter is under way, at most one for each person.
    std::set<std::string> loadingCharacters_;
    std::map<std::string, int> removals_;  // counts removals, to notice those during loading
    SeededRandom random_{0};
};

// Remembers the components per person, so that repeated switching needn't search the node again.
class CharacterOffsetPositionController final : public ICharacterOffsetPositionController {
public:
    explicit CharacterOffsetPositionController(
        ICharacterPlacementController& characterPlacementController)
        : characterPlacementController_(characterPlacementController) {}

    void DisableOffset(const std::string& characterId) override;
    void EnableOffset(const std::string& characterId) override;

private:
    struct Offsets {
        // Tells whether the list below still belongs to the current node, as a person can be
        // removed and placed again.
        Ref<Node> character;
        // Any of them may be destroyed in the meantime, so each is checked before use.
        std::vector<Ref<IOffsetPositionDisabler>> disablers;
    };
    void HandleCharacterWillBeRemoved(const std::string& characterId);

    ICharacterPlacementController& characterPlacementController_;
    std::map<std::string, Offsets> characterOffsets_;
    Connection characterWillBeRemoved_;  // connected while there are offsets
};
