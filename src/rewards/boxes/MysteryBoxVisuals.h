// The pictures of closed boxes.
#pragma once
#include "economy/visuals/GameItemVisualsSystem.h"

class MysteryBoxVisuals {
public:
    static constexpr auto iconsPath = "MysteryBoxes/MysteryBoxIconCollection";

    explicit MysteryBoxVisuals(IGameItemVisualsFactoryRegistry& visuals);

private:
    IconVisualsFactory icons_;
};
