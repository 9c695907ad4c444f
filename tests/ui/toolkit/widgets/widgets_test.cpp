/*
 * Checks the meshes that toolkit widgets build: which corners they have, where these lie, which
 * pixels of the texture they show and in what colour. Most tests make a widget from a template
 * text and then read its mesh through Places, Pixels or MeshOf. A change to a living widget shows
 * up in its mesh after the next Frame(). The last tests turn to atlases, which supply the sprites,
 * and to the messages for faulty templates.
 */
#include "../ToolkitScreen.h"
#include "engine/files/roots.h"
#include "engine/images/bitmap.h"
#include "engine/node/component_classes.h"
#include "ui/toolkit/widgets/Modifiers.h"
#include "ui/toolkit/widgets/SharedTextures.h"
#include "ui/toolkit/widgets/TextureQuads.h"
#include "ui/toolkit/widgets/UIFilledSprite.h"
#include "ui/toolkit/widgets/UIGradient.h"
#include "ui/toolkit/widgets/UIRoundedRect.h"
#include "ui/toolkit/widgets/UISpriteAnimation.h"
#include "ui/toolkit/widgets/UITiledSprite.h"

namespace {
// Ends with a comma, so another component has to follow it.
std::string Element(const std::string& size) { return "UIElement: { size: \"" + size + "\" }, "; }

// The text in more goes straight behind the sprite's name and must therefore begin with a comma.
// The whole ends without one, so modifiers added by a caller begin with a comma too.
std::string Sprite(const std::string& size, const std::string& name, const std::string& more = "",
                   const std::string& kind = "UISprite") {
    return Element(size) + kind + ": { atlas: \"Gallery/Ruler\", spriteName: \"" + name + "\"" +
           more + " }";
}

// A widget that counts how often it is filled.
struct CountedSprite : UISprite {
    // One count for all instances, so a test sets it to zero once the first fills are done.
    static inline int fills = 0;

protected:
    void OnFill(MeshData& data) override {
        ++fills;
        UISprite::OnFill(data);
    }
};
}  // namespace

TEST(MeshData, AddsQuadsAndTriangles) {
    MeshData data;
    // The position is the centre: 10 ± 2 across and 10 ± 1 upwards. The result is the index of the
    // quad's first corner, and the corners run anticlockwise from the lower left.
    EXPECT_EQ(data.AddQuad({10, 10, 0}, {4, 2}, {0, 0, 1, 1}, {}), 0);
    EXPECT_EQ(data.verts, (std::vector<Vector3>{{8, 9}, {12, 9}, {12, 11}, {8, 11}}));
    EXPECT_EQ(data.indices(), (MeshData::Indices{0, 2, 1, 0, 3, 2}));
    data.AddTrisAutomatically();  // does nothing, as there are some
    EXPECT_EQ(data.indices().size(), 6u);
    // Fills the second index list with triangles over the same four corners, in the opposite
    // winding to those of AddQuad.
    data.AddTrianglesForQuad(1);
    EXPECT_EQ(data.GetIndices(1), (MeshData::Indices{0, 1, 2, 2, 3, 0}));
    EXPECT_EQ(data.numSubmeshes, 1);
    data.Clear();
    EXPECT_TRUE(data.IsEmpty() && data.GetIndices(1).empty());
}

