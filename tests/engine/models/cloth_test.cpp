#include "engine/draw/off_screen.h"
#include "engine/files/roots.h"
#include "engine/models/model.h"
#include "engine/models/paint.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

namespace {
struct ClothTest : OffScreen {
    ClothTest() {
        fileRoots.content = CONTENT_FOLDER;
        AddPaintShaders();
        auto node = std::make_unique<Node>("Person");
        node->Add<Model>().shapes = {"people/body"};
        model = tree.AddScene("Scene").Add(std::move(node)).Find<Model>();
        dress = &Wear("people/dress-dotted");
        hair = &Wear("people/hair-bob");
    }

    ModelPart& Wear(const char* shapes) {
        ModelPart& part = model->Owner().AddChild(shapes).Add<ModelPart>();
        part.shapes = shapes;
        return part;
    }
    // From the front; the picture is 160 cm high.
    void Collect() {
        list.Start(FlatView());
        list.StartElement(
            Matrix::From({32, 0, 0}, Quaternion::FromAngles({0, 180, 0}), {40, 40, 40}));
        model->Draw(list);
    }
    Bitmap Look() {
        ++frameClock.frame;
        Collect();
        return Draw();
    }
    std::uint32_t At(float x, float height) {
        return PixelAt(Look(), int(32 + x * 40), int(height * 40));
    }
    std::size_t DrawCalls() {
        Look();
        return list.SolidMeshes().size();
    }

    const SharedTexture sky = std::make_shared<Texture>(Bitmap(4, 4, blue));
    const SharedTexture meadow = std::make_shared<Texture>(Bitmap(4, 4, green));
    NodeTree tree;
    Model* model;
    ModelPart *dress, *hair;
};

bool IsMostly(std::uint32_t colour, std::uint32_t pixel) {
    const auto channel = [](std::uint32_t of, int i) { return int(of >> i * 8 & 255); };
    for (int i = 0; i < 3; ++i)
        for (int k = 0; k < 3; ++k)
            if (channel(colour, i) > channel(colour, k) &&
                channel(pixel, i) < channel(pixel, k) + 40)
                return false;
    return true;
}
}  // namespace

TEST_F(ClothTest, WearsPicturesInPlaceOfItsPattern) {
    constexpr float skirt = 0.5f, socks = 0.12f;
    const std::uint32_t before = At(0, skirt), below = At(0.07f, socks);
    const std::size_t calls = DrawCalls();
    dress->OwnMaterial().SetMainTexture(sky);
    EXPECT_TRUE(IsMostly(blue, At(0, skirt))) << std::hex << At(0, skirt);
    EXPECT_EQ(At(0.07f, socks), below) << "parts that aren't made of cloth must not change";

    ModelPart& apron = Wear("people/apron");
    const std::size_t withApron = DrawCalls();
    apron.OwnMaterial().SetMainTexture(meadow);
    EXPECT_LE(DrawCalls(), withApron + 1);
    apron.Owner().SetActive(false);
    EXPECT_LE(DrawCalls(), calls + 1);

    const SharedTexture strip = std::make_shared<Texture>(Bitmap(4, 1, white));
    const std::uint32_t dull = At(0, skirt);
    dress->OwnMaterial().Set("shine", strip);
    EXPECT_GT(At(0, skirt) & 255, dull & 255);
    dress->OwnMaterial().Remove("shine");
    EXPECT_EQ(At(0, skirt), dull);
    dress->OwnMaterial().Remove("picture");
    EXPECT_EQ(At(0, skirt), before);
}

// Cameras only collect what they see. It's drawn when the frame ends. The materials that the first
// camera has collected must still exist then.
TEST_F(ClothTest, IsTheSameForAllCamerasOfAFrame) {
    dress->OwnMaterial().SetMainTexture(sky);
    const auto materials = [&] {
        Collect();
        std::vector<const Material*> all;
        for (const DrawList::Run& run : list.SolidMeshes()) all.push_back(run.material);
        return all;
    };
    EXPECT_EQ(materials(), materials());
}

