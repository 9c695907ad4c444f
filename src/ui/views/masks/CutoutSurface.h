// Draws the cutouts into a small mask before any camera draws.
#pragma once
#include "CutoutCollection.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/material.h"
#include "engine/draw/texture.h"

class CutoutSurface {
public:
    explicit CutoutSurface(const ICutoutSet& cutoutSet);

    const std::shared_ptr<Target>& RenderTexture() const { return renderTexture_; }
    void MarkDirty() { isDirty_ = true; }  // has no effect: every frame redraws the mask
    void Teardown();                       // RenderTexture() is null afterwards

private:
    void Draw();

    const ICutoutSet& cutoutSet_;
    std::shared_ptr<Target> renderTexture_;
    SharedMaterial blobMaterial_;
    SharedTexture blob_;
    DrawList list_;
    bool isDirty_ = false;
    Connection frameStarts_;
};
