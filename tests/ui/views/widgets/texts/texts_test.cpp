#include "engine/canvas/text.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/widgets/texts/FloatAwayText.h"
#include "ui/views/widgets/texts/LetterWidgets.h"
#include "ui/views/widgets/texts/SharedColors.h"

#include <cmath>

void RegisterTextWidgets();

namespace {
struct TextWidgetsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterTextWidgets();
        Palette::Set("shared", {1, 0, 0, 0.2f});
    }

    // Applies the widget to letters of 10 × 20 units with gaps of 2. Returns where each letter
    // begins and ends.
    template <class Widget> std::string Letters(Widget& widget, int count) {
        std::vector<Vertex> corners;
        for (int i = 0; i < count; ++i)
            for (const Vector2 corner : {Vector2{0, 0}, {10, 0}, {10, 20}, {0, 20}})
                corners.push_back({corner.x + float(12 * i), corner.y, 0, 0, 0, 0, 0});
        static_cast<IMeshModifier&>(widget).Modify(corners);
        std::string seen;
        for (std::size_t i = 0; i < corners.size(); i += 4)
            seen += Format("{0}–{1} ", std::round(corners[i].x * 10) / 10,
                           std::round(corners[i + 1].x * 10) / 10);
        return seen;
    }

    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
};
}  // namespace

TEST_F(TextWidgetsTest, ChosenLettersSwell) {
    auto& widget = *Show(R"(Text: { text: "<b>abcd</b>" }, UIScaleLettersByIndexWidget: { text: ".",
        amount: 10, reverseNeighbours: true, neighbourWeight: 0.5 })")
                        .Owner()
                        .Find<UIScaleLettersByIndexWidget>();
    EXPECT_EQ(widget.AmountOfLetters(), 4);
    for (const int index : {99, -2, 3}) widget.ScaleLetterAtIndex(index);
    EXPECT_EQ(widget.ScaledLetters(), (std::vector{3, 0}));
    widget.StopScalingLetterAtIndex(0);
    EXPECT_EQ(Letters(widget, 4), "0–10 12–22 24–34 36–46 ");
    widget.Multiplier = 1;
    EXPECT_EQ(Letters(widget, 4), "0–10 12–22 26.2–31.8 31.5–50.5 ");
}

// Letters that would overlap are moved apart until they touch. A gap is doubled instead, because
// the widget ignores the sign of the distance.
TEST_F(TextWidgetsTest, LettersSwellTowardsOneEnd) {
    Node& node = Show(R"(Text: { text: "abc" },
        UIScaleLettersFromLeftWidget: { text: ".", amount: 10 },
        UIScaleLettersFromRightWidget: { text: ".", amount: 10, initialMultiplier: 1 })")
                     .Owner();
    auto& left = *node.Find<UIScaleLettersFromLeftWidget>();
    auto& right = *node.Find<UIScaleLettersFromRightWidget>();
    EXPECT_EQ(Letters(left, 3), "0–10 12–22 24–34 ");
    left.Multiplier = 1;
    EXPECT_EQ(Letters(left, 3), "-13.9–5.1 5.1–21.8 21.8–36.2 ");
    EXPECT_EQ(Letters(right, 3), "-1.1–11.1 11.1–25.6 25.6–42.3 ");
    left.Multiplier = 0.1f;
    EXPECT_EQ(Letters(left, 3), "-0.7–10.2 10.2–20.9 23.8–34.2 ");
    right.Multiplier = 0;
    EXPECT_EQ(Letters(right, 3), "0–10 12–22 24–34 ");
}