TEST_F(ClothTest, LeavesNothingBehindWhenItIsTakenOff) {
    const auto tryOn = [&] {
        dress->OwnMaterial().SetMainTexture(std::make_shared<Texture>(Bitmap(64, 64, blue)));
        Look();
        dress->OwnMaterial().Remove("picture");
        for (int i = 0; i < 2; ++i) Look();
        return TextureMemory::All();
    };
    Look();
    const std::size_t before = TextureMemory::All();
    for (int i = 0; i < 10; ++i) EXPECT_EQ(tryOn(), before);
}

TEST_F(ClothTest, PartsWithoutAMaterialUseThatOfTheModel) {
    model->OwnMaterial().SetMainTexture(sky);
    EXPECT_TRUE(IsMostly(blue, At(0, 0.5f)));
    dress->OwnMaterial().SetMainTexture(meadow);
    EXPECT_TRUE(IsMostly(green, At(0, 0.5f)));
}

TEST_F(ClothTest, HairHasTipsAndBrowsOfOtherColours) {
    constexpr float crown = 1.38f, end = 1.1f, side = -0.2f;
    model->colours["hair"] = {0.5f, 0.5f, 0.5f};
    const std::uint32_t top = At(0, crown);
    const ModelPart& worn = *hair;
    EXPECT_EQ(worn.ColourOf("hairTips"), worn.ColourOf("hair"));
    const Colour shine = worn.ColourOf("hairShine"), rim = worn.ColourOf("hairRim");
    const Bitmap before = Look();
    hair->OwnMaterial().Set("hairShine", shine);
    hair->OwnMaterial().Set("hairRim", rim);
    EXPECT_EQ(Look().pixels, before.pixels) << "the returned colours are those that are shown";

    hair->OwnMaterial().Set("hairTips", Colour{0, 1, 0});
    EXPECT_TRUE(IsMostly(green, At(side, end))) << std::hex << At(side, end);
    EXPECT_LT(Difference(At(0, crown), top), 8);
    hair->OwnMaterial().Set("brow", Colour{0, 0, 1});
    EXPECT_EQ(model->ColourOf("brow"), (Colour{0, 0, 1}));
    hair->OwnMaterial().Remove("brow");
    EXPECT_EQ(model->ColourOf("brow"), (Colour{0.4f, 0.4f, 0.4f}));
}

TEST_F(ClothTest, HairFliesOutWhileItsOwnerIsTurned) {
    constexpr float beside = -0.25f, end = 1.13f;
    hair->OwnMaterial().Set("hair", Colour{0, 1, 0});
    hair->OwnMaterial().Set("hairTips", Colour{0, 1, 0});
    const Bitmap atRest = Look();
    EXPECT_FALSE(IsMostly(green, At(beside, end))) << std::hex << At(beside, end);
    model->OwnMaterial().Set(Model::turningSpeed, 400.0f);
    EXPECT_TRUE(IsMostly(green, At(beside, end))) << std::hex << At(beside, end);
    model->OwnMaterial().Set(Model::turningSpeed, 0.0f);
    EXPECT_EQ(Look().pixels, atRest.pixels);
}

TEST_F(ClothTest, ChangingAPartCopiesItsSharedMaterial) {
    const auto shared = std::make_shared<Material>("Paint");
    dress->material = hair->material = shared;
    Material& own = dress->OwnMaterial();
    own.Set("cloth", Colour{0, 0, 1});
    EXPECT_EQ(&dress->OwnMaterial(), &own);
    EXPECT_EQ(dress->ColourOf("cloth"), (Colour{0, 0, 1}));
    EXPECT_FALSE(shared->Find("cloth"));
    dress->material = shared;
    dress->OwnMaterial().Set("cloth", Colour{0, 1, 0});
    EXPECT_FALSE(shared->Find("cloth"));
}
