// Keeps the tiles of a pattern as large in pixels, whatever size the screen has. The shader reads
// how many of them the screen has as "_TileRate".
#pragma once
#include "engine/canvas/shader_image.h"
#include "engine/node/node.h"

class ScreenSpacePatternTileRate : public Component {
public:
    static void AddShaders();
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

    Ref<ShaderImage> target;
    float aspect = 1;  // how much wider than high a tile is
    float size = 256;  // of a tile, in pixels

private:
    void ApplyTileRate();

    Vector2 previousScreen_;
    SharedMaterial material_, originalMaterial_;  // the first is its own
};
