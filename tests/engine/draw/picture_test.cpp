#include "engine/draw/picture.h"

#include "engine/draw/cameras/sprite.h"
#include "engine/draw/making/texture_loader.h"
#include "engine/draw/pages/letter_pages.h"
#include "engine/draw/pages/pages.h"
#include "engine/draw/quality.h"
#include "engine/node/node_tree.h"
#include "off_screen.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace {
namespace fs = std::filesystem;

// Pictures that the atlas tool makes from the test's own sources.
struct PictureTest : OffScreen {
    fs::path folder = fs::temp_directory_path() / ("pictures-" + std::to_string(getpid()));

    PictureTest() { fs::create_directories(folder / "atlases"); }
    ~PictureTest() override { fs::remove_all(folder); }

    void AddSource(const std::string& name, const std::string& svg) {
        fs::create_directories((folder / name).parent_path());
        std::ofstream(folder / name)
            << "<svg xmlns='http://www.w3.org/2000/svg' " << svg << "</svg>";
        sources += " " + InQuotes(folder / name);
    }

    static std::string InQuotes(const fs::path& path) { return "'" + path.string() + "'"; }

    bool MakeAtlas() const {
        const std::string command = InQuotes(ATLAS_TOOL) + " " + InQuotes(folder / "atlases/all") +
                                    " " + InQuotes(folder) + sources + " 2>" +
                                    InQuotes(folder / "problem");
        return !std::system(command.c_str()) && OpenPictures(folder / "atlases");
    }

    // Draws only this picture, so that it fills the area.
    Bitmap DrawAlone(const Picture& picture, const Rect& area) {
        list.Start(FlatView());
        DrawPicture(list, picture, area);
        return Draw();
    }

    std::string sources;
};

const char* const frame =
    "width='24' height='24' data-slice='6 6 6 6' data-outset='2 2 2 4'>"
    "<rect width='24' height='24' fill='#00f'/><rect x='2' y='2' width='20' height='18' "
    "fill='#f00'/><rect x='8' y='8' width='8' height='6' fill='#0f0'/>";
}  // namespace

TEST_F(PictureTest, SlicedPicturesKeepTheirCornersAtAnySize) {
    AddSource("parts/frame.svg", frame);
    ASSERT_TRUE(MakeAtlas());
    const Picture& picture = GetPicture("frame");
    EXPECT_EQ(picture.size, (Vector2{20, 18}));
    const Bitmap seen = DrawAlone(picture, {10, 10, 40, 30});
    const struct {
        int x, y;
        std::uint32_t colour;
    } cases[] = {{7, 20, black},  {8, 20, blue},  {11, 20, red},  {15, 20, red},   {18, 20, green},
                 {41, 20, green}, {44, 20, red},  {49, 20, red},  {50, 20, blue},  {52, 20, black},
                 {30, 5, black},  {30, 6, blue},  {30, 10, red},  {30, 18, green}, {30, 31, green},
                 {30, 34, red},   {30, 40, blue}, {30, 41, blue}, {30, 42, black}};
    for (const auto& [x, y, colour] : cases)
        EXPECT_EQ(PixelAt(seen, x, y), colour) << x << " " << y;
}

TEST_F(PictureTest, SmallWindowsTakeHalfOfThePixelsUntilTheyGrow) {
    AddSource("square.svg", "width='16' height='16'><rect width='16' height='16' fill='#f00'/>");
    ASSERT_TRUE(MakeAtlas());
    for (const bool isSmall : {true, false}) {
        drawQuality.smallWindow = isSmall;
        EXPECT_EQ(PixelAt(DrawAlone(GetPicture("square"), {0, 0, 16, 16}), 8, 8), red);
        const PageOwner& page = *GetPicture("square").pieces[0].owner;
        EXPECT_EQ(Pages::Current()->DetailOf(page.page) == PageDetail::Half, isSmall);
    }
}

TEST_F(PictureTest, LinesOfPicturesThatAreDrawnSmallDoNotVanish) {
    AddSource("lines.svg",
              "width='64' height='64'><pattern id='p' width='4' height='64' "
              "patternUnits='userSpaceOnUse'><rect width='1' height='64' fill='#fff'/></pattern>"
              "<rect width='64' height='64' fill='url(#p)'/>");
    ASSERT_TRUE(MakeAtlas());
    const Bitmap seen = DrawAlone(GetPicture("lines"), {0, 0, 16, 16});
    for (int x = 1; x < 15; ++x) EXPECT_LE(Difference(PixelAt(seen, x, 8), 0xFF404040), 4) << x;
}

TEST_F(PictureTest, RepeatedBordersAreHollowAndShowWholeSteps) {
    // Every side is one step of 8 with a dash in its middle.
    AddSource("dashes.svg",
              "width='16' height='16' data-slice='4 4 4 4' data-repeat='8'>"
              "<path d='M6 0H10V4H6ZM6 12H10V16H6ZM0 6H4V10H0ZM12 6H16V10H12Z' fill='#fff'/>");
    ASSERT_TRUE(MakeAtlas());
    const Bitmap seen = DrawAlone(GetPicture("dashes"), {0, 0, 40, 24});
    std::string top;
    for (int x = 0; x < 40; x += 2) top += PixelAt(seen, x, 22) == white ? '#' : '.';
    EXPECT_EQ(top, "...##..##..##..##...");
    EXPECT_EQ(PixelAt(seen, 20, 12), black);
}

