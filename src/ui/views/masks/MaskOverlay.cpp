/*
 * Owns the holes of a mask and the surface that draws them, and passes calls on to the two. A
 * change in the holes only marks the surface as dirty.
 */
#include "MaskOverlay.h"

MaskOverlay::~MaskOverlay() {
    if (Instance == this) Instance = nullptr;
}

void MaskOverlay::Initialize() {
    // The old surface has to go first, because it was made from the collection that the next line
    // replaces.
    Destroy();
    cutouts_ = std::make_unique<CutoutCollection>();
    renderSurface_ = std::make_unique<CutoutSurface>(*cutouts_);
    contentChanged_ = cutouts_->ContentChanged.Connect([this] {
        if (renderSurface_) renderSurface_->MarkDirty();
    });
    Instance = this;
}

void MaskOverlay::Destroy() {
    if (renderSurface_) renderSurface_->Teardown();
    renderSurface_ = nullptr;
}

SharedCutout MaskOverlay::AddCutout(CutoutCollection::Layer layer) {
    return cutouts_->AddCutout(std::move(layer));
}

void MaskOverlay::RemoveAllCutoutsFromLayer(const CutoutCollection::Layer& layer) {
    cutouts_->RemoveAllCutoutsFromLayer(layer);
}

SharedTexture MaskOverlay::GetRenderTexture() const {
    return renderSurface_ ? renderSurface_->RenderTexture() : nullptr;
}
