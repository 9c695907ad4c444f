// A rectangle on a canvas, drawn by a shader. Its "uv" goes from 0 to 1, from the upper left
// corner.
#pragma once
#include "engine/draw/material.h"
#include "graphic.h"

class ShaderImage : public Graphic {
public:
    void Members(MemberList& m) override;
    SharedMaterial material;  // null: nothing is drawn

protected:
    void DrawContent(DrawList& list) override;

private:
    SharedTexture white_;  // created when first drawn
};
