/*
 * Feeds simple squares to the effects that change a graphic's corners, and checks the colours and
 * places that come back. Most tests build a node from a template and call the effect directly,
 * without a frame, so the numbers depend on the effect alone. Two tests go further: one draws an
 * image through its effects into a draw list, and one runs frames to see how groups fade
 * particles.
 */
#include "effects.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/motion/particles.h"
#include "ui/views/effects/MultiColorText.h"
#include "ui/views/effects/OutlineWidget.h"
#include "ui/views/effects/TypeWriterEffect.h"
#include "ui/views/effects/UIFadeWidget.h"
#include "ui/views/effects/UIHorizontalFadeCurveWidget.h"
#include "ui/views/effects/UVRectMeshEffect.h"
#include "ui/views/effects/WidgetGradient.h"

namespace {
struct MeshEffectsTest : EffectsTest {
    // Squares of 100 units, side by side.
    static std::vector<Vertex> Quads(int count, std::uint32_t colour = 0xFF102030) {
        // Corners run from the lower left to the lower right, upper right and upper left. Square i
        // therefore starts at index 4 × i and at x 100 × i. Colours hold alpha in the top byte,
        // then blue, green and red.
        std::vector<Vertex> corners;
        for (int i = 0; i < count; ++i)
            for (const Vector2 corner : {Vector2(0, -50), {100, -50}, {100, 50}, {0, 50}})
                corners.push_back({corner.x + float(i) * 100, corner.y, 0, 0, 0, 0, colour});
        return corners;
    }
    template <class T>
    std::vector<Vertex> Changed(const char* members, std::vector<Vertex> corners) {
        // The corners are the function's own copy, so the caller's squares can be used again after
        // Modify has changed or added to them.
        Node& node = Show("{ " + std::string(ClassOf<T>().name) + ": " + members + " }");
        node.Find<T>()->Modify(corners);
        return corners;
    }
    static int Alpha(const Vertex& corner) { return int(corner.colour >> 24); }
};
}  // namespace

TEST_F(MeshEffectsTest, OutlinesLieBehindTheGraphicItself) {
    const auto drawn = Changed<OutlineWidget>(
        R"({ amount: "3 5", colour: "FF0000FF", alphaMultiplier: 2 })", Quads(2, 0x80102030));
    // Two squares have 8 corners. Eight shifted copies come first and the graphic itself last,
    // from index 64 on, so that it's painted over them.
    ASSERT_EQ(drawn.size(), 9 * 8u);
    // The first copy is moved by the whole amount to the left and down: 0 - 3 and -50 - 5.
    EXPECT_EQ(drawn[0].x, -3);
    EXPECT_EQ(drawn[0].y, -55);
    // 128 / 255 squared and multiplied by 255 is about 64, or 0x40.
    EXPECT_EQ(drawn[0].colour, 0x400000FFu);  // the alpha of 0.5 is squared
    EXPECT_EQ(drawn[64].x, 0);
    EXPECT_EQ(drawn[64].colour, 0x80102030u);
}

TEST_F(MeshEffectsTest, GradientsBlendOverOneUnit) {
    const char* const colours = R"({ top: "FF000000", bottom: "00FF00FF" })";
    const auto high = Changed<WidgetGradientVertical>(colours, Quads(1));
    // The lower left corner, at y -50, gets the colour called top, and the upper right one, at y
    // 50, the one called bottom.
    EXPECT_EQ(high[0].colour, 0x000000FFu);
    EXPECT_EQ(high[2].colour, 0xFF00FF00u);
    std::vector<Vertex> unit = Quads(1);
    // The right edge moves to x 0.5, halfway through the blend. Half of 255 is cut to 127, so red,
    // green and alpha all become 0x7F.
    for (Vertex& corner : unit) corner.x /= 200;
    EXPECT_EQ(Changed<WidgetGradientHorizontal>(colours, unit)[1].colour, 0x7F007F7Fu);
}

TEST_F(MeshEffectsTest, AlphaReplacesTheInitialValue) {
    // Values outside 0 to 1 are limited, and a later alpha wins over the initial one: 0.5 × 255 is
    // cut to 127. The other three bytes must stay as they were.
    const std::pair<const char*, int> cases[] = {{"{ initialAlpha: -0.5 }", 0},
                                                 {"{ initialAlpha: 1.7 }", 255},
                                                 {"{ initialAlpha: 1, alpha: 0.5 }", 127}};
    for (const auto& [members, alpha] : cases)
        EXPECT_EQ(Changed<UIFadeWidget>(members, Quads(1))[0].colour,
                  std::uint32_t(alpha) << 24 | 0x102030)
            << members;
    UIFadeWidget& fade = *Show("{ UIFadeWidget: { initialAlpha: 1 } }").Find<UIFadeWidget>();
    fade.SetAlpha(-3);
    EXPECT_EQ(fade.Alpha(), 0);
}

