/*
 * Draws small scenes into an off-screen window or target and compares the pixels with what the
 * scene should show. The fixture holds a node tree with one scene and one camera. Tests add
 * squares, meshes and scopes, change a property, draw a frame and read it back. With the fixture's
 * camera a position translates directly into a pixel: the origin is at (32, 32), x = 10 is at
 * column 42, and y counts upwards from the lowest row. The drawing quality and the fog live
 * outside the fixture, so a test that changes them sets them back.
 */
#include "engine/draw/cameras/camera.h"

#include "engine/draw/cameras/mesh_view.h"
#include "engine/draw/cameras/ornament.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/draw/cameras/visible_list.h"
#include "engine/draw/off_screen.h"
#include "engine/draw/quality.h"
#include "engine/draw/window_idle.h"
#include "engine/node/failures.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

#include <cmath>
#include <functional>

namespace {
const Colour redColour{1, 0, 0, 1}, greenColour{0, 1, 0, 1}, blueColour{0, 0, 1, 1};

// A square in one colour around its node.
struct Square : Component, IVisible {
    Colour colour;
    float length = 64;
    Sorting sorting;
    // Runs at the start of Draw, before the quad is added. If it throws, this square adds nothing
    // to the list.
    std::function<void()> drawing = [] {};

    void Draw(DrawList& list) override {
        drawing();
        // Centred on the node, so a length of 64 reaches from -32 to 32 on both axes.
        list.Quad({-length / 2, -length / 2, length, length}, *plain, colour);
    }
    Sorting GetSorting() const override { return sorting; }

    // Shared by all squares and dereferenced by Draw, so it has to be set before a square is
    // drawn. The fixture's constructor does this.
    static inline const Texture* plain = nullptr;
};

// Lets a test change the DrawScope.
struct Scope : Component, IDrawScope {
    // Has to be set before the first frame, because ApplyTo calls it unchecked and an empty
    // std::function throws.
    std::function<void(DrawScope&)> hand;
    void ApplyTo(DrawScope& scope) override { hand(scope); }
};

// The members depend on their order: the scene comes from the tree, and AddCamera adds its node to
// the scene. They are all built before the constructor's body runs.
struct CameraTest : OffScreen {
    NodeTree tree;
    Node& scene = tree.AddScene("Scene");
    Camera& camera = AddCamera(0);

    CameraTest() {
        screenSize = {size, size};
        Square::plain = &plain;
    }
    ~CameraTest() override { tree.Close(); }

    // One unit is one pixel, and the world's origin is in the middle of the screen.
    Camera& AddCamera(int order) {
        Node& node = scene.AddChild("Camera");
        // The camera looks along positive z, so of two things the one with the smaller z is
        // nearer. At z = 0 a thing is 100 away.
        node.position = {0, 0, -100};
        Camera& added = node.Add<Camera>();
        added.height = size;
        added.order = order;
        return added;
    }

    // Returns the component, so a caller can go on to change its sorting or drawing, or reach the
    // node through Owner().
    static Square& AddSquare(Node& parent, Vector3 place, Colour colour, float length = 64) {
        Node& node = parent.AddChild("Square");
        node.position = place;
        Square& square = node.Add<Square>();
        square.colour = colour;
        square.length = length;
        return square;
    }

    // Draws one whole frame and returns the window's pixels. For a camera with its own target, the
    // result has to be read from that target instead.
    Bitmap DrawFrame() {
        renderer.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        return window.Read();
    }
};
}  // namespace

TEST_F(CameraTest, CamerasDrawInTheirOrderWhatIsOnTheirLayers) {
    AddSquare(scene, {}, redColour);
    AddSquare(scene, {}, greenColour, 32).Owner().layer = 5;
    // Each layer is one bit, so this camera sees all but layer 5, and the one in front sees
    // nothing else.
    camera.layers = ~(1u << 5);
    Camera& front = AddCamera(1);
    front.layers = 1 << 5;
    // Keeps the colours drawn by the first camera, so red stays visible around the green square.
    front.clear = Clear::Depth;
    // The right half of the window, columns 32 to 63. The world's origin moves to column 48, and
    // the green square covers rows 16 to 47, which leaves (60, 8) red.
    front.part = {0.5f, 0, 0.5f, 1};
    const Bitmap seen = DrawFrame();
    EXPECT_EQ(PixelAt(seen, 28, 32), red);
    EXPECT_EQ(PixelAt(seen, 48, 32), green);  // the middle of its part
    EXPECT_EQ(PixelAt(seen, 60, 8), red);

    front.order = -1;  // now the other camera covers it
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), red);
    // With equal orders, placeAmongEquals decides, and the higher value is drawn later.
    front.order = 0;
    front.placeAmongEquals = 1;
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), green);
    front.SetEnabled(false);
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), red);

    Node& other = tree.AddScene("Other");
    AddSquare(other, {}, blueColour);
    // From here on the camera draws only what is below the given node, so the red square of its
    // own scene disappears.
    camera.SetRootNode(other);
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), blue);
    // A camera whose root node is gone draws nothing. If it fell back to its own scene, the red
    // square would be seen again.
    other.Destroy();
    camera.clear = Clear::Nothing;  // each frame starts black anyway
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), black);
}