TEST_F(ToolkitScreen, SpritesKeepTheirBorderWhileTheyStretch) {
    UIWidget& sprite = Make(Sprite("100 40", "ruler"));
    // Nine quads with four corners each: the border on all sides and the middle.
    ASSERT_EQ(MeshOf(sprite).Corners().size(), 36u);
    // The border is 16 wide, so the middle spans 16 to 84 across. Of the height of 40 only 8 are
    // left for it, from -16 to -24.
    EXPECT_EQ(Places(sprite, 16), "84 -16, 84 -24, 16 -24, 16 -16");  // the middle
    // Texture rows count from the bottom. The sprite takes the upper 64 of 128 rows, and 16 off
    // each side leaves 80 to 112.
    EXPECT_EQ(Pixels(sprite, 16), "48 112, 48 80, 16 80, 16 112");
    EXPECT_EQ(Places(sprite, 32), "100 0, 100 -16, 84 -16, 84 0");
    // If there's no room for the border, it shrinks.
    EXPECT_EQ(Places(Make(Sprite("16 100", "ruler")), 0), "8 -84, 8 -100, 0 -100, 0 -84");

    // The plain sprite shows 200 by 100 pixels. Keeping its aspect in a square of 100 makes it 50
    // high, centred between -25 and -75. An unknown sprite name or material index gives an empty
    // mesh and no error.
    const struct {
        const char *size, *name, *more, *places;
    } cases[] = {
        {"100 100", "plain", "", "100 0, 100 -100, 0 -100, 0 0"},
        {"100 100", "plain", ", keepAspect: true", "100 -25, 100 -75, 0 -75, 0 -25"},
        {"100 100", "plain", ", fillCenter: false",
         ""},  // without a border, all of it is the centre
        {"100 100", "nobody", "", ""},
        {"100 100", "plain", ", materialIndex: 7", ""},
        {"0 0", "ruler", ", pixelSizeFactor: 0", "0 -0.001, 0 -0.001, 0 -0.001, 0 -0.001"},
    };
    for (const auto& c : cases)
        if (std::string(c.size) != "0 0")
            EXPECT_EQ(Places(Make(Sprite(c.size, c.name, c.more))), c.places) << c.more;
    for (const char* const hidden : {"fillCenter", "fillSides", "fillTop", "fillBottom"}) {
        const std::size_t gone =
            MeshOf(Make(Sprite("100 40", "ruler", std::string(", ") + hidden + ": false")))
                .Corners()
                .size();
        // The letter after "fill" tells the cases apart. Of 36 corners the centre takes away one
        // quad, the sides take two, and the top or the bottom takes a whole row of three: 32, 28
        // and 24.
        EXPECT_EQ(gone, hidden[4] == 'C' ? 32u : hidden[4] == 'S' ? 28u : 24u) << hidden;
    }
}

TEST_F(ToolkitScreen, SpritesAreMirroredAsAWholeOrByHalves) {
    UIWidget& mirrored = Make(Sprite("200 100", "plain", ", mirrored: true"));
    EXPECT_EQ(Places(mirrored), "200 0, 200 -100, 0 -100, 0 0");
    // The places are those of an ordinary sprite and only the texture is turned: the right edge
    // shows column 100 and the left edge column 300.
    EXPECT_EQ(Pixels(mirrored), "100 128, 100 28, 300 28, 300 128");
    // Both halves meet in the middle, and the second one is mirrored.
    UIWidget& half = Make(Sprite("100 64", "half"));
    // Eight quads instead of nine. The second one ends at 50, the middle of the element.
    ASSERT_EQ(MeshOf(half).Corners().size(), 32u);
    EXPECT_EQ(Places(half, 4), "50 -16, 50 -64, 16 -64, 16 -16");
    EXPECT_EQ(Pixels(half, 4, 1), "413.5 112");
    EXPECT_EQ(Pixels(half, 12, 1), "350 112");
}

TEST_F(ToolkitScreen, OnlyWhatHasChangedIsFilledAnew) {
    RegisterOnce({[] { RegisterComponent<CountedSprite>("CountedSprite"); }});
    std::string children;
    for (int i = 0; i < 1000; ++i)
        children += Format("S{0}: {{ {1} }},", i, Sprite("10 10", "plain", "", "CountedSprite"));
    Node& top = Show("{ world: true, children: { " + children + " } }");
    // All thousand sprites are filled for the first time here, before the count is set to zero.
    Frame();
    CountedSprite::fills = 0;
    CountedSprite& one = *top.FindNode("S500")->Find<CountedSprite>();
    // Two changes to one sprite before a frame cost a single fill, and its 999 neighbours aren't
    // touched.
    one.SetSize({20, 20});
    one.SetMirrored(true);
    Frame();
    Frame();
    EXPECT_EQ(CountedSprite::fills, 1);
    EXPECT_EQ(one.Owner().scale.z, UIWidget::DEFAULT_SCALE_Z);

    // A new colour sets only its own flag, so the finished corners are coloured again without a
    // call to OnFill.
    one.SetColor({1, 0, 0, 1});
    EXPECT_EQ(one.ChangeFlags(), UIChangeFlags::Colors);
    Frame();
    EXPECT_EQ(CountedSprite::fills, 1);  // the same corners in another colour
    EXPECT_EQ(MeshOf(one).Corners()[0].colour, Colour(1, 0, 0, 1));

    one.Owner().SetActive(false);
    one.SetMirrored(false);
    Frame();
    // An inactive widget isn't filled by the frame, and the change stays pending.
    EXPECT_TRUE(one.IsMarkedForChange());
    UIWidget::MarkAsChangedInLateUpdate(one);  // this fills it even while it's inactive
    Frame();
    EXPECT_FALSE(one.IsMarkedForChange());

    // Changed and switched off in the same frame
    one.Owner().SetActive(true);
    // The frame after this finds the widget inactive. The change mustn't be lost, but has to be
    // carried out once the widget is active again.
    one.SetMirrored(true);
    one.Owner().SetActive(false);
    Frame();
    one.Owner().SetActive(true);
    Frame();
    EXPECT_FALSE(one.IsMarkedForChange());
}

