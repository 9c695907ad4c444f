#include "engine/draw/appearance.h"
#include "engine/draw/material.h"
#include "engine/draw/pages/pages.h"
#include "foundation/time/clock.h"
#include "off_screen.h"

#include <fstream>

TEST_F(OffScreen, TexturesStandUprightInTheWindowAndInTargets) {
    Bitmap quarters(2, 2, black);
    quarters.At(0, 0) = red;  // upper left
    const Texture texture(quarters);
    list.Quad({0, 0, 64, 64}, texture);
    const Bitmap seen = Draw();
    EXPECT_EQ(PixelAt(seen, 2, 61), red);
    EXPECT_EQ(PixelAt(seen, 61, 2), black);

    for (const int samples : {1, 4}) {
        const Target target(size, size, {.samples = samples});
        renderer.Draw(list, &target);
        EXPECT_EQ(target.Read().pixels, seen.pixels);
        DrawList copy;
        copy.Start(FlatView());
        copy.Quad({0, 0, 64, 64}, target);
        renderer.Draw(copy);
        EXPECT_EQ(window.Read().pixels, seen.pixels);
    }
}

TEST_F(OffScreen, ClipsCutWithoutMovingWhatIsLeft) {
    Bitmap pattern(8, 8);
    for (int i = 0; i < 64; ++i) pattern.pixels[std::size_t(i)] = 0xFF000000 + i * 0x030201u;
    const Texture texture(pattern);
    const Matrix places[] = {
        {},
        Matrix::From({30, 30, 0}, Quaternion::FromAngles({0, 0, 30}), {0.7f, 0.7f, 1}),
        Matrix::From({64, 0, 0}, {}, {-1, 1, 1}),
        Matrix::From({10, 5, 20}, Quaternion::FromAngles({20, 40, 0})),
    };
    const Matrix turned = Matrix::From({32, 8, 0}, Quaternion::FromAngles({0, 0, 45}));
    for (const Matrix& place : places) {
        list.Start(FlatView());
        list.StartElement(place);
        list.Quad({-20, -20, 90, 90}, texture);
        const Bitmap whole = Draw();
        list.Start(FlatView());
        const int outer = list.AddClip(0, {}, {16, 0, 40, 50});
        const int clip = list.AddClip(outer, turned, {0, 0, 34, 34});
        list.StartElement(place, {.clip = clip});
        list.Quad({-20, -20, 90, 90}, texture);
        const Bitmap cut = Draw();
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                const Vector3 p{float(x) + 0.5f, float(y) + 0.5f};
                const Vector3 inside = turned.Inverse()(p);
                const float depth = std::min({inside.x, inside.y, 34 - inside.x, 34 - inside.y,
                                              p.x - 16, 56 - p.x, 50 - p.y});
                if (std::abs(depth) < 0.8f) continue;  // on the edge
                EXPECT_EQ(list.IsInside(clip, p), depth > 0);
                const std::uint32_t expected = depth > 0 ? PixelAt(whole, x, y) : black;
                ASSERT_LE(Difference(PixelAt(cut, x, y), expected), 2) << x << ", " << y;
            }
    }
}

TEST_F(OffScreen, ElementsThatDifferOnlyInStateAreOneRun) {
    const int clip = list.AddClip(0, {}, {0, 0, 32, 64});
    list.Quad({0, 0, 64, 64}, plain, {1, 0, 0, 1});
    list.StartElement({}, {.alpha = 0.5f, .clip = clip});
    list.Quad({0, 0, 64, 64}, plain, {0, 1, 0, 1});
    list.StartElement({});
    list.SetBlend(Blend::Add);
    list.Quad({0, 0, 64, 32}, plain, {0, 0, 1, 0.5f});
    const Bitmap seen = Draw();
    EXPECT_EQ(renderer.Counts().runs, 1);
    EXPECT_LE(Difference(PixelAt(seen, 10, 50), 0xFF007F80), 1);  // half-transparent green over red
    EXPECT_LE(Difference(PixelAt(seen, 50, 10), 0xFF8000FF), 1);  // half of the blue added to red
    EXPECT_FALSE(list.Sees({70, 0, 5, 5}));
    EXPECT_TRUE(list.Sees({60, 0, 5, 5}));
    EXPECT_FALSE(list.Sees(Vector3{10, -9, 0}, Vector3{20, -1, 5}));
    EXPECT_TRUE(list.Sees(Vector3{10, -9, 0}, Vector3{20, 1, 5}));
}

