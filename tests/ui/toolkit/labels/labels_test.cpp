#include "../ToolkitScreen.h"
#include "engine/canvas/look.h"
#include "engine/canvas/text.h"
#include "engine/files/archive.h"
#include "engine/files/temporary_folder.h"
#include "engine/node/component_classes.h"
#include "engine/text/typesetter.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "ui/toolkit/labels/ByteReader.h"
#include "ui/toolkit/labels/LabelText.h"
#include "ui/toolkit/labels/UIBitmapFont.h"
#include "ui/toolkit/labels/UIDynamicFont.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/widgets/UISprite.h"

void RegisterToolkitLabelClasses();

namespace {
// Letters are half as wide as their line is high. The baseline is four fifths of that height below
// the top.
struct BoxFont : UIFont {
    std::optional<GlyphInfo> GetGlyphInfo(char32_t ch, float size, bool) const override {
        if (ch == U'X') return {};
        GlyphInfo info;
        info.advance = size / 2;
        if (ch == U' ') return info;
        info.width = info.max.x = size / 2;
        info.height = info.max.y = size * 0.8f;
        info.uvTopLeft = {0, 1};
        info.uvTopRight = {1, 1};
        info.uvBottomRight = {1, 0};
        return info;
    }
    const UIMaterial* Material() const override { return nullptr; }
    float GetAscentFromFontSize(float size) const override { return size * 0.8f; }
    float GetLineHeightFromFontSize(float size) const override { return size; }
    bool IsValid() const override { return true; }
};

struct Labels : ToolkitScreen {
    Labels() {
        RegisterOnce({RegisterToolkitLabelClasses, [] { RegisterComponent<BoxFont>("BoxFont"); }});
        files["Boxes"] = "{ world: true, BoxFont: {} }";
        templates.FindData<Look>("look");
    }

    UILabel& Label(const std::string& size, const std::string& members,
                   const std::string& font = "Boxes") {
        return Make<UILabel>("UIElement: { size: \"" + size + "\" }, UILabel: { font: \"" + font +
                             "\", " + members + " }");
    }

    std::vector<Colour> Colours(const UIWidget& widget) {
        std::vector<Colour> all;
        for (const auto& corner : MeshOf(widget).Corners()) all.push_back(corner.colour);
        return all;
    }

    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
    BoxFont& boxes = tree.CurrentScene().AddChild("font").Add<BoxFont>();
};
}  // namespace

TEST_F(Labels, FontsMeasureLineByLine) {
    const struct {
        std::u32string text;
        Vector2 size;
    } cases[] = {{U"", {}},          {U"ab", {10, 10}},   {U"  ", {0, 10}},
                 {U"a b", {15, 10}}, {U"ab\n", {10, 20}}, {U"aXb\nc", {10, 20}}};
    for (const auto& c : cases) {
        EXPECT_EQ(boxes.Print(c.text, 10, {}, nullptr), c.size);
        MeshData mesh;
        EXPECT_EQ(boxes.Print(c.text, 10, {}, &mesh), c.size);
    }
    boxes.lineSpacingModifier = 0.5f;
    EXPECT_EQ(boxes.Print(U"a\nb", 10, {}, nullptr).y, 25);
}

TEST_F(Labels, FontsFitATextIntoItsArea) {
    const auto fit = [this](const std::u32string& text, Vector2 area, float most, bool wraps) {
        return boxes.FitText(text, {.rect = area}, most, wraps);
    };
    EXPECT_EQ(fit(U"abcd", {100, 50}, 20, false).size, 20);
    EXPECT_EQ(fit(U"abcd", {20, 50}, 20, false).size, 10);
    EXPECT_EQ(fit(U"aa bb", {20, 40}, 20, true).text, U"aa\nbb");
    const auto squeezed = fit(std::u32string(100, U'a'), {100, 100}, 100, true);
    const Vector2 used = boxes.Print(squeezed.text, squeezed.size, {}, nullptr);
    EXPECT_LE(std::max(used.x, used.y), 101);
    EXPECT_GT(squeezed.size, 12);
    EXPECT_GT(fit(U"a", {0, 0}, 0, true).size, -1);
}

TEST_F(Labels, LettersStandWhereTheirPivotSays) {
    const struct {
        const char *pivot, *places;
    } cases[] = {{"topLeft", "0 -8, 0 0, 5 0, 5 -8"},
                 {"center", "45 -28, 45 -20, 50 -20, 50 -28"},
                 {"bottomRight", "90 -48, 90 -40, 95 -40, 95 -48"}};
    for (const auto& c : cases) {
        const UILabel& label =
            Label("100 50", Format("text: \"ab\", textHeight: 10, pivot: \"{0}\"", c.pivot));
        EXPECT_EQ(Places(label), c.places) << c.pivot;
    }
}