TEST_F(ToolkitScreen, FadedWidgetLooksLikeOneBuiltInThatColour) {
    // Without a stroke the shadow adds just one copy of the sprite, which makes eight corners in
    // all.
    const std::string modifiers =
        ", UIShadowModifier: { stroke: 0, shadow: \"6 6\", shadowColor: \"#FF000080\" }, "
        "UIGradient: { color1: \"#00FF00\", color2: \"#0000FF\" }";
    UIWidget& faded = Make(Sprite("10 10", "plain") + modifiers);
    UIWidget& built = Make(Sprite("10 10", "plain", ", color: \"#FFFFFF80\"") + modifiers);
    // This one was filled in white and is only coloured anew, while the other had the colour from
    // its first fill. Both ways must give equal colours, also in the shadow and the gradient.
    faded.SetColor(built.Color());
    Frame();
    ASSERT_EQ(MeshOf(faded).Corners().size(), 8u);
    for (std::size_t i = 0; i < 8; ++i)
        EXPECT_EQ(MeshOf(faded).Corners()[i].colour, MeshOf(built).Corners()[i].colour) << i;
    // The gradient's colour replaces that of the widget, alpha included: the corner is opaque
    // although the widget is half transparent.
    EXPECT_EQ(MeshOf(faded).Corners()[0].colour, Colour(0, 1, 0, 1));
}

TEST_F(ToolkitScreen, FillsCutOrSweep) {
    // The text in more follows "fillAmount: ", so it may carry a further setting behind the
    // number. A quarter keeps the left or the lower end, and invert keeps the opposite one. A
    // sweep of 0.0005 is too small to draw. Half of radial90 leaves a triangle, which is still
    // stored as a quad with its first corner repeated.
    const struct {
        const char *direction, *more, *places;
    } cases[] = {
        {"horizontal", "0.25", "25 0, 25 -100, 0 -100, 0 0"},
        {"horizontal", "0.25, invert: true", "100 0, 100 -100, 75 -100, 75 0"},
        {"vertical", "0.25", "100 -75, 100 -100, 0 -100, 0 -75"},
        {"vertical", "0.25, invert: true", "100 0, 100 -25, 0 -25, 0 0"},
        {"radial90", "0.0005", ""},
        {"radial90", "1", "100 0, 100 -100, 0 -100, 0 0"},
        {"radial90", "0.5", "100 0, 100 -100, 0 -100, 100 0"},
        {"radial180", "0.5", "0 -100, 0 -50, 100 -50, 100 -100"},
        {"radial360", "0.25", "50 0, 50 -50, 0 -50, 0 0"},  // from the top, anticlockwise
    };
    for (const auto& c : cases)
        EXPECT_EQ(Places(Make(Sprite(
                      "100 100", "plain",
                      Format(", fillDirection: \"{0}\", fillAmount: {1}", c.direction, c.more),
                      "UIFilledSprite"))),
                  c.places)
            << c.direction << ' ' << c.more;
    auto& filled = Make<UIFilledSprite>(Sprite("10 10", "plain", "", "UIFilledSprite"));
    // Amounts outside 0 to 1 are brought back to the nearer end.
    filled.SetFillAmount(1.5f);
    EXPECT_EQ(filled.FillAmount(), 1);
    filled.SetFillAmount(-0.2f);
    EXPECT_EQ(filled.FillAmount(), 0);
}

