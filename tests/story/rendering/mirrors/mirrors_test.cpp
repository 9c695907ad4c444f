#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/register.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "story/rendering/mirrors/PlanarReflectionController.h"
#include "story/rendering/mirrors/ReflectionObject.h"

#include <gtest/gtest.h>

TEST(Mirrors, ShowEachPointWhereItsPictureIs) {
    // The camera looks along z at a mirror 4 metres away.
    const View view(Matrix::From({0, 1, 0}), Projection::Perspective(60, 1, 0.1f, 100),
                    {0, 0, 100, 100});
    const View mirrored = view.Mirrored({0, 0, 1}, {0, 0, 4});
    EXPECT_TRUE(mirrored.IsMirrored());
    const Vector3 before{0.5f, 1.5f, 1}, picture{0.5f, 1.5f, 7};
    EXPECT_NEAR(mirrored.WorldToScreen(before).x, view.WorldToScreen(picture).x, 0.01f);
    EXPECT_NEAR(mirrored.WorldToScreen(before).y, view.WorldToScreen(picture).y, 0.01f);

    const auto depth = [&](Vector3 p) {
        const auto& rows = mirrored.FromWorld().rows;
        const auto row = [&](int i) {
            return rows[i][0] * p.x + rows[i][1] * p.y + rows[i][2] * p.z + rows[i][3];
        };
        return row(2) / row(3);
    };
    EXPECT_LT(depth({0, 1, 4.5f}), -1) << "things behind the mirror are left out";
    EXPECT_GT(depth({0, 1, 3.5f}), -1);
    EXPECT_LT(depth({0, 1, -50}), 1) << "things far away are included";
}

namespace {
struct Machine : IDeviceTier {
    const Tier& GetTier() const override { return tier; }
    void SetTierAndQuit(TierType) override {}
    void UseDefaultTierAndQuit() override {}
    Tier tier;
};
struct AllLooks : ILooks {
    void Add(ILook& look) override { looks.push_back(&look); }
    std::vector<ILook*> looks;
};
}  // namespace

TEST(Mirrors, AreOnlyDrawnOnFastDevices) {
    static const bool registered = [] {
        RegisterDrawing();
        RegisterComponent<PlanarReflection>("PlanarReflection");
        PlanarReflection::AddShaders();
        return true;
    }();
    (void)registered;
    NodeTree tree;
    Machine machine;
    AllLooks looks;
    ReflectionRendererRegistry renderers;
    PlanarReflectionCameraController cameras;
    const PlanarReflectionRenderer renderer(renderers, machine);
    PlanarReflectionController controller(cameras, renderer, machine, looks);

    Node& eye = tree.Root().AddChild("Eye");
    eye.Add<Camera>().perspective = true;
    eye.Add<PlanarReflectionCamera>();
    eye.Add<LifecycleBroadcaster>();
    for (const auto& [tier, told] :
         {std::pair(TierType::Normal, "off 0"), std::pair(TierType::High, "2048 1")}) {
        machine.tier.CurrentTier = tier;
        Node& glass = tree.Root().AddChild("Glass");
        glass.position = {0, 0, 3};
        glass.Add<Sprite>().size = {1, 1};
        glass.Add<PlanarReflection>();
        glass.Add<LifecycleBroadcaster>();
        Camera::FrameStarts.Raise();
        EXPECT_EQ(controller.Describe(), std::vector{"mirror " + glass.Path() + " " + told});
        glass.rotation = Quaternion::FromAngles({0, 180, 0});
        Camera::FrameStarts.Raise();
        EXPECT_EQ(controller.Describe(), std::vector{"mirror " + glass.Path() + " " + told})
            << "the camera is behind it now";
        const auto* const shown = glass.Find<Sprite>()->material->Find("reflection");
        const std::weak_ptr<const Texture> picture = shown ? shown->texture : nullptr;
        EXPECT_EQ(picture.expired(), tier != TierType::High);
        glass.SetActive(false);
        EXPECT_TRUE(controller.Describe().empty());
        EXPECT_TRUE(picture.expired()) << "hidden places stay loaded, so it must be freed";
    }
}

TEST(ReflectionObjects, ShineOnlyForTheCamerasOfTheirPlace) {
    NodeTree tree;
    AllLooks looks;
    ReflectionObjectsRenderPass pass(looks);
    pass.Switch(true);
    const auto shineFor = [&](std::uint32_t layers, bool isMarked) {
        Node& eye = tree.Root().AddChild("Eye");
        auto& camera = eye.Add<Camera>();
        camera.layers = layers;
        if (isMarked) eye.Add<ReflectionObjectsCamera>();
        Camera::AboutToDraw.Raise(camera);
        return globalShaderValues.Get("hasReflectionObjects").x;
    };
    const std::uint32_t first = RenderLayers::Mask(RenderLayers::Default),
                        second = RenderLayers::Mask(RenderLayers::SecondaryLocation);
    EXPECT_EQ(shineFor(first, true), 1);
    EXPECT_EQ(shineFor(first, false), 0);
    EXPECT_EQ(shineFor(second, false), 1);
    EXPECT_EQ(shineFor(first | second, false), 0);
    Camera::Drawn.Raise(*tree.Root().FindBelow<Camera>());
    EXPECT_EQ(globalShaderValues.Get("hasReflectionObjects").x, 1) << "the window is drawn last";
}