TEST_F(CameraTest, ASmallerPictureFillsTheWindow) {
    AddSquare(scene, {}, redColour);
    AddSquare(scene, {16, 16, 0}, greenColour, 32);
    // The picture has half the window's width and height and is then enlarged. The pixel at (62,
    // 62) shows that it reaches the window's far corner.
    drawQuality.renderScale = 0.5f;
    const Bitmap seen = DrawFrame();
    // Set back before the checks, as the quality would otherwise stay changed for later tests.
    drawQuality = {};
    EXPECT_EQ(PixelAt(seen, 48, 48), green);
    EXPECT_EQ(PixelAt(seen, 48, 16), red);
    EXPECT_EQ(PixelAt(seen, 62, 62), green);
}

// The picture has other proportions than the window.
TEST_F(CameraTest, DrawOntoShowsEverythingInTheWindow) {
    // The camera sees 64 by 32 units, so each square takes up a quarter of the width and half of
    // the height.
    screenSize = {size, size / 2};
    camera.height = size / 2;
    AddSquare(scene, {-24, -8, 0}, redColour, 16);  // in the lower left corner
    AddSquare(scene, {24, 8, 0}, greenColour, 16);  // in the opposite corner
    const Target picture(40, 40);
    int notices = 0;
    const auto before = Camera::AboutToDraw.Connect([&](Camera&) { ++notices; });
    renderer.StartFrame();
    DrawCameras();  // the camera's list must stay as it is until the frame is finished
    camera.DrawOnto(picture);
    renderer.FinishFrame();
    EXPECT_EQ(notices, 2);
    const Bitmap seen = picture.Read();
    // The view is stretched to 40 by 40 pixels: 16 units become 10 columns but 20 rows. Red
    // therefore covers columns 0 to 9 and rows 0 to 19, which includes (8, 18) but not (12, 10).
    // Green begins at (30, 20).
    const struct {
        int x, y;
        std::uint32_t colour;
    } places[] = {{1, 1, red}, {8, 18, red}, {12, 10, black}, {38, 38, green}, {31, 21, green}};
    for (const auto& [x, y, colour] : places) EXPECT_EQ(PixelAt(seen, x, y), colour) << x;
    // Drawing onto the picture leaves the window's own proportions alone: red ends at column 16
    // there.
    EXPECT_EQ(PixelAt(window.Read(), 1, 1), red);
    EXPECT_EQ(PixelAt(window.Read(), 18, 1), black);
    screenSize = {size, size};
}

TEST_F(CameraTest, FogHidesWhatIsFarAway) {
    camera.perspective = true;
    camera.clear = Clear::Colour;
    AddSquare(scene, {0, 0, 100}, redColour, 999);  // 200 away
    AddSquare(scene, {-16, 0, 0}, redColour, 32);   // 100 away
    // Fog grows evenly from start to end. At 100 away there is none yet, and at 200 away it is
    // (200 - 100) / (300 - 100) = half, which mixes red and blue to 0xFF800080.
    sceneFog = {.isOn = true, .colour = blueColour, .start = 100, .end = 300};
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), red) << "this camera sees no fog";
    camera.seesFog = true;
    Bitmap seen = DrawFrame();
    EXPECT_EQ(PixelAt(seen, 26, 32), red);
    EXPECT_LE(Difference(PixelAt(seen, 48, 32), 0xFF800080), 1);
    // Now the far square is at the end of the fog and entirely blue. Nothing in the scene has
    // moved, so a change of the fog alone must lead to a new picture.
    sceneFog.end = 200;
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), blue) << "the window is redrawn";
    sceneFog = {};
    EXPECT_EQ(PixelAt(DrawFrame(), 48, 32), red);
}