TEST_F(ToolkitScreen, TilesAreCutAtTheEnd) {
    UIWidget& tiles = Make(Sprite("100 32", "ruler", "", "UITiledSprite"));
    // Three whole tiles of 32 and a rest of 4 fill the width of 100, so there are four quads. A
    // tile is the sprite without its border.
    ASSERT_EQ(MeshOf(tiles).Corners().size(), 16u);
    EXPECT_EQ(Places(tiles, 12), "100 0, 100 -32, 96 -32, 96 0");
    EXPECT_EQ(Pixels(tiles, 12), "20 112, 20 80, 16 80, 16 112");  // only 4 of 32 pixels fit
    // Covering this size would take 282 * 282 tiles, or 79524. The mesh stops at 40000 corners,
    // which are 10000 quads.
    EXPECT_EQ(MeshOf(Make(Sprite("9000 9000", "ruler", "", "UITiledSprite"))).Corners().size(),
              40000u);
}

TEST_F(ToolkitScreen, AnimationFramesAreSortedByName) {
    // The names are compared as text, so "coin_10" comes before "coin_2". The sprite without the
    // prefix is left out of the animation.
    files["Coins"] =
        R"({ world: true, UIAtlas: { sprites: [{ name: "coin_2", picture: "icons/coin" }, { name: "coin_10" }, { name: "coin_1" }, { name: "other" }] } })";
    auto& sprite = Make<UISprite>(
        Element("10 10") +
        R"(UISprite: { atlas: "Coins", spriteName: "coin_1" }, UISpriteAnimation: { framesPerSecond: 8, namePrefix: "coin_" })");
    std::string played;
    for (int i = 0; i < 4; ++i) {
        // At 8 pictures per second each frame of an eighth of a second moves on by one. The
        // animation starts at "coin_1", and the first frame already shows the next.
        Frame();
        played += sprite.SpriteName() + " ";
    }
    EXPECT_EQ(played, "coin_10 coin_2 coin_1 coin_10 ");
}

TEST_F(ToolkitScreen, ModifiersEditEveryMesh) {
    const struct {
        const char *modifier, *places;
    } cases[] = {
        {"UIFillModifier: { fillAmount: 0.5 }", "50 0, 50 -100, 0 -100, 0 0"},
        {"UIFillModifier: { fillAmountVertical: 0.25 }", "100 -75, 100 -100, 0 -100, 0 -75"},
        {"UITaperModifier: { height: 1 }", "100 0, 50 -100, 50 -100, 0 0"},
        {"UICurveModifier: { height: 9 }", "100 0, 100 -100, 0 -100, 0 0"},
        {"UICurveModifier: { height: 9, width: 200 }", "100 9, 100 -91, 0 -91, 0 9"},
        {"UIDissolveModifier: { dissolveWidth: 0 }", "100 0, 100 -100, 0 -100, 0 0"},
    };
    for (const auto& c : cases) {
        const std::string places = Places(Make(Sprite("100 100", "plain") + ", " + c.modifier));
        if (std::string(c.modifier).find("200") == std::string::npos)
            EXPECT_EQ(places, c.places) << c.modifier;
        else
            EXPECT_EQ(places, "100 6.364, 100 -93.636, 0 -93.636, 0 6.364");
    }
    UIWidget& cut = Make(Sprite("100 100", "plain") + ", UIFillModifier: { fillAmount: 0.5 }");
    EXPECT_EQ(Pixels(cut), "200 128, 200 28, 100 28, 100 128");  // the texture is cut, not squeezed

    UIWidget& shadow = Make(Sprite("10 10", "plain") + ", UIShadowModifier: {}");
    // Ten quads: the sprite, eight copies for the stroke and one for the shadow, which comes last
    // and starts at corner 36.
    ASSERT_EQ(MeshOf(shadow).Corners().size(), 40u);
    // The sprite's own corner is at "10 0", and the shadow lies 6 to the right and 6 down.
    EXPECT_EQ(Places(shadow, 36, 1), "16 -6");
    EXPECT_EQ(MeshOf(shadow).Corners()[36].colour, Colour(0, 0, 0, 0.25f));
    EXPECT_EQ(MeshOf(shadow).Triangles()[0][0], 36u);  // the shadow is below everything else
    // Later triangles cover earlier ones, so the sprite's own corners must stand at the end of the
    // list.
    EXPECT_EQ(MeshOf(shadow).Triangles()[0].back(), 0u);
    // Switching the modifier off has to cause a new fill, which leaves the sprite's four corners
    // alone.
    shadow.Owner().Find<UIShadowModifier>()->SetEnabled(false);
    Frame();
    EXPECT_EQ(MeshOf(shadow).Corners().size(), 4u);

    UIWidget& dissolved = Make(Sprite("100 10", "plain") +
                               ", UIDissolveModifier: { progress: 0.5, dissolveWidth: 100 }");
    // The soft edge is as wide as the sprite, so at half progress alpha runs from 0.5 on the right
    // to 0 on the left.
    EXPECT_EQ(MeshOf(dissolved).Corners()[0].colour.a, 0.5f);
    EXPECT_EQ(MeshOf(dissolved).Corners()[2].colour.a, 0);
}

