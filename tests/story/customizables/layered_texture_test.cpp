#include "engine/draw/cameras/mesh_view.h"
#include "engine/draw/off_screen.h"
#include "engine/node/node_tree.h"
#include "story/customizables/LayeredTexture.h"

namespace {
struct LayeredTextures : OffScreen {
    static SharedTexture Plain(std::uint32_t colour) {
        return std::make_shared<Texture>(Bitmap(8, 8, colour));
    }
    static TextureLayer Layer(std::uint32_t colour, int order, Vector2 corner, Vector2 size) {
        TextureLayer layer;
        layer.texture = Plain(colour);
        layer.textureLayerOrder = order;
        layer.targetBL = corner;
        layer.targetSize = size;
        return layer;
    }
    // A pixel of what the mesh shows, counted from the lower left corner.
    std::uint32_t At(int x, int y) const {
        return PixelAt(dynamic_cast<const Target&>(*mesh.material->MainTexture()).Read(), x, y);
    }

    NodeTree tree;
    MeshView& mesh = tree.AddScene("Scene").AddChild("Shirt").Add<MeshView>();
    const SharedTexture cloth = Plain(white);
    const SharedMaterial shared = [this] {
        AddLayerShaders();
        auto material = std::make_shared<Material>("Solid");
        material->SetMainTexture(cloth);
        return mesh.material = material;
    }();
    LayeredTexture& layers = mesh.Owner().Add<LayeredTexture>();
};
}  // namespace

TEST_F(LayeredTextures, LieOverEachOtherInTheirOrder) {
    TextureLayer top = Layer(red, 2, {0, 0}, {0.5f, 0.5f});
    TextureLayer middle = Layer(green, 1, {0, 0}, {1, 0.5f});
    layers.AddLayer(top);
    layers.AddLayer(middle);
    layers.AddLayer(middle);
    layers.OnEndOfFrame();
    EXPECT_EQ(At(1, 1), red);
    EXPECT_EQ(At(6, 1), green);
    EXPECT_EQ(At(1, 6), white);

    layers.RemoveLayer(top);
    EXPECT_EQ(At(1, 1), red);  // only redrawn at the end of the frame
    layers.OnEndOfFrame();
    EXPECT_EQ(At(1, 1), green);
    layers.RemoveLayer(middle);
    layers.OnEndOfFrame();
    EXPECT_EQ(At(1, 1), white);
    EXPECT_EQ(shared->MainTexture(), cloth);  // the shared material hasn't changed
}

TEST_F(LayeredTextures, RepeatDetailsOverTheirBase) {
    Bitmap half(8, 8, blue);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 4; ++x) half.At(x, y) = 0;
    TiledDetailTextureLayer stripes;
    stripes.texture = std::make_shared<Texture>(half);
    stripes.tileRate = {2, 1};
    layers.AddLayer(stripes);
    layers.RebuildTexture();
    for (const int x : {0, 4}) EXPECT_EQ(At(x, 3), white);
    for (const int x : {3, 7}) EXPECT_EQ(At(x, 3), blue);
}

TEST_F(LayeredTextures, DetailTexturesDontDarkenThemselves) {
    constexpr std::uint32_t grey = 0xFF808080;
    TiledDetailTextureLayer pattern;
    pattern.texture = Plain(grey);
    const Target target(8, 8);
    LayeredTextureBuilder::BlitTiledDetail(target, pattern, pattern.texture);
    EXPECT_EQ(PixelAt(target.Read(), 3, 3), grey);
    LayeredTextureBuilder::BlitTiledDetail(target, pattern, Plain(white));
    EXPECT_EQ(PixelAt(target.Read(), 3, 3), grey);
}

TEST_F(LayeredTextures, AreRedrawnAfterAChange) {
    layers.OnEndOfFrame();
    renderer.Copy(*Plain(red), dynamic_cast<const Target&>(*mesh.material->MainTexture()));
    layers.OnEndOfFrame();
    EXPECT_EQ(At(1, 1), white);
}

TEST_F(LayeredTextures, RestoreTheBaseTexture) {
    layers.OnEndOfFrame();
    EXPECT_NE(mesh.material->MainTexture(), cloth);
    layers.Destroy();
    tree.DeleteDestroyed();
    EXPECT_EQ(mesh.material->MainTexture(), cloth);
}
