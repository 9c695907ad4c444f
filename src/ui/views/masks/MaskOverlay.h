// Covers the screen but for chosen holes. The order: initialize it, show a view with a
// MaskOverlayWidget, add holes; close that view, and destroy it once the view is hidden.
#pragma once
#include "CutoutSurface.h"

class MaskOverlay {
public:
    MaskOverlay() = default;
    MaskOverlay(const MaskOverlay&) = delete;
    ~MaskOverlay();

    void Initialize();
    void Destroy();

    SharedCutout AddCutout(CutoutCollection::Layer layer = {});
    void RemoveCutout(const SharedCutout& cutout) { cutouts_->RemoveCutout(cutout); }
    void RemoveAllCutoutsFromLayer(const CutoutCollection::Layer& layer);
    void Clear() { cutouts_->Clear(); }
    void Enable() { cutouts_->Enable(); }
    void Disable() { cutouts_->Disable(); }

    const std::vector<SharedCutout>& Cutouts() const { return cutouts_->EnumerateCutouts(); }
    SharedTexture GetRenderTexture() const;  // none before and after

    float Depth = 0;  // where it is meant to stand: just above the camera of the view that it dims
    float Alpha = 0;  // of AnimateAlpha

    static inline MaskOverlay* Instance = nullptr;  // the last one that was initialized

private:
    std::unique_ptr<CutoutCollection> cutouts_;
    std::unique_ptr<CutoutSurface> renderSurface_;
    Connection contentChanged_;
};
