// A texture that can lose its colours, for things that are still locked.
#pragma once
#include "engine/canvas/image.h"
#include "engine/draw/material.h"

class DesaturatedImage : public TextureImage {
public:
    static constexpr const char* DesaturateProperty = "_Desaturate";
    static void AddShaders();

    void SetDesaturation(float amount) { material_.Set(DesaturateProperty, amount); }  // 1 is grey

protected:
    void DrawContent(DrawList& list) override;

private:
    Material material_{"Desaturate"};
};