TEST_F(MeshEffectsTest, WipesGoFromLeftToRight) {
    const std::string curves =
        "across: { keys: [{}, { time: 1, value: 1 }] }, alphaCurve: { keys: [{ value: "
        "1 }] }";
    const auto full = Changed<UIHorizontalFadeCurveWidget>(
        ("{ initialProgress: 1, " + curves + " }").c_str(), Quads(2));
    // Corner 0 is on the left edge and corner 5 on the right edge of the second square, at x 200.
    EXPECT_EQ(Alpha(full[0]), 0);
    EXPECT_EQ(Alpha(full[5]), 255);
    const auto begun =
        Changed<UIHorizontalFadeCurveWidget>(("{ progress: 0, " + curves + " }").c_str(), Quads(2));
    EXPECT_EQ(Alpha(begun[5]), 0);
    std::vector<Vertex> thin = Quads(1);
    // With all corners at one x the graphic has no width to measure progress across, and it must
    // still give a definite alpha.
    for (Vertex& corner : thin) corner.x = 7;
    EXPECT_EQ(Alpha(Changed<UIHorizontalFadeCurveWidget>(
                  ("{ progress: 1, " + curves + " }").c_str(), thin)[0]),
              0);
}

TEST_F(MeshEffectsTest, LettersAppearOneAfterAnother) {
    const auto drawn =
        Changed<TypeWriterEffect>("{ progression: 10.7, scaleEffectAmount: 10 }", Quads(12));
    // Progression counts in whole letters here, so 10.7 acts as 10. The numbers fit a fade over
    // five letters: letter 6 has 4/5 of 255, which is 204, and letter 9 has 1/5, which is 51.
    for (const auto [letter, alpha] : {std::pair(5, 255), {6, 204}, {9, 51}, {10, 0}})
        EXPECT_EQ(Alpha(drawn[std::size_t(letter * 4)]), alpha) << letter;
    // Letter 9 spans x 900 to 1000 and still lacks 4/5 of its fade, so its corners are pushed out
    // by 10 × 0.8 = 8.
    EXPECT_FLOAT_EQ(drawn[36].x, 892);  // the lower left corner is pushed out
    EXPECT_FLOAT_EQ(drawn[38].x, 1008);
    // A fade size of zero must not be divided by; the letter is simply there.
    EXPECT_EQ(Alpha(Changed<TypeWriterEffect>("{ progression: 1, fadeSize: 0 }", Quads(2))[0]),
              255);
}

TEST_F(MeshEffectsTest, LettersTakeTheirColoursInTurn) {
    const auto drawn =
        Changed<MultiColorText>(R"({ colours: ["FF0000FF", "00FF0080"] })", Quads(3));
    // Corners 0 to 3 take the first colour and 4 to 7 the second; with the third letter the list
    // begins again.
    EXPECT_EQ(drawn[0].colour, 0xFF0000FFu);
    EXPECT_EQ(drawn[7].colour, 0x8000FF00u);
    EXPECT_EQ(drawn[8].colour, 0xFF0000FFu);
}

TEST_F(MeshEffectsTest, ChangedGraphicsKeepTheirColour) {
    Node& node = Show(
        R"({ Image: { colour: "FF800000" }, UIFadeWidget: { alpha: 0.5 }, UVRectMeshEffect: { enabled: false, scale: "0.5 0.5" } })");
    DrawList list;
    list.Start(View({}, Projection::Orthographic(1000, 1000, -10, 10), {0, 0, 100, 100}));
    node.Find<Image>()->Draw(list);
    ASSERT_EQ(list.Vertices().size(), 4u);
    // The image's own alpha is 0, so multiplying by it first would lose the colour. With the new
    // alpha of 127, red 255 becomes 0x7F and green 128 becomes 0x40.
    EXPECT_EQ(list.Vertices()[0].colour, 0x7F00407Fu);  // premultiplied by the new alpha
    EXPECT_EQ(list.Vertices()[0].v, 251);  // UVRectMeshEffect applies even if it's disabled
}

TEST_F(MeshEffectsTest, ParticlesFollowTheNearestGroupAlone) {
    Node& top = Show(
        R"({ Group: { alpha: 0.5 }, children: { Inner: { Group: { alpha: 0.5 }, ParticlesFader: {},
        children: { Stars: { Particles: { tint: "FFFFFF80" } } } } } })");
    const Particles& stars = *top.FindBelow<Particles>();
    Frame();
    // The tint's 0.5 times Inner's 0.5; counting the outer group too would give 0.125.
    EXPECT_NEAR(stars.tint.a, 0.25f, 0.01f);
    top.FindNode("Inner")->Find<CanvasGroup>()->alpha = 1;
    Frame();
    // Worked out from the first tint again, not from the 0.25 that the previous frame wrote.
    EXPECT_NEAR(stars.tint.a, 0.5f, 0.01f);
    EXPECT_FALSE(stars.fadesWithGroups);
}
