// Keeps the tiles of a pattern at the same size in pixels on screens of any size. The shader reads
// the number of tiles across the screen from "_TileRate".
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
    float aspect = 1;  // a tile's width divided by its height
    float size = 256;  // a tile's height in pixels

private:
    void ApplyTileRate();

    Vector2 previousScreen_;
    SharedMaterial material_, originalMaterial_;  // material_ is its own copy
};
