// Gives each view a place, a render layer and an order of its own, and switches off the input of
// those that another one covers. All of it follows from the order of the layers alone.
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
