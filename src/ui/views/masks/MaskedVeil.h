// Dims everything behind it, except for the holes of a mask: veil × (1 − hole).
#pragma once
#include "MaskOverlayResources.h"
#include "TutorialHighlights.h"
#include "engine/canvas/graphic.h"
#include "engine/draw/material.h"
#include "foundation/events/event.h"

class MaskedVeil : public Graphic {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    // Covers the whole screen. If it's null, the silhouettes behind the veil are the mask.
    SharedTexture mask;
    float strength = 1;      // 0: nothing is dimmed
    float holeStrength = 1;  // 0: there are no holes

protected:
    void DrawContent(DrawList& list) override;

private:
    TutorialHighlightsRenderPass highlights_;
    SharedMaterial material_ = MaskOverlayResources::LoadOverlayMaterial();
    Connection aboutToDraw_;
};