TEST_F(OffScreen, MasksShowOnlyWhatLiesUnderTheirOpaquePixels) {
    Bitmap shape(2, 2);
    shape.At(0, 0) = white;  // upper left
    const Texture texture(shape);
    const Matrix turned = Matrix::From({64, 0, 0}, Quaternion::FromAngles({0, 0, 90}));
    const struct {
        Matrix place;
        int x, y;  // where the opaque quarter is
    } cases[] = {{{}, 4, 60}, {turned, 4, 4}};
    for (const auto& [place, x, y] : cases) {
        list.Start(FlatView());
        const int mask = list.AddMask(texture, place, {0, 0, 64, 64});
        list.StartElement({}, {.mask = mask});
        list.Quad({0, 0, 64, 64}, plain, {1, 0, 0, 1});
        const Bitmap seen = Draw();
        for (const int i : {4, 60})
            for (const int j : {4, 60})
                EXPECT_EQ(PixelAt(seen, i, j), i == x && j == y ? red : black) << i << ", " << j;
    }
}

// The two sides of the line add up to the whole texture.
TEST_F(OffScreen, AHalfPlaneCutsAnyTexture) {
    Material near("HalfPlane"), far("HalfPlane");
    near.Set("line", Vector3{1, 1, -0.5f});  // leaves out the upper left corner
    far.Set("line", Vector3{-1, -1, 0.5f});
    list.SetMaterial(&near);
    list.Quad({0, 0, 64, 64}, plain, {1, 0, 0, 1});
    EXPECT_EQ(PixelAt(Draw(), 8, 56), black);
    EXPECT_EQ(PixelAt(Draw(), 24, 40), red);
    list.SetMaterial(&far);
    list.Quad({0, 0, 64, 64}, plain, {0, 1, 0, 1});
    EXPECT_EQ(PixelAt(Draw(), 8, 56), green);
    EXPECT_EQ(PixelAt(Draw(), 24, 40), red);
}

TEST_F(OffScreen, MaterialValuesOverrideGlobalOnes) {
    AddShader("Mix", R"(
        uniform vec4 _Colour;
        uniform float _Strength;
        uniform sampler2DArray _Second;
        vec4 Shade(vec4 c) { return _Colour * _Strength + texture(_Second, uv); })");
    auto green = std::make_shared<Texture>(Bitmap(1, 1, 0xFF00FF00));
    Material shared("Mix"), own = shared;
    own.Set("_Strength", 0.5f);
    own.Set("_Second", green);
    const Material unknown("Nobody knows it");
    globalShaderValues.Set("_Colour", Colour{1, 0, 0, 1});
    globalShaderValues.Set("_Strength", 1);
    const Material* const materials[] = {&shared, &own, &shared, &unknown};
    for (int i = 0; i < 4; ++i) {
        list.SetMaterial(materials[i]);
        list.Quad({float(i) * 16, 0, 16, 64}, plain);
    }
    const Bitmap seen = Draw();
    EXPECT_EQ(PixelAt(seen, 8, 8), red);
    EXPECT_LE(Difference(PixelAt(seen, 24, 8), 0xFF00FF80), 1);
    EXPECT_EQ(PixelAt(seen, 40, 8), red);
    EXPECT_EQ(PixelAt(seen, 56, 8), white);

    const Target copy(8, 8);
    renderer.Copy(*green, copy, &own);
    EXPECT_LE(Difference(copy.Read().At(3, 3), 0xFF00FF80), 1);
    renderer.CopyOver(Texture(Bitmap(1, 1, 0x80000000)), copy, {0, 0, 0.5f, 0.5f});
    EXPECT_LE(Difference(copy.Read().At(1, 6), 0xFF007F40), 1);
    EXPECT_LE(Difference(copy.Read().At(1, 1), 0xFF00FF80), 1);
}

