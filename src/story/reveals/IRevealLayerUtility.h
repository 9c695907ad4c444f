// Shows all people in both pictures of a reveal, until PreserveCharactersInAllLayers(false) is
// called.
#pragma once

struct IRevealLayerUtility {
    virtual ~IRevealLayerUtility() = default;
    virtual void PreserveCharactersInAllLayers(bool enablePreserve) = 0;
};
