#include "engine/canvas/image.h"
#include "engine/images/bitmap.h"
#include "story/cameras/still_camera.h"
#include "story/reveals/byhand/InteractiveTransitionTutorialHandController.h"
#include "story/reveals/byhand/InteractiveTransitionView.h"
#include "story/reveals/byhand/PeelSprite.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterChangesByHandClasses();

namespace {
using Type = InteractiveCustomizationTransitionType;
constexpr std::uint32_t old = 0xFF0000FF;

// The screen has 1080 by 1920 pixels, and the canvas has as many units.
struct ChangesByHand : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterChangesByHandClasses(), true);
        ASSERT_TRUE(registered);
    }
    ChangesByHand() {
        const std::string common = R"(picture: "Picture", tutorialHandController: "Picture",
            text: "Words", )";
        const std::string picture = R"(Words: { Text: {} }, Picture: { Canvas: {}, PictureFrame: {},
            InteractiveTransitionTutorialHandController: { handSkelda: "Hand", handPivot: "Hand" },
            children: { Old: { TextureImage: {} }, New: { TextureImage: {} }, Pieces: {},
                        Hand: { place: { width: 0, height: 0 }, Figure: {} } } } )";
        const auto add = [&](const std::string& name, const std::string& members) {
            files[name] = "{ place: {}, Canvas: {}, " + name + "InteractiveTransitionView: { " +
                          common + members + " }, children: { " + picture + " } }";
        };
        add("Paint", R"(image: "Old")");
        add("Peel", R"(fullScreenRawImage: "Old", sticker: "Pieces", peelSprite: "Sticker")");
        add("Tap", R"(beforeImage: "Old", afterImage: "New", pieces: "Pieces", outlines: "Pieces",
                      sprite: "Piece")");
        files["Piece"] = R"({ TapSprite: { renderer: "." }, TextureImage: {} })";
        files["Sticker"] = R"({ PeelSprite: { frontSprite: "Front", backSprite: "Back",
            shadowSprite: "Shade", dropSprite: "Drop" }, children: { Front: { TextureImage: {} },
            Drop: { TextureImage: {} }, Back: { TextureImage: {} }, Shade: { TextureImage: {} } } })";
    }

    // The change consists of these parts, in fractions of the picture from its lower left corner.
    InteractiveTransitionView& Begin(const std::string& name, Type type,
                                     const std::vector<Rect>& parts) {
        auto& shown = CreateView<InteractiveTransitionView>(name);
        shown.Init(type, "");
        Bitmap picture(512, 512);
        for (const Rect& part : parts)
            for (int y = 0; y < 512; ++y)
                for (int x = 0; x < 512; ++x)
                    if (part.Contains({float(x) / 512, float(y) / 512}))
                        picture.At(x, 511 - y) = old;
        InteractiveCustomizationTransitionAnimationData data;
        data.BeforePixels = data.AfterPixels = std::make_shared<Bitmap>(picture);
        data.BeforeTexture = data.AfterTexture = std::make_shared<Texture>(picture);
        data.DifferencesGenerated = true;
        shown.SetTextures(data);
        framework.viewPresentation.ShowView(shown);
        for (int i = 0; i < 3; ++i) Frame();
        shown.SetViewCamera(*stack.FindLayer(shown)->GetCamera()->VellumCamera());
        view = shown;
        player.Start(shown.RemoveFlow());
        Frames(3);
        return shown;
    }
    void Frames(int count) {
        for (; count > 0; --count) {
            frameClock.time += double(frameClock.step);
            Frame();
        }
    }
    void MoveTo(Vector2 part) { input.MovePointer(view->Frame().PictureToScreen(part)); }
    void Tap(Vector2 part) {
        MoveTo(part);
        Press(part * Vector2{1080, 1920});
        Frames(1);
    }
    // True if everything is revealed within this time.
    bool IsDoneWithin(float seconds) {
        for (; seconds > 0 && !player.IsTerminated(); seconds -= frameClock.step) Frames(1);
        return player.IsTerminated();
    }
    void Drag(const std::vector<Vector2>& way, int framesEach) {
        MoveTo(way[0]);
        input.PressButton(PointerButton::Left);
        Frames(1);
        for (std::size_t i = 1; i < way.size(); ++i)
            for (int frame = 1; frame <= framesEach; ++frame) {
                MoveTo(LerpNoClamp(way[i - 1], way[i], float(frame) / float(framesEach)));
                Frames(1);
            }
    }
    void ReleaseButton() {
        input.PressButton(PointerButton::Left, false);
        Frames(1);
    }

    Ref<InteractiveTransitionView> view;
    Fiber player;
};