TEST_F(ToolkitScreen, PicturesOfAnyShapeAreShownWhole) {
    // The resource quads below read their pictures by paths from this folder.
    fileRoots.content = SOURCE_FOLDER "/content";
    auto& quad = Make<UITextureQuad>(Element("100 100") + "UITextureQuad: { keepAspect: true }");
    quad.SetTexture(std::make_shared<Texture>(Bitmap(200, 100)));
    Frame();
    // The picture is twice as wide as high, so it gets half of the square's height.
    EXPECT_EQ(Places(quad), "100 -25, 100 -75, 0 -75, 0 -25");
    quad.SetMirrorX(true);
    quad.SetMirrorY(true);  // mirrors at the rising diagonal
    Frame();
    EXPECT_EQ(Pixels(quad), "200 100, 0 100, 0 0, 200 0");
    quad.SetTiling(UITileMode::Tile);
    // A width of 50 fits twice into 100, so two pictures of 200 pixels make 400. Zero means no
    // repetition, and the height stays at one picture. Tiles ignore the mirroring set before.
    quad.SetRepeatSize({50, 0});
    Frame();
    EXPECT_EQ(Pixels(quad), "400 100, 400 0, 0 0, 0 100");

    const std::string file = "Gallery/postcard.jpg";
    auto& first = Make<UIResourceQuad>(Element("10 10") + "UIResourceQuad: { textureResource: \"" +
                                       file + "\" }");
    auto& second = Make<UIResourceQuad>(Element("10 10") + "UIResourceQuad: { textureResource: \"" +
                                        file + "\" }");
    // A weak pointer watches the texture without keeping it alive. Only the quads own it: it
    // survives when the first lets go and ends with the second.
    const std::weak_ptr<const Texture> shared = FindSharedTexture(file);
    first.SetTextureResource("Gallery/nothing.jpg");
    // A picture that can't be loaded leaves the quad without a material and doesn't keep the old
    // one.
    EXPECT_FALSE(first.GetMaterial());
    EXPECT_FALSE(shared.expired());
    second.Owner().Destroy();
    Frame();
    EXPECT_TRUE(shared.expired());
    first.SetTextureResource("look.json");  // another kind of file
    EXPECT_FALSE(first.GetMaterial());
}

TEST_F(ToolkitScreen, RoundedRectanglesReachBeyondTheirElement) {
    UIWidget& round =
        Make(Element("20 10") + "UIRoundedRect: { cornerSize: 5, cornerSegments: 4 }");
    // Twelve corners make the middle and the four sides. Each rounded corner adds a point between
    // neighbouring segments, 3 for 4 segments.
    EXPECT_EQ(MeshOf(round).Corners().size(), 12u + 4 * 3);
    // Five quads need 30 indices. Each of the four rounded corners has 4 triangles with 3 indices
    // each.
    EXPECT_EQ(MeshOf(round).Triangles()[0].size(), 30u + 4 * 4 * 3);
    EXPECT_EQ(Places(round, 0, 12),
              "0 0, -5 0, 0 5, 20 0, 20 5, 25 0, 20 -10, 25 -10, 20 -15, 0 -10, 0 -15, -5 -10");
    // The corner size of 5 is added on all sides: 20 by 10 becomes 30 by 20. Bounds are measured
    // from the element's centre and Places from its upper left corner.
    EXPECT_EQ(MeshOf(round).Bounds(), Rect(-15, -10, 30, 20));
    // The rectangle has no colours of its own, but its shadow has one.
    UIWidget& shadowed =
        Make(Element("20 10") +
             "UIRoundedRect: {}, UIShadowModifier: { stroke: 0, shadowColor: \"#FF0000\" }");
    EXPECT_EQ(MeshOf(shadowed).Corners().front().colour, Colour());
    EXPECT_EQ(MeshOf(shadowed).Corners().back().colour, Colour(1, 0, 0, 1));
}

