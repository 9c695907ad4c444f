// Chooses which people the two pictures of a reveal show.
#pragma once

struct IRevealLayerUtility {
    virtual ~IRevealLayerUtility() = default;
    // True: from now on, both pictures of a reveal show all people. False ends that.
    virtual void PreserveCharactersInAllLayers(bool enablePreserve) = 0;
};
