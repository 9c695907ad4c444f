// A surface on a canvas that a shader draws. Its "uv" goes from 0 to 1, from the upper left corner.
#pragma once
#include "engine/draw/material.h"
#include "graphic.h"

class ShaderImage : public Graphic {
public:
    void Members(MemberList& m) override;
    SharedMaterial material;  // none: nothing is drawn

protected:
    void DrawPlain(DrawList& list) override;

private:
    SharedTexture white_;  // made with the first picture
};