TEST_F(CameraTest, OrnamentsAloneAreRedrawnLessOften) {
    Square& other = AddSquare(scene, {}, redColour);
    Node& leaf = scene.AddChild("Leaf");
    leaf.Add<Ornament>();
    AddSquare(leaf, {}, greenColour, 8);
    Node& masked = scene.AddChild("Masked");  // its mask is drawn offscreen first
    // The second frame below changes nothing and must not be drawn, so preparing the mask must not
    // count as a change.
    masked.Add<Scope>().hand = [&](DrawScope& s) { s.MaskBelow({-9, -9, 18, 18}, other); };
    AddSquare(masked, {}, blueColour, 4);
    // Changes to ornaments may wait. The leaf's move at 2.033 comes too soon after the picture
    // drawn at 2, and is shown at 2.2 without any further change. ChangesSmoothly shows such a
    // move at once, and WithoutOrnaments ignores it even after a whole second. A change to the
    // other square is drawn immediately at each of the levels tried, and All draws even if nothing
    // has changed.
    const struct {
        std::function<void()> change;
        double time;
        Redraw least;
        bool isDrawn;
    } frames[] = {
        {[] {}, 1, Redraw::Changes, true},
        {[] {}, 2, Redraw::ChangesSmoothly, false},
        {[&] { leaf.position.x = 1; }, 2, Redraw::Changes, true},
        {[&] { leaf.position.x = 2; }, 2.033, Redraw::Changes, false},
        {[] {}, 2.2, Redraw::Changes, true},
        {[&] { leaf.position.x = 3; }, 2.217, Redraw::ChangesSmoothly, true},
        {[&] { other.length = 63; }, 2.233, Redraw::Changes, true},
        {[] {}, 2.25, Redraw::All, true},
        {[&] { other.length = 62; }, 3, Redraw::WithoutOrnaments, true},
        {[&] { leaf.position.x = 4; }, 4, Redraw::WithoutOrnaments, false},
    };
    for (const auto& [change, time, least, isDrawn] : frames) {
        change();
        frameClock.unscaledTime = time;
        renderer.StartFrame();
        DrawCameras();
        // FinishFrame returns whether the window was really drawn anew.
        EXPECT_EQ(renderer.FinishFrame(least), isDrawn) << time;
    }
}

TEST_F(CameraTest, UnchangedScreenIsNotRedrawn) {
    Square& square = AddSquare(scene, {}, redColour);
    const auto look = [&](double time, Redraw least = Redraw::Changes) {
        frameClock.unscaledTime = time;
        renderer.StartFrame();
        DrawCameras();
        renderer.FinishFrame(least);
    };
    // Moves only the clock and draws nothing, so it asks about the time after the latest frame.
    const auto restsAt = [&](double time) {
        frameClock.unscaledTime = time;
        return IsWindowIdle();
    };
    look(1);
    EXPECT_FALSE(restsAt(1.017)) << "it may still be moving";
    // A second frame without changes is what lets the window rest. The rest is limited, though: at
    // 1.5 a new frame is wanted again.
    look(1.3);
    EXPECT_TRUE(restsAt(1.317));
    EXPECT_FALSE(restsAt(1.5)) << "ornaments are due";
    square.length = 63;
    look(1.5);
    EXPECT_FALSE(restsAt(1.517));
    // Nothing has changed since the last frame, but asking for ChangesSmoothly alone keeps the
    // window from resting.
    look(1.8, Redraw::ChangesSmoothly);
    EXPECT_FALSE(restsAt(1.817)) << "the player is holding something";
}

