// Shows all people in both pictures of a reveal, until this is called with false.
#pragma once

struct IRevealLayerUtility {
    virtual ~IRevealLayerUtility() = default;
    virtual void PreserveCharactersInAllLayers(bool enablePreserve) = 0;
};
