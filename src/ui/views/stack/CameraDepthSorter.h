// Gives each view its position in the world, its render layer and its order. Turns off the touches
// of views below a blocking one, unless they have ViewInputAlwaysActive.
#pragma once
#include "IViewLayer.h"

class CameraDepthSorter : public IViewLayerSorter {
public:
    CameraDepthSorter(Vector3 origin, int startSortingOrder)
        : origin_(origin), startSortingOrder_(startSortingOrder) {}
    void Sort(const ViewLayers& layers) override;

private:
    Vector3 origin_;  // far away from the game's world
    int startSortingOrder_;
};