// Each frame looks the same whether it's drawn in parts or as a whole.
TEST_F(CameraTest, FramesInPartsHaveNoSeams) {
    AddSquare(scene, {}, redColour, 50.5f);
    Node& leaves = scene.AddChild("Leaves");
    auto& ornament = leaves.Add<Ornament>();
    // The leaves have to be added before the solids, because play() takes the first nine children
    // of this node for leaves.
    for (int i = 0; i < 9; ++i) AddSquare(leaves, {}, {0, 0, 1, 0.7f}, 1 + float(i));
    AddSquare(scene, {13, 11, 0}, {0, 1, 0, 0.5f}, 20);  // in front of the leaves
    // The corners lie at different depths, so the moving triangles can cut through each other and
    // through the one that stands still.
    const MeshVertex corners[] = {{{-9, -7, -9}}, {{9, -7, 3}}, {{0, 9, 9}}};
    const std::uint32_t triangle[] = {0, 1, 2};
    const auto mesh = std::make_shared<Mesh>(corners, triangle);
    std::vector<Node*> solids;
    for (int i = 0; i < 4; ++i) {
        solids.push_back(&(i ? leaves : scene).AddChild("Solid"));  // the first stands still
        auto& view = solids.back()->Add<MeshView>();
        view.mesh = mesh;
        view.tint = {1, float(i) / 4, 0};
    }
    // Every position depends only on the frame's number, so each call plays the same 30 frames and
    // their pictures can be compared one by one.
    const auto play = [&](Redraw least) {
        std::vector<Bitmap> frames;
        for (int frame = 0; frame < 30; ++frame) {
            for (int i = 0; i < 9; ++i) {
                Node& leaf = *leaves.Children()[std::size_t(i)];
                const float way = float(frame * (i + 1));
                leaf.position = {30 * sinf(way / 20 + float(i)), 30 * cosf(way / 31), 0};
                leaf.rotation = Quaternion::FromAngles({0, 0, way});
                // Each leaf is missing in every seventh frame, so appearing and disappearing are
                // covered too. Leaf 0 is missing in frames 0, 7, 14 and so on.
                leaf.SetActive((frame + i) % 7);
            }
            for (int i = 1; i < 4; ++i) {
                // The whole-number division moves the solids only in every second frame. In
                // between, only the leaves change.
                const float way = float(frame / 2 * i);
                solids[std::size_t(i)]->position = {20 * sinf(way / 9), 9 * cosf(way / 7), 0};
                solids[std::size_t(i)]->rotation = Quaternion::FromAngles({0, way * 5, way});
            }
            renderer.StartFrame();
            DrawCameras();
            EXPECT_TRUE(renderer.FinishFrame(least));
            frames.push_back(window.Read());
        }
        return frames;
    };
    const std::vector<Bitmap> whole = play(Redraw::All);
    for (const bool areOrnaments : {true, false}) {
        // Without the ornament, the leaves count as ordinary objects. Both ways must match the
        // same whole frames, since an ornament changes when things are drawn but not how they
        // look.
        ornament.SetEnabled(areOrnaments);
        const std::vector<Bitmap> parts = play(Redraw::ChangesSmoothly);
        for (std::size_t i = 0; i < whole.size(); ++i)
            for (std::size_t pixel = 0; pixel < whole[i].pixels.size(); ++pixel)
                ASSERT_LE(Difference(whole[i].pixels[pixel], parts[i].pixels[pixel]), 1)
                    << "frame " << i << ", pixel " << pixel
                    << (areOrnaments ? "" : ", no ornament");
    }
}

TEST_F(CameraTest, DrawEventsCanChangeTheSceneAndDrawOtherCameras) {
    Square& square = AddSquare(scene, {}, redColour);
    Camera& aside = AddCamera(0);
    // DrawCameras skips it, so its only picture comes from DrawNow below.
    aside.SetEnabled(false);
    aside.target = std::make_shared<Target>(16, 16);
    std::vector<Camera*> drawn;
    const auto before = Camera::AboutToDraw.Connect([&](Camera& one) {
        // DrawNow raises the same event for the other camera. Without this line, the handler would
        // call itself again and again.
        if (&one != &camera) return;
        // Drawn before the square changes its colour, so its target shows red while the window
        // shows green.
        aside.DrawNow();
        square.colour = greenColour;
        AddSquare(scene, {}, blueColour, 16);
    });
    const auto after = Camera::Drawn.Connect([&](Camera& one) { drawn.push_back(&one); });
    const Bitmap seen = DrawFrame();
    EXPECT_EQ(PixelAt(seen, 4, 4), green);
    EXPECT_EQ(PixelAt(seen, 32, 32), blue);
    EXPECT_EQ(PixelAt(aside.target->Read(), 8, 8), red);
    // The other camera is finished first, because it is drawn while this one is still about to
    // begin.
    EXPECT_EQ(drawn, (std::vector<Camera*>{&aside, &camera}));
}