TEST_F(TextWidgetsTest, LinesBend) {
    const auto modified = [](IMeshModifier&& modifier, Vector2 place) {
        std::vector<Vertex> corners{
            {0, 0, 0, 0, 0, 0, 0}, {100, 0, 0, 0, 0, 0, 0}, {place.x, place.y, 0, 0, 0, 0, 0}};
        modifier.Modify(corners);
        return Vector2{corners[2].x, corners[2].y};
    };
    UICurveWidget curve;
    curve.height = 10;
    EXPECT_EQ(modified(std::move(curve), {50, 0}), (Vector2{50, 10}));
    EXPECT_NEAR(modified(std::move(curve), {100, 0}).y, 0, 1e-4f);
    curve.width = 50;
    EXPECT_NEAR(modified(std::move(curve), {75, 0}).y, 0, 1e-4f);
    std::vector<Vertex> narrow{{5, 0, 0, 0, 0, 0, 0}, {5, 3, 0, 0, 0, 0, 0}};
    curve.width = 0;
    curve.Modify(narrow);
    EXPECT_EQ(narrow[1].y, 3);

    UIBendWidget bend;
    bend.bendAmount = 2;
    EXPECT_EQ(modified(std::move(bend), {50, 0}), (Vector2{50, 3}))
        << "a radius of 5 around a point 2 lower";
}

TEST_F(TextWidgetsTest, ColoursOfThePaletteKeepTheTextsOwnAlpha) {
    Node& node = Show(R"(Text: { colour: "#0000FF80", outlineColour: "#00FF0040" },
        TextWithSharedColor: { colour: "shared" }, OutlineWithSharedColor: { colour: "shared" }, ShadowWithSharedColor: {})")
                     .Owner();
    const Text& text = *node.Find<Text>();
    EXPECT_EQ(ToText(text.colour), "FF000080");
    EXPECT_EQ(ToText(text.Style().outlineColour), "FF000040");
    EXPECT_EQ(ToText(text.Style().shadowColour), "000000FF");
    Palette::Set("shared", {0, 1, 0, 1});
    EXPECT_EQ(ToText(text.colour), "FF000080");
    node.SetActive(false);
    node.SetActive(true);
    EXPECT_EQ(ToText(text.colour), "00FF0080");
}

TEST_F(TextWidgetsTest, ColoursApplyToTextsAndShadows) {
    Text& text =
        *Show(R"(Text: { colour: "#0000FF80", shadowColour: "#00FF0040" })").Owner().Find<Text>();
    Palette::Set("shared", {1, 0, 0, 0.2f});
    for (const bool named : {false, true}) {
        auto own = *JsonSerializer::Decode<GraphicsAndEffectColors>(named ? R"({"color": "shared"})"
                                                                          : "{}");
        own.graphics = {&text};
        own.effects = {&text};
        own.ApplyTextColor();
        EXPECT_EQ(ToText(text.colour), named ? "FF000080" : "0000FF80");
        EXPECT_EQ(ToText(text.Style().shadowColour), named ? "FF000040" : "00FF0040");
        if (named) own.color.ApplyColor(text, ColorObject::Alpha::OfPalette);
    }
    EXPECT_EQ(ToText(text.colour), "FF000033");
}

TEST_F(TextWidgetsTest, AMessageFloatsAwayAndTheNextOneTakesItsPlace) {
    Node& node = Show(R"(children: { Words: { FloatAwayText: { text: "Words", movement: "0 100",
            movementCurve: { keys: [{}, { time: 0.2, value: 1 }] },
            opacityCurve: { keys: [{}, { time: 0.1, value: 1 }, { time: 0.2 }] } },
        Text: { colour: "#FFFFFF80" } } })")
                     .Owner();
    Node& words = *node.FindNode("Words");
    FloatAwayText& message = *words.Find<FloatAwayText>();
    const Text& text = *words.Find<Text>();
    EXPECT_FALSE(words.Active());
    for (const char* const content : {"One", "Two"}) {
        message.ShowMessage(content);
        EXPECT_EQ(text.Get(), content);
        EXPECT_EQ(words.position.y, 0);
        EXPECT_EQ(text.colour.a, 0);
        Frame();
        Frame();
        EXPECT_NEAR(words.position.y, 50, 1);
        EXPECT_NEAR(text.colour.a, 0.5f, 0.01f);
    }
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_FALSE(words.Active());
}
