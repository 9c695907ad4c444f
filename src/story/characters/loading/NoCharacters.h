// Stands in until there are characters.
#pragma once
#include "ICharacterPlacementController.h"

// Lets code that depends on the placement controller run without people. Requests have no effect,
// and no method raises an event.
struct NoCharacters : ICharacterPlacementController {
    Routine PlaceCharacter(std::string, CharacterPlace) override { co_return; }
    void RemoveCharacter(const std::string&) override {}
    void RemoveAllCharacters() override {}
    void DestroyAll() override {}
    // The interface allows null, so callers handle this like a person who isn't placed.
    Node* GetPlacedCharacter(const std::string&) const override { return nullptr; }
    std::vector<Node*> IterateCharacters() const override { return {}; }
    std::vector<PlacedCharacter> IteratePlacedCharacters() const override { return {}; }
    void InitialiseExternallyPlacedCharacter(Node&) override {}
    void RemoveExternallyPlacedCharacter(Node&) override {}
};
