// People come into a scene through this alone. There is one of each, by the name in the story.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/turn.h"

#include <string>
#include <vector>

class Node;

struct CharacterPlace {
    Vector3 position;
    Turn rotation;      // both in the world
    bool reset = true;  // begins anew, as she first came
    std::string idleAnimationOverride = {}, idleFaceAnimationOverride = {};
};

struct PlacedCharacter {
    std::string id;
    Node* character;  // none for somebody who couldn't be loaded
};

struct ICharacterPlacementController {
    virtual ~ICharacterPlacementController() = default;

    // Ends when she stands there. Who stands already only moves. Without a template nobody comes.
    virtual Routine PlaceCharacter(std::string characterId, CharacterPlace place) = 0;
    virtual void RemoveCharacter(const std::string& characterId) = 0;
    virtual void RemoveAllCharacters() = 0;
    virtual void DestroyAll() = 0;  // nobody hears of it

    virtual Node* GetPlacedCharacter(const std::string& characterId) const = 0;  // or none
    // In the order in which they came.
    virtual std::vector<Node*> IterateCharacters() const = 0;
    virtual std::vector<PlacedCharacter> IteratePlacedCharacters() const = 0;

    // Somebody whom another module has made and placed itself.
    virtual void InitialiseExternallyPlacedCharacter(Node& character) = 0;
    virtual void RemoveExternallyPlacedCharacter(Node& character) = 0;

    // In this order: a new one, still switched off; she has her place, also when she only moved;
    // she may be set up. The id is empty for somebody whom another module has placed.
    Event<const std::string&, Node&> CharacterInstantiated, CharacterPlaced;
    Event<Node&> InitializeCharacterInstance;
    Event<const std::string&, Node&> CharacterWillBeRemoved;
    Event<const std::string&> CharacterRemoved;
};