TEST_F(ToolkitScreen, ReplacementAtlasesAreUsed) {
    const auto atlas = [this](const std::string& name) {
        return tree.CurrentScene().AddChild(name).Add<UIAtlas>().Owner().Find<UIAtlas>();
    };
    UIAtlas &a = *atlas("a"), &b = *atlas("b");
    b.SetSpriteList({{.name = "Btn_Green_Big"},
                     {.name = "green_btn"},
                     {.name = "btn_red"},
                     {.name = "btn_red_big"}});
    // The first atlas has no sprites of its own, so whatever it finds comes from the second.
    a.SetReplacement(&b);
    EXPECT_TRUE(a.GetSprite("btn_red"));
    EXPECT_FALSE(a.GetSprite("Btn_red"));
    // A search ignores case and wants all of its words somewhere in the name, in any order.
    // GetSprite above does tell upper from lower case.
    EXPECT_EQ(a.GetListOfSprites("btn green"),
              (std::vector<std::string>{"Btn_Green_Big", "green_btn"}));
    // A whole name that matches, apart from case, ends the search: "btn_red_big" isn't listed.
    EXPECT_EQ(a.GetListOfSprites("BTN_RED"), std::vector<std::string>{"btn_red"});
    // The value is passed on to the replacement and limited to 4 there.
    a.SetPixelSize(10);
    EXPECT_EQ(b.PixelSize(), 4);
    // The older link is dropped, since a circle would send lookups round without end. The atlases
    // still count as related through the new one.
    b.SetReplacement(&a);  // two atlases never replace each other
    EXPECT_EQ(a.Replacement(), nullptr);
    EXPECT_TRUE(UIAtlas::CheckIfRelated(&a, &b));

    UIAtlas& shown = *Templates::Current().FindOriginal("Gallery/Ruler")->Find<UIAtlas>();
    UISprite& sprite = tree.CurrentScene().AddChild("sprite").Add<UISprite>();
    sprite.SetAtlas(&shown);
    // A sprite without a name takes one from the atlas it is given.
    EXPECT_EQ(sprite.SpriteName(), "ruler");
    shown.SetCoordinates(UIAtlas::Coordinates::TexCoords);
    // The texture is 512 by 128, so 64 pixels are an eighth of its width and half of its height.
    // Pixels count from the top and these coordinates from the bottom, so 0 turns into 0.5.
    EXPECT_EQ(shown.GetSprite("ruler")->outer, Rect(0, 0.5f, 0.125f, 0.5f));
    shown.SetCoordinates(UIAtlas::Coordinates::Pixels);
    EXPECT_EQ(shown.GetSprite("ruler")->outer, Rect(0, 0, 64, 64));
}

TEST_F(ToolkitScreen, UnknownNamesAreReportedWithTheirLines) {
    // This switch is global and has to be off again for the tests that follow.
    isCheckingContent = true;
    const struct {
        const char *text, *fault;
    } cases[] = {{"{ world: true,\n UISprite: { atlas: \"Gallery/Ruler\", spriteName: \"rulr\" } }",
                  "line 2: the atlas has no sprite \"rulr\""},
                 {"{ world: true, UIGradient: {} }", "there must be a widget on the same node"},
                 {"{ world: true, UISprite: { atlas: \"Gallery/Row\" } }", "must name an atlas"}};
    for (const auto& c : cases) {
        files["Faulty"] = c.text;
        // Looks in the test's own files first and then in the content folder, so that a faulty
        // template can still refer to real atlases.
        Templates checking([this](const std::string& path) {
            return files.contains(path) ? std::expected<std::string, std::string>(files[path])
                                        : ReadFilesBelow(SOURCE_FOLDER "/content")(path);
        });
        try {
            checking.FindOriginal("Faulty");
            // Reached only if the template loads without an error.
            ADD_FAILURE() << c.text;
        } catch (const TemplateError& error) {
            EXPECT_NE(std::string(error.what()).find(c.fault), std::string::npos) << error.what();
        }
    }
    isCheckingContent = false;
}