struct FlatCamera : StillCamera {
    Camera* TryGetCamera() override { return camera; }
    Vector3 WorldToViewportPoint(Vector3 place) override { return camera->WorldToViewport(place); }
    Camera* camera = &NodeTree::Current().CurrentScene().AddChild("Place").Add<Camera>();
};
}  // namespace

TEST_F(ChangesByHand, PiecesAreTappedAway) {
    for (const Type type : {Type::TapToRemove, Type::TapToPlace}) {
        Begin("Tap", type, {{0.1f, 0.1f, 0.2f, 0.2f}, {0.6f, 0.6f, 0.2f, 0.2f}});
        Tap({0.45f, 0.45f});
        EXPECT_EQ(view->WorkLeft(), 1) << "nothing is there";
        Tap({0.7f, 0.7f});
        EXPECT_EQ(view->WorkLeft(), 0.5f);
        EXPECT_FALSE(IsDoneWithin(3)) << "one is left";
        const Vector2 next = view->NextStroke().at(0);
        EXPECT_NEAR(next.x, 0.2f, 0.01f);
        Tap(next);
        EXPECT_TRUE(IsDoneWithin(3));
        view->Root().Destroy();
    }
    Begin("Tap", Type::TapToRemove, {});
    EXPECT_TRUE(IsDoneWithin(0.5f)) << "nothing to do";
}

TEST_F(ChangesByHand, AFingerRubsTheOldLookAway) {
    Begin("Paint", Type::Paint, {{0, 0, 0.5f, 0.5f}, {0.7f, 0, 0.3f, 0.5f}});
    Drag({{0.5f, 0.9f}, {0.6f, 0.8f}}, 3);
    ReleaseButton();
    EXPECT_EQ(view->WorkLeft(), 1);
    Drag(view->NextStroke(), 2);
    ReleaseButton();
    EXPECT_GT(view->WorkLeft(), 0.3f) << "the other piece is left";
    Drag(view->NextStroke(), 2);
    EXPECT_LT(view->WorkLeft(), 0.1f);
    EXPECT_TRUE(IsDoneWithin(2.2f)) << "the rest fades by itself";
}

TEST_F(ChangesByHand, AStickerIsPulledOffOrFallsBack) {
    Begin("Peel", Type::Peel, {{0.1f, 0.3f, 0.8f, 0.4f}});
    Drag({{0.5f, 0.9f}, {0.9f, 0.9f}}, 5);
    EXPECT_EQ(view->WorkLeft(), 1) << "the finger was next to the sticker";
    ReleaseButton();
    Drag({{0.25f, 0.5f}, {0.7f, 0.5f}}, 6);
    EXPECT_LT(view->WorkLeft(), 0.9f);
    EXPECT_GT(view->WorkLeft(), 0);
    ReleaseButton();
    Frames(20);
    EXPECT_EQ(view->WorkLeft(), 1) << "it was released too early";
    Drag({{0.15f, 0.5f}, {1.4f, 0.52f}}, 12);
    EXPECT_EQ(view->WorkLeft(), 0);
    EXPECT_TRUE(IsDoneWithin(3)) << "it flies away";
}

