// A surface with a lightmap; or, without a sprite, a change of one: what something keeps from a
// surface, or what it shines there.
#pragma once
#include "engine/draw/cameras/sprite.h"

#include <functional>

class LightmappedRenderer {
public:
    Ref<Sprite> meshRenderer;
    SharedTexture atlas;  // its own light, or that of the change; see ShadePixels.h
    ShaderValue lightmapScaleOffset{1, 1, 0, 0};  // where its coordinates lie in there
    int referenceIndex = 0;                       // the surface that it lies on, among all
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
