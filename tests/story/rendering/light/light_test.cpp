#include "engine/draw/cameras/register.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"
#include "story/rendering/light/DynamicLightmap.h"
#include "story/rendering/light/LightmappedSceneController.h"

#include <gtest/gtest.h>

namespace {
SharedTexture Picture(int width, int height) {
    return std::make_shared<const Texture>(Bitmap(width, height));
}

// A place with two surfaces, and furniture that appears and disappears.
struct Shade : testing::Test {
    Shade() { frameClock = {}; }

    LightmappedRenderer Surface(const char* name, int index) {
        LightmappedRenderer renderer;
        renderer.meshRenderer = place.AddChild(name).Add<Sprite>();
        renderer.atlas = Picture(16, 8);
        renderer.referenceIndex = index;
        return renderer;
    }
    static LightmappedSceneData ShadeOn(std::initializer_list<int> surfaces) {
        LightmappedSceneData data;
        for (const int surface : surfaces) {
            LightmappedRenderer& change = data.renderers.emplace_back();
            change.atlas = Picture(4, 4);
            change.referenceIndex = surface;
        }
        return data;
    }
    void AddPlace() {
        LightmappedSceneData data;
        data.renderers.push_back(Surface("Floor", 0));
        data.renderers.push_back(Surface("Wall", 1));
        LightmappedScene::AddTo(place.AddChild(LightmappedScene::staticName), std::move(data));
    }
    // The number of changes of each lightmap, and how often it was drawn.
    std::vector<std::pair<std::size_t, int>> Lightmaps() const {
        std::vector<std::pair<std::size_t, int>> all;
        for (const auto& [scene, controller] : handler.SceneControllers())
            for (const auto& [node, lightmap] : controller.Lightmaps())
                all.emplace_back(lightmap->CountChanges(), lightmap->TimesDrawn());
        return all;
    }
    using All = std::vector<std::pair<std::size_t, int>>;

    NodeTree tree;
    Node& place = tree.Root().AddChild("Place");
    DynamicLightmapRendererFactory renderers;
    DynamicLightmapFactory factory{renderers};
    LightmappedSceneHandler handler{factory};
};

TEST_F(Shade, LightmapsAreOnlyRedrawnAfterChanges) {
    Node& sofa = place.AddChild("Sofa");
    LightmappedScene& early = LightmappedScene::AddTo(sofa, ShadeOn({0, 1, 7}));
    EXPECT_EQ(Lightmaps(), All());
    AddPlace();
    EXPECT_EQ(Lightmaps(), (All{{1, 1}, {1, 1}})) << "including shade that came before the place";

    LightmappedScene::AddTo(place.AddChild("Lamp"), ShadeOn({1}));
    EXPECT_EQ(Lightmaps(), (All{{1, 1}, {2, 2}})) << "only where something has changed";
    early.SetAlpha(0.5f);
    EXPECT_EQ(Lightmaps(), (All{{1, 2}, {2, 3}}));
    sofa.SetActive(false);
    EXPECT_EQ(Lightmaps(), (All{{0, 3}, {1, 4}}));
    early.SetAlpha(1);
    EXPECT_EQ(Lightmaps(), (All{{0, 3}, {1, 4}})) << "hidden things change nothing";
}

TEST_F(Shade, ChangesWithinAFrameGetANewTexture) {
    AddPlace();
    Node& sofa = place.AddChild("Sofa");
    LightmappedScene::AddTo(sofa, ShadeOn({0}));
    const auto* const floor = place.FindNode("Floor")->Find<Sprite>();
    ++frameClock.frame;
    sofa.SetActive(false);
    const SharedTexture without = floor->lightmap;
    sofa.SetActive(true);
    EXPECT_NE(floor->lightmap, without);
    handler.SetShown(false);
    EXPECT_FALSE(floor->lightmap);
    handler.SetShown(true);
    EXPECT_TRUE(floor->lightmap);
}

TEST_F(Shade, LightmapsAreRemovedWithThePlace) {
    AddPlace();
    const auto* const floor = place.FindNode("Floor")->Find<Sprite>();
    EXPECT_TRUE(floor->lightmap);
    place.SetActive(false);
    EXPECT_TRUE(handler.SceneControllers().empty());
    EXPECT_FALSE(floor->lightmap);
    place.SetActive(true);
    EXPECT_EQ(Lightmaps(), (All{{0, 1}, {0, 1}}));
}
}  // namespace
