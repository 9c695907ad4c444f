// The characters that stand in the present place.
#pragma once
#include <vector>

class Node;

struct ICharacterPlacementController {
    virtual ~ICharacterPlacementController() = default;
    virtual std::vector<Node*> IterateCharacters() const = 0;
};