TEST_F(Labels, AreAsHighAsTheirLinesAndKeepTheirUpperEdge) {
    UILabel& label =
        Label("20 10", R"(text: "aa bb cc", textHeight: 10, multiLine: true, fitText: false)");
    EXPECT_EQ(label.Size(), Vector2(20, 30));
    EXPECT_EQ(label.Element()->GetRectInLocalPos().TopLeft(), Vector2(-10, 5));
    EXPECT_EQ(Places(label, 0, 1), "5 -8");  // in the middle of its line
    UILabel& own = Label("1 1", R"(text: "abc", textHeight: 10, autoSize: true, maxSize: "12 0")");
    EXPECT_EQ(own.Size(), Vector2(12, 10));
    own.SetText("a");
    EXPECT_EQ(own.Size(), Vector2(5, 10));
}

TEST_F(Labels, TypedLettersAppearAndSwell) {
    // Two of the four letters fade in at the same time. At half of the progress, the last letter
    // that is fully visible has the index (−2/4 + (1 + 2/4) · 0.5) · 4 − 1 = 0.
    UILabel& label = Label(
        "100 10",
        R"(text: "abcd", textHeight: 10, pivot: "topLeft", typingLookahead: 2, typingProgress: 0.5)");
    label.SetTypingProgress(0.5f);
    Frame();  // an eighth of a second, in which typing continues
    EXPECT_EQ(label.TypingProgress(), 0.5f + 0.125f * 30 / 4);
    label.SetTypingProgress(0.5f);
    label.TryUpdateGeometry();
    const auto& corners = MeshOf(label).Corners();
    ASSERT_EQ(corners.size(), 12u);
    EXPECT_EQ(corners[0].colour.a, 1);
    EXPECT_NEAR(corners[4].colour.a, 2 / 3.0f, 1e-5);
    EXPECT_NEAR(corners[6].position.x - corners[4].position.x, 5 * (1 + 1 / 3.0f), 1e-5);
    label.SetTypingProgress(0);
    label.TryUpdateGeometry();
    EXPECT_TRUE(corners.empty());
    // A negative lookahead never leads to a division by 0.
    label.SetTypingLookahead(-5);
    EXPECT_EQ(label.TypingLookahead(), -1);
    label.SetTypingProgress(0.5f);
    label.TryUpdateGeometry();
    EXPECT_EQ(corners.size(), 8u);
}

TEST_F(Labels, EffectsAreCopiesBelowTheLetters) {
    const struct {
        const char* effect;
        std::size_t copies;
    } cases[] = {{"none", 0}, {"shadow", 1}, {"outline", 8}, {"shadowAndOutline", 9}};
    for (const auto& c : cases) {
        const std::string members = Format(
            R"(text: "a", textHeight: 100, pivot: "topLeft", effectStyle: "{0}", effectColor: "#FF000080", strokeColor: "#00FF00", effectSize: "3 4")",
            c.effect);
        UILabel& label = Label("500 100", members);
        EXPECT_EQ(MeshOf(label).Corners().size(), 4 * (c.copies + 1));
        EXPECT_EQ(Places(label, 4 * c.copies, 1), "0 -80");
        if (c.copies % 8 == 1) EXPECT_EQ(Places(label, 0, 1), "3 -84");
        // A colour that is set later looks the same as if the label had been built with it.
        label.SetColor({1, 1, 1, 0.5f});
        Frame();
        const auto faded = Colours(label);
        label.MarkAsChanged();
        Frame();
        EXPECT_EQ(faded, Colours(label)) << c.effect;
        if (c.copies % 8 == 1) EXPECT_NEAR(faded[0].a, 0.5f * 0.502f * 0.502f, 1e-3);
    }
}

TEST_F(Labels, OutlinesCanBeRound) {
    const UIMesh& mesh = MeshOf(Label(
        "500 100",
        R"(text: "a", textHeight: 100, effectStyle: "outline", strokeSize: "5 5", roundStroke: true)"));
    ASSERT_EQ(mesh.Corners().size(), 4 * 17u);
    for (std::size_t i = 0; i < 64; i += 4)
        EXPECT_NEAR(Length(mesh.Corners()[i].position - mesh.Corners()[64].position), 5, 1e-4);
}

