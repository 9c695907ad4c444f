// Stands in until there are characters.
#pragma once
#include "ICharacterPlacementController.h"

struct NoCharacters : ICharacterPlacementController {
    std::vector<Node*> IterateCharacters() const override { return {}; }
};