TEST_F(PictureTest, PlacesLargerThanAPageAreShownWhole) {
    AddSource("places/wide.svg",
              "width='2400' height='1200'><linearGradient id='g'><stop stop-color='#000'/>"
              "<stop offset='1' stop-color='#f00'/></linearGradient>"
              "<rect width='2400' height='1200' fill='url(#g)'/>");
    ASSERT_TRUE(MakeAtlas());
    const Picture& place = GetPicture("places/wide");
    EXPECT_EQ(place.pieces.size(), 6u);
    const Bitmap seen = DrawAlone(place, {0, 0, 64, 32});
    for (int x = 0; x < size; ++x)
        for (const int y : {1, 16, 30})
            EXPECT_LE(Difference(PixelAt(seen, x, y), black + std::uint32_t(x) * 255 / 63), 4) << x;

    list.Start(FlatView());
    DrawPicturePart(list, place, {0.25f, 0, 0.5f, 1}, {0, 0, 64, 64});
    const Bitmap middle = Draw();
    EXPECT_LE(Difference(PixelAt(middle, 0, 9), 0xFF000040), 3);
    EXPECT_LE(Difference(PixelAt(middle, 63, 60), 0xFF0000BF), 3);
}

TEST_F(PictureTest, SpritesAreFlippedTintedAndSized) {
    AddSource("halves.svg",
              "width='8' height='8'><path d='M0 0H4V8H0Z' fill='#fff'/>"
              "<path d='M0 0H4V4H0Z' fill='#f00'/>");
    ASSERT_TRUE(MakeAtlas());
    NodeTree tree;
    Node& node = tree.AddScene("Scene").AddChild("Sprite");
    node.position = {32, 32, 0};
    Sprite& sprite = node.Add<Sprite>();
    sprite.picture = FindPicture("halves");
    sprite.size = {40, 20};
    const struct {
        bool across, down;
        const char* corners;  // counter-clockwise from the lower left
    } cases[] = {{false, false, "w..r"}, {true, false, ".wr."}, {false, true, "r..w"}};
    for (const auto& [across, down, corners] : cases) {
        sprite.flipAcross = across;
        sprite.flipDown = down;
        list.Start(FlatView());
        list.StartElement(node.WorldMatrix());
        sprite.Draw(list);
        const Bitmap seen = Draw();
        const Vector2 places[] = {{-15, -5}, {15, -5}, {15, 5}, {-15, 5}};
        for (int i = 0; i < 4; ++i) {
            const std::uint32_t pixel = PixelAt(seen, 32 + int(places[i].x), 32 + int(places[i].y));
            EXPECT_EQ(pixel == red ? 'r' : pixel == white ? 'w' : '.', corners[i]) << corners;
        }
    }
    tree.Close();
}

TEST_F(PictureTest, PicturesCanBeLayeredOnOthersOfAnySize) {
    AddSource("power/square.svg",
              "width='16' height='16'><rect width='16' height='16' fill='#f00'/>");
    AddSource("icons/dot.svg", "width='8' height='8'><rect width='4' height='4' fill='#00f'/>");
    AddSource("icons/both.svg",
              "width='8' height='8' data-on='../power/square dot'>"
              "<rect x='4' y='4' width='4' height='4' fill='#fff'/>");
    ASSERT_TRUE(MakeAtlas());
    const Bitmap seen = DrawAlone(GetPicture("icons/both"), {0, 0, 64, 64});
    EXPECT_EQ(PixelAt(seen, 16, 48), blue);
    EXPECT_EQ(PixelAt(seen, 48, 48), red);
    EXPECT_EQ(PixelAt(seen, 48, 16), white);
}

TEST_F(PictureTest, PicturesWithALargeCopyStaySharp) {
    AddSource("half.svg",
              "width='8' height='8' data-large='4'><rect width='4' height='8' fill='#f00'/>");
    ASSERT_TRUE(MakeAtlas());
    for (const int length : {8, 32}) {
        const Bitmap seen = DrawAlone(GetPicture("half"), {0, 0, float(length), float(length)});
        EXPECT_EQ(PixelAt(seen, length / 2 - 1, 4), red) << length;
        EXPECT_EQ(PixelAt(seen, length / 2, 4), black) << length;
    }
}

