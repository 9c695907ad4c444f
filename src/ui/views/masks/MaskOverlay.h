// Dims the screen except for chosen holes. Call Initialize(), show a view with a MaskOverlayWidget,
// and add the holes. At the end, close the view, and call Destroy() once it's hidden.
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
    SharedTexture GetRenderTexture() const;  // null before Initialize() and after Destroy()

    float Depth = 0;  // set by SetDepthAboveView; nothing is sorted by it
    float Alpha = 0;  // set by AnimateAlpha

    static inline MaskOverlay* Instance = nullptr;  // the last one that was initialized

private:
    std::unique_ptr<CutoutCollection> cutouts_;
    std::unique_ptr<CutoutSurface> renderSurface_;
    Connection contentChanged_;
};
