/*
 * Holds cutouts in the order in which they were added, and raises ContentChanged when they change.
 * Each cutout has a callback into its collection, and all removals go through Remove, which cuts
 * that link.
 */
#include "CutoutCollection.h"

#include <algorithm>

SharedCutout CutoutCollection::AddCutout(Layer layer) {
    const auto cutout = std::make_shared<MaskOverlayCutout>();
    cutout->Layer = std::move(layer);
    // Set after the layer, so that filling in the layer reports nothing.
    cutout->changed_ = [this] { MarkDirty(); };
    cutouts_.push_back(cutout);
    return cutout;
}

void CutoutCollection::Remove(const std::function<bool(const SharedCutout&)>& leaves) {
    std::erase_if(cutouts_, [&](const SharedCutout& cutout) {
        const bool leavesNow = leaves(cutout);
        // Others may still hold the cutout, and its callback must not reach a collection that has
        // let it go.
        if (leavesNow) cutout->changed_ = {};
        return leavesNow;
    });
}

void CutoutCollection::RemoveCutout(const SharedCutout& cutout) {
    Remove([&](const SharedCutout& one) { return one == cutout; });
    MarkDirty();
}

void CutoutCollection::RemoveAllCutoutsFromLayer(const Layer& layer) {
    Remove([&](const SharedCutout& one) { return one->Layer == layer; });
    MarkDirty();
}

void CutoutCollection::Clear() {
    Remove([](const SharedCutout&) { return true; });
    enabledIds_.clear();
    MarkDirty();
}

void CutoutCollection::Enable(const Id& id) {
    enabledIds_.insert(id);
    MarkDirty();
}

void CutoutCollection::Disable(const Id& id) {
    enabledIds_.erase(id);
    MarkDirty();
}
