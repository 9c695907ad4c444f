// Draws only the silhouette of a texture, filled with the image's colour.
#pragma once
#include "engine/canvas/image.h"
#include "engine/draw/material.h"

class SilhouetteImage : public TextureImage {
public:
    static void AddShaders() {
        AddShader("Silhouette", "vec4 Shade(vec4 c) { return tint * (c.a / max(tint.a, 0.001)); }");
    }

protected:
    void DrawContent(DrawList& list) override {
        list.SetMaterial(&material_);
        TextureImage::DrawContent(list);
        list.SetMaterial(nullptr);
    }

private:
    const Material material_{"Silhouette"};
};