TEST_F(CameraTest, FaultsWhileDrawingAreReportedAndTheRestIsDrawn) {
    RecordedFailures failures;
    // Drawing a camera while a list is being collected fails. The error leaves Draw before the
    // quad is added, so no red appears, but the green square is still drawn.
    AddSquare(scene, {}, redColour).drawing = [&] { camera.DrawNow(); };
    AddSquare(scene, {}, greenColour, 32);
    const Bitmap seen = DrawFrame();
    EXPECT_EQ(PixelAt(seen, 32, 32), green);
    EXPECT_EQ(PixelAt(seen, 4, 4), black);
    ASSERT_EQ(failures.all.size(), 1u);
    EXPECT_NE(failures.all[0].find("another one collects"), std::string::npos) << failures.all[0];
}

// WorldToScreen returns where a thing is drawn, and ScreenToWorld leads back to its position.
TEST_F(CameraTest, PlacesOnTheScreenAreWhereThingsAreDrawn) {
    Node& node = camera.Owner();
    node.position = {3, 20, -90};
    node.rotation = Quaternion::FromAngles({12, -5, 0});
    Projection shifted = Projection::Perspective(50, 1, 1, 500);
    // Moves the centre of the view sideways, so the conversions can't rely on a symmetrical
    // projection.
    shifted.rows[0][2] = 0.2f;
    // The changes add up: the last case has perspective, the shifted projection, a part of the
    // screen and a target with other proportions, all at once.
    const std::function<void()> cameras[] = {
        [] {},
        [&] { camera.perspective = true; },
        [&] { camera.ownProjection = shifted; },
        [&] { camera.part = {0.25f, 0.25f, 0.5f, 0.5f}; },
        [&] { camera.target = std::make_shared<Target>(48, 32); },
    };
    Node& square = AddSquare(scene, {}, redColour, 8).Owner();
    for (const auto& change : cameras) {
        change();
        for (const Vector3 place : {Vector3{0, 0, 0}, {-12, 9, 5}, {6, -2, -20}}) {
            square.position = place;
            const Vector3 p = camera.WorldToScreen(place);
            const Bitmap seen = DrawFrame();
            EXPECT_EQ(PixelAt(camera.target ? camera.target->Read() : seen, int(p.x), int(p.y)),
                      red);
            // The z of a place on the screen keeps the depth, which makes the way back to the
            // world unique.
            EXPECT_LT(Length(camera.ScreenToWorld(p) - place), 0.01f);
            EXPECT_LT(Length(camera.ViewportToWorld(camera.WorldToViewport(place)) - place), 0.01f);
            const Ray ray = camera.ScreenToRay(Vector2(p));
            // The cross product is near zero if the place lies on the ray's line, and the positive
            // dot product below shows that it lies ahead of the origin.
            EXPECT_LT(Length(Cross(ray.direction, place - ray.origin)), 0.01f);
            EXPECT_GT(Dot(ray.direction, place - ray.origin), 0);
        }
    }
}

TEST_F(CameraTest, SortsByLayerThenOrderThenDistance) {
    struct Thing {
        Sorting sorting;
        float z;
    };
    // Each Sorting is {layer, order}, followed by z. Both squares cover the same pixels, so the
    // colour in the middle tells which one is in front. In the last case the first square is
    // nearer but still loses, as layer -1 is behind layer 0.
    const struct {
        Thing first, second;
        int front;  // 0 or 1
    } cases[] = {
        {{{0, 0}, 0}, {{0, 0}, 0}, 1},  // the later one is in front
        {{{0, 0}, 0}, {{0, 0}, 5}, 0},  // the nearer one is in front
        {{{0, 1}, 9}, {{0, 0}, 0}, 0},  // order wins over distance
        {{{0, 9}, 0}, {{1, 0}, 9}, 1},  // layer wins over order
        {{{-1, 0}, 0}, {{0, 0}, 9}, 1},
    };
    for (const auto& [first, second, front] : cases) {
        Node& group = scene.AddChild("Group");
        Square& a = AddSquare(group, {0, 0, first.z}, redColour);
        Square& b = AddSquare(group, {0, 0, second.z}, greenColour);
        a.sorting = first.sorting;
        b.sorting = second.sorting;
        EXPECT_EQ(PixelAt(DrawFrame(), 32, 32), front ? green : red);
        VisibleList seen;
        seen.Collect(camera);
        EXPECT_EQ(seen.FromFrontToBack().at(0)->component, front ? &b : &a);
        group.Destroy();
        // Removes the squares for good, so the next case starts with an empty scene.
        tree.DeleteDestroyed();
    }
}

