// Has all people be seen in both pictures of a reveal, until it's over.
#pragma once

struct IRevealLayerUtility {
    virtual ~IRevealLayerUtility() = default;
    virtual void PreserveCharactersInAllLayers(bool enablePreserve) = 0;
};
