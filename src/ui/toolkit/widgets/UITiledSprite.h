// Repeats what lies inside the border of its sprite, from the upper left corner on.
#pragma once
#include "UISprite.h"

class UITiledSprite : public UISprite {
protected:
    void OnFill(MeshData& data) override;

private:
    // One tile's stretch along an axis, as parts of the element, and the end of its texture.
    struct Stretch {
        float from, to, end;
    };
    static std::vector<Stretch> Divide(float tile, float start, float end);
};
