// Places people in the story, and removes them. There is at most one of each person.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/quaternion.h"

#include <string>
#include <vector>

class Node;

struct CharacterPlacement {
    Vector3 position;
    Quaternion rotation;  // rotation and position are in world space
    bool reset = true;    // resets the person's components
    std::string idleAnimationOverride = {}, idleFaceAnimationOverride = {};
};

struct PlacedCharacter {
    std::string id;
    Node* character;  // null if the person couldn't be loaded
};

struct ICharacterPlacementController {
    virtual ~ICharacterPlacementController() = default;

    // Ends when the person is in place. People who are already there are moved. If the person can't
    // be loaded, nobody is placed.
    virtual Routine PlaceCharacter(std::string characterId, CharacterPlacement place) = 0;
    virtual void RemoveCharacter(const std::string& characterId) = 0;
    virtual void RemoveAllCharacters() = 0;
    virtual void DestroyAll() = 0;  // raises no events

    virtual Node* GetPlacedCharacter(const std::string& characterId) const = 0;  // or null
    // In the order in which they were placed.
    virtual std::vector<Node*> IterateCharacters() const = 0;
    virtual std::vector<PlacedCharacter> IteratePlacedCharacters() const = 0;

    // For people whom another module has created and placed itself.
    virtual void InitialiseExternallyPlacedCharacter(Node& character) = 0;
    virtual void RemoveExternallyPlacedCharacter(Node& character) = 0;

    // These events are raised in this order. CharacterInstantiated: there is a new person, who is
    // still inactive. CharacterPlaced: the person is in place, even if they only moved.
    Event<const std::string&, Node&> CharacterInstantiated, CharacterPlaced;
    Event<Node&> InitializeCharacterInstance;  // the person can be set up
    // The id is empty for people whom another module has placed.
    Event<const std::string&, Node&> CharacterWillBeRemoved;
    Event<const std::string&> CharacterRemoved;
};
