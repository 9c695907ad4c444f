// A surface with a lightmap or, if meshRenderer is null, a change to a surface's lightmap: the
// shade or the light that a thing casts on it.
#pragma once
#include "engine/draw/cameras/sprite.h"

#include <functional>

class LightmappedRenderer {
public:
    Ref<Sprite> meshRenderer;
    SharedTexture atlas;  // the lightmap, or the change to one; ShadePixels.h explains its pixels
    ShaderValue lightmapScaleOffset{1, 1, 0, 0};  // scale and offset of its part of the atlas
    int referenceIndex = 0;                       // index of the surface that it's on
    bool isLight = false;
    std::function<void()> AlphaChanged;

    float Alpha() const { return alpha_; }
    void SetAlpha(float alpha) {
        alpha_ = alpha;
        if (AlphaChanged) AlphaChanged();
    }

private:
    float alpha_ = 0;
};