TEST_F(CameraTest, GroupsAreSortedAsAWhole) {
    SetSortingLayers({"Behind", "Default", "Top"});
    Node& node = scene.AddChild("Group");
    SortingGroup& group = node.Add<SortingGroup>();
    // The square's own {3, 3} and its nearness count only inside the group. Outside, the group's
    // sorting is compared with the green square's, whose order 1 wins.
    AddSquare(node, {0, 0, -20}, redColour).sorting = {3, 3};
    AddSquare(scene, {0, 0, 5}, greenColour, 32).sorting = {0, 1};
    EXPECT_EQ(PixelAt(DrawFrame(), 32, 32), green);
    ASSERT_TRUE(FromText("Top", group.layer));
    EXPECT_EQ(PixelAt(DrawFrame(), 32, 32), red);
    ASSERT_TRUE(FromText("Behind", group.layer));
    EXPECT_EQ(PixelAt(DrawFrame(), 32, 32), green);
    // An unknown name is refused and leaves the layer as it was.
    EXPECT_FALSE(FromText("Nowhere", group.layer));
    EXPECT_EQ(ToText(group.layer), "Behind");

    // A group keeps its sorting layer while it fades, even if its SortingGroup was added last.
    Node& fading = scene.AddChild("Fading");
    fading.Add<Scope>().hand = [](DrawScope& s) { s.FadeAsOnePicture(0.5f); };
    FromText("Behind", fading.Add<SortingGroup>().layer);
    // Very near the camera, so it would cover the green square if the fading group lost its layer.
    AddSquare(fading, {0, 0, -90}, blueColour);
    EXPECT_EQ(PixelAt(DrawFrame(), 32, 32), green);
}

TEST_F(CameraTest, PartsOfAGroupCanBeDrawnInFrontOfOtherObjects) {
    Node& board = scene.AddChild("Board");
    board.Add<SortingGroup>();
    AddSquare(board, {}, redColour);
    Node& lifted = board.AddChild("Lifted");
    Scope& scope = lifted.Add<Scope>();
    AddSquare(lifted, {0, 0, 9}, blueColour, 16);
    // Nearer than the board and equal to it in layer and order, so it covers the whole board.
    AddSquare(scene, {0, 0, -9}, greenColour, 32);
    for (const bool outside : {false, true}) {
        // StartGroup sorts the blue square within the board: it comes before red but stays behind
        // green along with the board. StartGroupOutside compares it with green directly, where
        // order 1 wins although blue is farther away.
        scope.hand = [=](DrawScope& s) {
            outside ? s.StartGroupOutside({0, 1}, SortBy::Distance)
                    : s.StartGroup({0, 1}, SortBy::Distance);
        };
        EXPECT_EQ(PixelAt(DrawFrame(), 32, 32), outside ? blue : green);
    }
}

// Each pixel is mixed from the pictures with and without the group, so overlapping parts don't show
// through.
TEST_F(CameraTest, AGroupFadesAsOnePicture) {
    AddSquare(scene, {}, blueColour);
    Node& node = scene.AddChild("Dialog");
    node.position = {-3, 5, 0};
    Scope& scope = node.Add<Scope>();
    // The lengths and places aren't whole numbers, so the edges fall between pixels, where a shift
    // between the pictures would show.
    AddSquare(node, {}, redColour, 39.5f);
    AddSquare(node, {}, {0, 1, 0, 0.5f}, 39.5f);
    AddSquare(node, {10.2f, -4.3f, 0}, greenColour, 9);
    for (const bool perspective : {false, true}) {
        camera.perspective = perspective;
        const auto drawWith = [&](float alpha) {
            scope.hand = [=](DrawScope& s) { s.FadeAsOnePicture(alpha); };
            return DrawFrame();
        };
        const Bitmap none = drawWith(0), half = drawWith(0.5f), full = drawWith(1);
        // Makes sure the group can be seen at all. Otherwise three equal pictures would pass the
        // comparison.
        EXPECT_NE(PixelAt(full, 32, 32), PixelAt(none, 32, 32));
        for (std::size_t i = 0; i < full.pixels.size(); ++i) {
            std::uint32_t mixed = 0;
            // Averages each of the four 8-bit channels by itself: 255 without the group and 0 with
            // it give 127.
            for (int shift = 0; shift < 32; shift += 8)
                mixed |= ((none.pixels[i] >> shift & 255) + (full.pixels[i] >> shift & 255)) / 2
                         << shift;
            ASSERT_LE(Difference(half.pixels[i], mixed), 2) << i;
        }
    }
}

