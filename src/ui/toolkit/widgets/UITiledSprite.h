// Fills the element with tiles, from the upper left corner. A tile is the part inside the sprite's
// border.
#pragma once
#include "UISprite.h"

class UITiledSprite : public UISprite {
protected:
    void OnFill(MeshData& data) override;

private:
    // A tile along one axis. from and to are fractions of the element's size; end is the texture
    // coordinate at to.
    struct AxisTile {
        float from, to, end;
    };
    static std::vector<AxisTile> Divide(float tile, float start, float end);
};
