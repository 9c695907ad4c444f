// Gives each view its own position in the world, render layer and order, and turns off the touches
// of views that are covered by a blocking one. The result depends only on the order of the layers.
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