TEST_F(CameraTest, ClipsAndMasksHoldForAllBelowANode) {
    Node& outer = scene.AddChild("Outer");
    Node& inner = outer.AddChild("Inner");
    AddSquare(inner, {}, redColour);
    Square shape;
    shape.colour = {0, 0, 0, 1};
    shape.length = 30;
    // Each of these leaves another area visible. Together, they leave only the overlap.
    const auto clip = [](DrawScope& s) { s.ClipBelow({-30, -15, 45, 30}); };
    const auto mask = [&](DrawScope& s) { s.MaskBelow({-20, -20, 40, 40}, shape); };
    const auto nothing = [](DrawScope&) {};
    // The samples are at columns 4, 12, 20 and so on. The clip keeps columns 2 to 46, which are
    // the first six samples. The mask's shape is 30 wide and keeps columns 17 to 46, which are the
    // third to the sixth.
    const struct {
        std::function<void(DrawScope&)> outer, inner;
        const char* row;  // every 8 pixels along the middle
    } cases[] = {{nothing, nothing, "########"}, {clip, nothing, "######.."},
                 {mask, nothing, "..####.."},    {clip, mask, "..####.."},
                 {mask, clip, "..####.."},       {mask, mask, "...###.."}};
    Scope& first = outer.Add<Scope>();
    Scope& second = inner.Add<Scope>();
    for (const auto& c : cases) {
        first.hand = c.outer;
        second.hand = c.inner;
        // Only the last case moves the inner node, as two equal masks would hide a missing one.
        // The inner mask then covers columns 25 to 54, and the overlap with the outer one holds
        // the samples 28, 36 and 44.
        inner.position = c.inner && &c == &cases[5] ? Vector3{8, 0, 0} : Vector3{};
        const Bitmap seen = DrawFrame();
        std::string row;
        for (int x = 4; x < size; x += 8) row += PixelAt(seen, x, 32) == red ? '#' : '.';
        EXPECT_EQ(row, c.row) << &c - cases;
    }
}

TEST_F(CameraTest, SolidMeshesHideWhatIsBehindThem) {
    const MeshVertex corners[] = {{{-20, -20, 0}}, {{20, -20, 0}}, {{20, 20, 0}}, {{-20, 20, 0}}};
    const std::uint32_t indices[] = {0, 1, 2, 0, 2, 3};
    const auto mesh = std::make_shared<Mesh>(corners, indices);
    const auto add = [&](Vector3 place, Colour colour) -> MeshView& {
        Node& node = scene.AddChild("Mesh");
        node.position = place;
        MeshView& view = node.Add<MeshView>();
        view.mesh = mesh;
        view.tint = colour;
        return view;
    };
    add({0, 0, 0}, redColour);
    add({0, 0, 20}, greenColour).Owner().rotation =
        Quaternion::FromAngles({0, 60, 0});         // behind the red one, cuts through the square
    AddSquare(scene, {0, 0, 10}, {0, 0, 1, 0.5f});  // half-transparent, behind the red mesh
    for (const int samples : {1, 4}) {
        camera.target =
            std::make_shared<Target>(size, size, TargetOptions{.depth = true, .samples = samples});
        DrawFrame();
        const Bitmap seen = camera.target->Read();
        EXPECT_EQ(PixelAt(seen, 32, 32), red);
        // Row 60 is above both meshes, which end 20 units from the middle, so only the
        // half-transparent blue over black remains.
        EXPECT_LE(Difference(PixelAt(seen, 32, 60), 0xFF800000), 1);
    }
}