TEST_F(Labels, AreCutOffLikeSprites) {
    const auto& label =
        Make<UILabel>(R"(UIElement: { size: "40 10" }, UIFillModifier: { fillAmount: 0.375 },
        UILabel: { font: "Boxes", text: "abcd", textHeight: 10, pivot: "topLeft" })");
    EXPECT_EQ(Places(label, 0), "0 -8, 0 0, 5 0, 5 -8");
    EXPECT_EQ(Places(label, 4), "5 -8, 5 0, 7.5 0, 7.5 -8");
    EXPECT_EQ(MeshOf(label).Corners()[6].uv, Vector2(0.5f, 1));
    EXPECT_EQ(MeshOf(label).Corners()[8].colour.a, 0);
}

TEST_F(Labels, PicturesKeepTheirColoursAmongLetters) {
    files["Pictures"] =
        R"({ world: true, BoxFont: { embeddedSprites: [{ spriteName: "icons/coin", encoding: ":coin:" }] } })";
    UILabel& label = Label(
        "500 100",
        R"(text: "a:coin:", textHeight: 100, effectStyle: "shadow", applyEffectsToEmbeddedSprites: false)",
        "Pictures");
    const UIMesh& mesh = MeshOf(label);
    ASSERT_EQ(mesh.Triangles().size(), 2u);
    EXPECT_EQ(mesh.Triangles()[0].size(), 12u);
    EXPECT_EQ(mesh.Triangles()[1].size(), 6u);  // the picture is drawn once, on top
    label.SetColor({1, 0, 0, 0.5f});
    Frame();
    EXPECT_EQ(mesh.Corners()[mesh.Triangles()[1][0]].colour, Colour());
    EXPECT_TRUE(label.GetMaterials(1));
    EXPECT_FALSE(label.GetMaterials(2));
}

TEST_F(Labels, FontDrawsLettersOfAllScripts) {
    auto& label = Make<UILabel>(
        R"(UIElement: { size: "900 50" }, UILabel: { font: "toolkit/Font", text: "นี่ Τα [FF0000] <b>", textHeight: 40 })");
    const auto count = MeshOf(label).Corners().size() / 4;
    EXPECT_EQ(count, 19u);  // markup is shown as it is
    const UIFont& font = *label.Font();
    EXPECT_NEAR(font.GetWidth(U'a', 40), 2 * font.GetWidth(U'a', 20), 1e-4);
    // A mark above a letter has no width.
    EXPECT_EQ(font.GetWidth(U'\x0E35', 40), 0);
    // Invalid bytes are also shown as letters.
    label.SetText("\xFF\xC3(");
    Frame();
    EXPECT_EQ(MeshOf(label).Corners().size(), 12u);
}

TEST_F(Labels, EndlessTextsAreDrawnAsFarAsTheyFit) {
    for (const std::string& piece :
         {std::string("a"), std::string(" "), std::string("\n"), std::string("ab ")})
        for (const char* const more :
             {"multiLine: true", "multiLine: true, fitText: false", "multiLine: false"}) {
            UILabel& label = Label("500 300", Format("textHeight: 40, {0}", more));
            std::string text;
            while (text.size() < 100000) text += piece;
            label.SetText(text);
            Frame();
            EXPECT_LE(MeshOf(label).Corners().size(), 4 * 8192u) << more;
            for (const auto& corner : MeshOf(label).Corners())
                ASSERT_TRUE(std::isfinite(corner.position.x));
        }
}

TEST_F(Labels, StylesApplyAndWrappersPassOnTheText) {
    files["Style"] =
        R"({ world: true, UIFontStyle: { effect: "outline", startColor: "#FF0000", sizing: "localSpace", fontSize: 2 } })";
    UILabel& label = Label("100 20", R"(text: "a", textHeight: 10, fontStyle: "Style")");
    EXPECT_EQ(label.Color(), Colour(1, 0, 0, 1));
    EXPECT_EQ(label.Owner().scale.x, 2);
    EXPECT_EQ(MeshOf(label).Corners().size(), 36u);

    Node& top = Show(R"({ children: {
        Words: { Text: {}, UILabelWrapper: { text: "Words" } },
        Own: { world: true, UIElement: { size: "10 10" }, UILabel: { font: "Boxes" }, LabelText: { label: "Own" } } } })");
    top.FindNode("Words")->Find<UILabel>()->SetText("Hello");
    top.FindNode("Own")->Find<LabelText>()->SetText("Hello");
    Frame();
    EXPECT_EQ(top.FindNode("Words")->Find<Text>()->Get(), "Hello");
    EXPECT_EQ(top.FindNode("Own")->Find<UILabel>()->Text(), "Hello");
}