TEST_F(PictureTest, LayersWithAPivotAreAlsoPicturesThatLieWhereTheyAreDrawn) {
    AddSource("bird.svg",
              "width='24' height='20' data-outset='4 0 0 0'><rect width='24' height='20' "
              "fill='#00f'/><g id='wing'><rect x='8' y='4' width='6' height='4' fill='#f00'/></g>"
              "<circle id='wing-pivot' cx='8' cy='8' r='1' fill='none'/>");
    ASSERT_TRUE(MakeAtlas());
    const Picture &bird = GetPicture("bird"), &wing = GetPicture("bird/wing");
    EXPECT_EQ(wing.size, bird.size);
    EXPECT_EQ(wing.pivot, (Vector2{-6, 2}));
    const Rect area{10, 10, 20, 20};
    const Bitmap whole = DrawAlone(bird, area), alone = DrawAlone(wing, area);
    for (int y = 0; y < 40; ++y)
        for (int x = 0; x < 40; ++x)
            EXPECT_EQ(PixelAt(alone, x, y) == red, PixelAt(whole, x, y) == red) << x << " " << y;
    EXPECT_EQ(PixelAt(alone, 15, 25), red);
}

TEST_F(PictureTest, ErrorsNameTheFaultySource) {
    const struct {
        const char *svg, *problem;
    } cases[] = {{"width='8' height='8' data-slice='1 2'>",
                  "\"1 2\" must be four numbers: left, top, right and bottom"},
                 {"width='8' height='8' data-slices='1 2 3 4'>", "\"data-slices\" isn't known"},
                 {"width='600' height='8' data-large='2'>",
                  "a large copy must fit on one page, and can't stretch"},
                 {"width='8' height='8'><rect", ""}};
    for (const auto& [svg, problem] : cases) {
        sources.clear();
        AddSource("broken.svg", svg);
        EXPECT_FALSE(MakeAtlas());
        std::ifstream file(folder / "problem");
        std::string line;
        std::getline(file, line);
        EXPECT_EQ(line.find((folder / "broken.svg").string() + ": " + problem), 0u) << line;
    }
}

TEST_F(PictureTest, AMissingPictureShowsAMark) {
    AddSource("icons/missing.svg", "width='8' height='8'><rect width='8' height='8' fill='#f00'/>");
    ASSERT_TRUE(MakeAtlas());
    EXPECT_EQ(&GetPicture("nothing"), &GetPicture("icons/missing"));
    struct : MemberList {
        void VisitMember(std::string_view, void*, const MemberType&, const MemberNote&) override {}
        void ReportError(std::string_view what) override { problems += what; }
        std::string problems;
    } reader;
    const Picture* read = nullptr;
    EXPECT_TRUE(FromText("icons/missing", read, reader));
    EXPECT_EQ(reader.problems, "");
    EXPECT_TRUE(FromText("nothing", read, reader));
    EXPECT_EQ(reader.problems, "there is no picture \"nothing\"");
    EXPECT_EQ(PixelAt(DrawAlone(*read, {0, 0, 64, 64}), 32, 32), red);
    EXPECT_FALSE(OpenPictures("/nowhere"));
    std::ofstream(folder / "atlases/all.json")
        << R"({"pictures": [{"name": "lost", "pieces": [{"page": 0}]}]})";
    EXPECT_TRUE(OpenPictures(folder / "atlases"));
    EXPECT_FALSE(FindPicture("lost")) << "its page is missing";
}

TEST_F(OffScreen, LettersAreDrawnFromTheirPlaceAndFullPagesRefuseMore) {
    ILetterPages& letters = renderer.Letters();
    const std::uint32_t pixels[] = {red, green, blue, white};
    ILetterPages::Place place;
    ASSERT_TRUE(letters.Add(2, 2, pixels, place));
    ASSERT_TRUE(letters.Add(2, 2, pixels, place));
    list.Quad({0, 0, 64, 64}, place.part, place.page);
    const Bitmap seen = Draw();
    EXPECT_LE(Difference(PixelAt(seen, 16, 48), red), 9);
    EXPECT_LE(Difference(PixelAt(seen, 48, 16), white), 9);

    const std::vector<std::uint32_t> large(1000 * 1000);
    int count = 0;
    while (count < 100 && letters.Add(1000, 1000, large.data(), place)) ++count;
    EXPECT_GT(count, 3);
    EXPECT_LT(count, 100);
    letters.Clear();
    EXPECT_TRUE(letters.Add(1000, 1000, large.data(), place));
}

TEST_F(PictureTest, ImageFilesAreLoadedAsTextures) {
    const std::string file = folder / "photo.png";
    const std::string png = WritePng(Bitmap(12, 6, white));
    std::ofstream(file, std::ios::binary) << png;
    for (const MipMaps mipMaps : {MipMaps::No, MipMaps::Yes}) {
        const auto photo = LoadTexture(file, mipMaps);
        ASSERT_TRUE(photo) << photo.error();
        EXPECT_EQ((*photo)->Width(), 12);
        list.Start(FlatView());
        list.Quad({0, 0, 40, 40}, **photo);
        EXPECT_EQ(PixelAt(Draw(), 20, 20), white);
    }
    std::ofstream(file, std::ios::binary) << png.substr(0, 20);
    EXPECT_TRUE(LoadTexture(file).error().starts_with(file));
    EXPECT_FALSE(LoadTexture(folder / "nothing.png"));
}