TEST_F(CameraTest, ClosedMeshesShowOnlyTheirOutside) {
    AddShader("Shell", "vec4 Shade(vec4 c) { return c; }", ShaderKind::Closed);
    const MeshVertex corners[] = {{{-20, -20, 0}}, {{20, -20, 0}}, {{20, 20, 0}}, {{-20, 20, 0}}};
    // Seen from the camera, the first triangle runs clockwise and fills the upper left half. The
    // other runs the opposite way and has to stay hidden.
    const std::uint32_t indices[] = {0, 3, 2, 0, 1, 2};  // the second triangle is seen from behind
    Node& node = scene.AddChild("Mesh");
    auto& view = node.Add<MeshView>();
    view.mesh = std::make_shared<Mesh>(corners, indices);
    view.material = std::make_shared<Material>("Shell");
    view.tint = redColour;
    for (const int level : {0, 1}) {  // level 0 draws into a target first, level 1 into the window
        drawQuality.SetLevel(level);
        node.scale.x = 1;
        const Bitmap seen = DrawFrame();
        EXPECT_EQ(PixelAt(seen, 22, 42), red);
        EXPECT_NE(PixelAt(seen, 42, 22), red);
        // Mirroring reverses the direction in which the corners run on the screen. The same
        // triangle must still count as the outside, now in the upper right half.
        node.scale.x = -1;
        const Bitmap mirrored = DrawFrame();
        EXPECT_EQ(PixelAt(mirrored, 42, 42), red);
        EXPECT_NE(PixelAt(mirrored, 22, 22), red);
    }
    drawQuality = {};
}

// At the finest quality, solid meshes are first drawn into a picture whose edges are smoothed. It's
// kept until something in it changes.
TEST_F(CameraTest, SolidMeshesHaveSmoothEdgesInTheWindow) {
    const MeshVertex corners[] = {{{-20, -20, 0}}, {{20, -20, 0}}, {{20, 20, 0}}};
    const std::uint32_t indices[] = {0, 1, 2};
    Node& node = scene.AddChild("Mesh");
    node.Add<MeshView>().mesh = std::make_shared<Mesh>(corners, indices);
    node.Find<MeshView>()->tint = redColour;
    // Leaves the first 16 columns black and puts the world's origin at column 40. The pixel at
    // (50, 22) is then below the slanted edge and (30, 42) above it.
    camera.part = {0.25f, 0, 0.75f, 1};
    camera.background = blueColour;
    const struct {
        int level;
        float scale;
        bool isSmooth;
    } cases[] = {{0, 1, true}, {1, 1, false}, {0, 0.5f, true}};
    for (const auto& [level, scale, isSmooth] : cases) {
        drawQuality = {level, scale};
        const Bitmap seen = DrawFrame();
        // Any colour other than the three pure ones must come from a smoothed edge.
        const int between = int(std::ranges::count_if(seen.pixels, [](std::uint32_t pixel) {
            return pixel != red && pixel != blue && pixel != black;
        }));
        // Checked only at full size, because enlarging a smaller picture can mix colours by
        // itself.
        if (scale == 1) EXPECT_EQ(between > 0, isSmooth) << level;
        EXPECT_EQ(PixelAt(seen, 50, 22), red);
        EXPECT_EQ(PixelAt(seen, 30, 42), blue);
        EXPECT_EQ(PixelAt(seen, 8, 32), black);
    }
    drawQuality = {};
    camera.background = greenColour;  // isn't part of the meshes' picture
    DrawFrame();
    // Two triangles put the kept picture into the window. Moving the mesh makes its own triangle
    // be drawn again, which gives three.
    EXPECT_EQ(renderer.Counts().triangles, 2);
    node.position.x = 1;
    DrawFrame();
    EXPECT_EQ(renderer.Counts().triangles, 3);
}

// Uses no fixture, so nothing sets up off-screen drawing, and the tree has to be closed by hand.
TEST(CameraWithoutPixels, ReportsTheSamePlacesAndEvents) {
    NodeTree tree;
    Camera& camera = tree.AddScene("Scene").Add<Camera>();
    camera.target = std::make_shared<Target>(40, 20);
    camera.height = 20;
    int notices = 0;
    const auto before = Camera::AboutToDraw.Connect([&](Camera&) { ++notices; });
    const auto after = Camera::Drawn.Connect([&](Camera&) { ++notices; });
    DrawCameras();
    EXPECT_EQ(notices, 2);
    // The middle of the 40 by 20 target is (20, 10), and one unit is one pixel, so (5, 5) lands on
    // (25, 15).
    EXPECT_EQ(camera.WorldToScreen({5, 5, 0}), (Vector3{25, 15, 0}));
    // Reading still returns a full picture of 40 * 20 = 800 pixels, all zero.
    EXPECT_EQ(camera.target->Read().pixels, std::vector<std::uint32_t>(800));
    Node& node = tree.AddScene("Other").AddChild("Square");
    node.Add<Square>();
    VisibleList seen;
    seen.Collect(camera);
    // The square is in another scene, yet it is found, because the camera has no root node that
    // limits what it sees.
    EXPECT_EQ(seen.FromFrontToBack().size(), 1u);
    tree.Close();
}