TEST_F(Labels, TemplatesInArchivesUseTheShippedPictures) {
    const TemporaryFolder folder;
    const std::string file = folder / "Card.assetbundle";
    (void)FileSystem::WriteAllBytes(
        file, PackArchive({{"Card.json", R"({ world: true, UIElement: { size: "96 96" },
        UISprite: { atlas: "toolkit/Atlas", spriteName: "icons/coin" },
        children: { Text: { like: "toolkit/Body", text: "A card" } } })"}}));
    auto archive = *Archive::Open(file);
    Node& card = *templates.Copy("Card.assetbundle/Card", tree.CurrentScene());
    archive = nullptr;
    Frame();
    EXPECT_EQ(card.Find<UISprite>()->Atlas(),
              templates.FindOriginal("toolkit/Atlas")->Find<UIAtlas>());
    EXPECT_EQ(MeshOf(*card.Find<UISprite>()).Corners().size(), 4u);
    EXPECT_FALSE(MeshOf(*card.FindBelow<UILabel>()).Corners().empty());
}

TEST_F(Labels, BitmapFontsHaveTheirLettersOnAPicture) {
    auto& digits = *Templates::Current().FindOriginal("Gallery/BitmapFont")->Find<UIBitmapFont>();
    const auto one = digits.GetGlyphInfo(U'1', 24, false);
    ASSERT_TRUE(one);
    EXPECT_EQ(one->advance, 17);
    EXPECT_EQ(one->min, Vector2(0, -3));
    EXPECT_EQ(one->max, Vector2(20, 21));  // the top of the line is 21 above the baseline
    EXPECT_NEAR(one->uvTopLeft.x * 512, 40, 1e-3);
    EXPECT_NEAR((1 - one->uvTopLeft.y) * 128, 70, 1e-3);
    EXPECT_FALSE(digits.GetGlyphInfo(U'a', 24, false));

    Node& scene = tree.CurrentScene();
    UIBitmapFont &a = scene.AddChild("a").Add<UIBitmapFont>(),
                 &b = scene.AddChild("b").Add<UIBitmapFont>();
    a.SetReplacement(&b);
    b.SetReplacement(&digits);
    EXPECT_EQ(a.Size(), 48);
    EXPECT_EQ(a.SpriteName(), "digits");
    a.SetItalicFactor(1);
    EXPECT_EQ(a.ItalicFactor(), 0.1f);
    a.SetReplacement(nullptr);
    b.SetReplacement(nullptr);
    a.SetReplacement(&b);
    b.SetReplacement(&a);
    EXPECT_FALSE(a.Replacement());

    a.SetAtlas(digits.Atlas());
    a.SetSpriteName("digits");
    EXPECT_EQ(a.UvRect(), digits.UvRect());
    a.SetSpriteName("plain");
    EXPECT_TRUE(a.Sprite());
    EXPECT_EQ(a.UvRect().width * 512, 200);
    a.SetSpriteName("digits");
    a.SetAtlas(nullptr);
    EXPECT_EQ(a.UvRect(), digits.UvRect())
        << "it keeps its last sprite, even if that was never shown";
}

TEST(BMFont, TrimsAndTakesOverOlderTables) {
    BMGlyph glyph{.x = 10, .width = 20, .height = 5};
    glyph.Trim(12, 0, 100, 100);
    EXPECT_EQ(glyph.x, 12);
    EXPECT_EQ(glyph.width, 18);
    EXPECT_EQ(glyph.offsetX, 2);
    glyph.SetKerning(65, 3);
    EXPECT_EQ(glyph.GetKerning(65) + glyph.GetKerning(66), 3);
    EXPECT_EQ(BMFont::GetArraySize(300), 65536);
    const auto table =
        JsonSerializer::Decode<BMFont>(R"({"glyphs": [{}, {"width": 4, "advance": 5}]})");
    BMFont font = *table;
    EXPECT_TRUE(font.IsValid());
    EXPECT_EQ(font.GetGlyph(1)->index, 1);
    EXPECT_FALSE(font.GetGlyph(0));
    EXPECT_TRUE(font.GetGlyph(7, true));
    EXPECT_EQ(font.GlyphCount(), 2);
    // If there are both formats, the current one wins.
    BMFont both =
        *JsonSerializer::Decode<BMFont>(R"({"glyphs": [{"width": 4}], "saved": [{"index": 65}]})");
    EXPECT_TRUE(both.GetGlyph(65));
}

TEST(ByteReader, ReadsLinesAndPairs) {
    ByteReader lines("one\r\n\n two");
    EXPECT_EQ(lines.ReadLine(), "one");
    EXPECT_EQ(lines.ReadLine(), " two");
    EXPECT_FALSE(lines.ReadLine());
    EXPECT_EQ(ByteReader("a = 1\nb=\nc=2=3").ReadDictionary(),
              (std::map<std::string, std::string>{{"a", "1"}, {"c", "2=3"}}));
}