// Uses more pages than fit into one texture. Each has its own colour, and some have half the width
// and height.
TEST_F(OffScreen, PagesKeepTheirPicturesWhenTheirNumberGrows) {
    std::vector<PageOwner> owners(7);
    for (std::size_t i = 0; i < owners.size(); ++i) {
        Pages::Current()->Assign(owners[i], i % 3 ? PageDetail::Full : PageDetail::Half);
        Pages::Current()->Write(owners[i].page, 8, 8, Bitmap(4, 4, 0xFF000000 + 0x101010 * i));
    }
    const float whole = Pages::size;
    for (std::size_t i = 0; i < owners.size(); ++i)
        list.Quad({float(i) * 8, 0, 8, 64}, {9 / whole, 9 / whole, 2 / whole, 2 / whole},
                  float(owners[i].page));
    const Bitmap seen = Draw();
    for (std::size_t i = 0; i < owners.size(); ++i) {
        EXPECT_EQ(PixelAt(seen, int(i) * 8 + 4, 8), 0xFF000000 + 0x101010 * i);
        Pages::Current()->Release(owners[i]);
    }
}

// Transparent things would be drawn twice where parts overlap.
TEST_F(OffScreen, PartsOfTheWindowNeverOverlap) {
    const Rect whole{0, 0, 1000, 1000};
    list.Start({Matrix::From({500, 500, -1}), Projection::Orthographic(1000, 1000, 0, 2), whole});
    Appearance before, after;
    for (Appearance* const look : {&before, &after}) {
        look->Start();
        look->AddRest(list, Clear::Colour, {});
        look->AddPieces(list);
        list.Quad({0, 495, 900, 10}, plain);
        list.Quad({495, 0, 10, 900}, plain);
        list.Quad({950, 950, 9, 9}, plain);
    }
    const std::vector<Rect> parts = after.ChangesSince(before, whole);
    ASSERT_EQ(parts.size(), 2u);
    EXPECT_FALSE(parts[0].Intersects(parts[1]));
}

TEST_F(OffScreen, LongUnseenPagesAreFreed) {
    Pages& pages = *Pages::Current();
    std::vector<PageOwner> owners(7);
    for (PageOwner& owner : owners) pages.Assign(owner);
    EXPECT_FALSE(pages.FreeSpare());
    const std::size_t before = TextureMemory::All();
    frameClock.frame += 700;
    PageOwner& seen = owners.back();
    seen.lastDrawn = frameClock.frame;
    EXPECT_TRUE(pages.FreeSpare());
    EXPECT_LT(TextureMemory::All(), before);
    pages.Assign(seen);  // its page was in the second texture, which has been freed
    EXPECT_LT(seen.page, Pages::perTexture);
    EXPECT_FALSE(pages.FreeSpare());
    for (PageOwner& owner : owners) pages.Release(owner);
}

// Without a display, drivers would queue up frame after frame and use memory for each.
TEST_F(OffScreen, FramesDoNotPileUpWhereNoDisplaySetsThePace) {
    const auto memory = [] {  // in pages of memory
        int all = 0, used = 0;
        std::ifstream("/proc/self/statm") >> all >> used;
        return used;
    };
    const auto show = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            list.Start(FlatView());
            for (int quad = 0; quad < 500; ++quad) list.Quad({float(i % 9), 0, 32, 32}, plain);
            renderer.Draw(list);
            window.Show();
        }
    };
    show(20);
    const int before = memory();
    show(150);
    EXPECT_LT(memory() - before, 2000);
}
