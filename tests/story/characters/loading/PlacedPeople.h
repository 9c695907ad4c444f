// A list of placed people that tests fill themselves.
#pragma once
#include "engine/node/node.h"
#include "story/characters/loading/ICharacterPlacementController.h"

// Nothing is loaded here and no events are raised. The placing and removing methods do nothing, so
// people stay listed until a test changes the list itself.
struct PlacedPeople : ICharacterPlacementController {
    // Builds a person with shoes and a rig turned by the heading around the vertical axis. The
    // node belongs to the tree and the list only points to it, so the place must outlive the
    // list's use. An id added twice is listed twice, but looking it up finds the first.
    Node& Add(Node& place, const std::string& id, float heading = 0) {
        Node& person = place.AddChild(id);
        person.AddChild("Shoes");
        person.AddChild("The_Rig").rotation = Quaternion::FromAngles({0, heading, 0});
        placed.push_back({id, &person});
        return person;
    }
    Routine PlaceCharacter(std::string, CharacterPlacement) override { co_return; }
    void RemoveCharacter(const std::string&) override {}
    void RemoveAllCharacters() override {}
    void DestroyAll() override {}
    Node* GetPlacedCharacter(const std::string& id) const override {
        for (const PlacedCharacter& one : placed)
            if (one.id == id) return one.character;
        return nullptr;
    }
    std::vector<Node*> IterateCharacters() const override {
        std::vector<Node*> all;
        for (const PlacedCharacter& one : placed) all.push_back(one.character);
        return all;
    }
    std::vector<PlacedCharacter> IteratePlacedCharacters() const override { return placed; }
    void InitialiseExternallyPlacedCharacter(Node&) override {}
    void RemoveExternallyPlacedCharacter(Node&) override {}
    std::vector<PlacedCharacter> placed;
};