TEST_F(ChangesByHand, PullShownByTheHandRemovesAnySticker) {
    for (const Vector2 window : {Vector2{1080, 1920}, {1920, 1080}, {2560, 1080}})
        for (const Rect& sheet : {Rect{0.1f, 0.3f, 0.8f, 0.4f},
                                  {0.4f, 0.2f, 0.3f, 0.6f},
                                  {0.2f, 0.45f, 0.6f, 0.1f},
                                  {0.45f, 0.1f, 0.1f, 0.8f}}) {
            SCOPED_TRACE(ToText(window) + ": " + ToText(sheet.Low()) + ToText(sheet.Size()));
            screenSize = window;
            Begin("Peel", Type::Peel, {sheet});
            const std::vector<Vector2> pull = view->NextStroke();
            const Vector2 canvas = view->Frame().Size(), half{0.5f, 0.5f};
            const Node& hand = *view->Root().FindNode("Picture/Hand");
            float fromStart = 1e9f, fromEnd = 1e9f;
            for (int i = 0; i < 60; ++i) {
                Frames(1);
                const Vector2 place(hand.position);
                fromStart = std::min(fromStart, Length(place - canvas * (pull.front() - half)));
                fromEnd = std::min(fromEnd, Length(place - canvas * (pull.back() - half)));
            }
            EXPECT_LT(std::max(fromStart, fromEnd), 1);
            Drag(pull, 12);
            ReleaseButton();
            EXPECT_TRUE(IsDoneWithin(5));
            view->Root().Destroy();
        }
}

TEST_F(ChangesByHand, HandShowsTheGestureAfterAPause) {
    Begin("Tap", Type::TapToRemove, {{0.1f, 0.1f, 0.2f, 0.2f}});
    auto& hand = *view->Root().FindBelow<InteractiveTransitionTutorialHandController>();
    EXPECT_FALSE(hand.IsAnimating());
    Frames(12);
    EXPECT_TRUE(hand.IsAnimating());
    hand.ShowDragGesture({0.25f, 0.5f}, {0.75f, 0.5f}, 0.25f);
    Node& pivot = *view->Root().FindNode("Picture/Hand");
    float highest = 0;
    for (int i = 0; i < 36; ++i) {
        Frames(1);
        highest = std::max(highest, pivot.position.y);
    }
    EXPECT_TRUE(pivot.Active());
    EXPECT_NEAR(highest, 540 * 0.25f, 5) << "it weaves to both sides";
    hand.ShowTapGesture({0.5f, 0.5f});
    for (int i = 0; i < 18; ++i) {
        Frames(1);
        EXPECT_TRUE(pivot.Active()) << "it rests where it has tapped";
    }
    hand.StopGestures();
    EXPECT_FALSE(pivot.Active());
    view->AnswerWithFirstOption();
    EXPECT_TRUE(IsDoneWithin(0.2f)) << "somebody is in a hurry";
}

// A wide window shows more of the place on both sides, and the picture must stay over the same
// part.
TEST_F(ChangesByHand, PicturesStayOverThePlaceWhenTheWindowChanges) {
    FlatCamera place;
    Begin("Paint", Type::Paint, {{0, 0, 1, 1}});
    view->Frame().OnPictureTaken(place);
    EXPECT_NEAR(view->Frame().ScreenToPicture({270, 480}).x, 0.25f, 1e-3f);
    screenSize = {1920, 1080};
    Frames(2);
    const float width = 1080.0f / 1920 * 1080;  // of the picture, in pixels
    const Vector2 corner = view->Frame().PictureToScreen({0, 0}),
                  other = view->Frame().PictureToScreen({1, 1});
    EXPECT_NEAR(corner.x, 960 - width / 2, 0.5f);
    EXPECT_NEAR(other.x, 960 + width / 2, 0.5f);
    EXPECT_NEAR(corner.y, 0, 0.5f);
    EXPECT_NEAR(other.y, 1080, 0.5f);
}

TEST_F(ChangesByHand, PartsOutsideANarrowWindowCountAsDone) {
    const std::pair<const char*, Type> cases[] = {{"Paint", Type::Paint},
                                                  {"Tap", Type::TapToRemove}};
    for (const auto& [name, type] : cases) {
        screenSize = {1920, 1080};
        Begin(name, type,
              {{0, 0.4f, 0.2f, 0.2f}, {0.4f, 0.4f, 0.2f, 0.2f}, {0.8f, 0.4f, 0.2f, 0.2f}});
        FlatCamera place;
        view->Frame().OnPictureTaken(place);
        screenSize = {1080, 1920};
        Frames(3);
        EXPECT_NEAR(view->WorkLeft(), 1.0f / 3, 0.02f) << name;
        for (const Vector2 part : view->NextStroke()) {
            EXPECT_GT(view->Frame().PictureToScreen(part).x, 0) << name;
            EXPECT_LT(view->Frame().PictureToScreen(part).x, 1080) << name;
        }
        view->Root().Destroy();
        player.Terminate();
    }
}
