#include "cloud/profiles/AvatarFrameRequirements.h"
#include "cloud/profiles/NameToShow.h"
#include "cloud/profiles/PersonRow.h"
#include "cloud/profiles/ProfileAvatarsSystem.h"
#include "cloud/profiles/RandomNames.h"
#include "cloud/profiles/UserImageWidget.h"
#include "cloud/profiles/UserImages.h"
#include "engine/canvas/image.h"
#include "engine/canvas/register.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_ctrl.h"

#include <gtest/gtest.h>

namespace {
const Picture sailorPicture, bakerPicture, sea, plain, highlight;

struct TwoFaces : IProfileAvatarAssetsFactory {
    bool AreAssetsReady() const override { return true; }
    const AvatarSpriteContainer* GetAvatarSpriteContainer() const override { return &faces; }
    const AvatarFrameContainer* GetAvatarFrameContainer() const override { return &frames; }

    AvatarSpriteContainer faces{{"baker", &bakerPicture, &plain},
                                {{"sailor", &sailorPicture, &sea}}};
    AvatarFrameContainer frames{{"brass"}, {{"thread"}, {"waves"}}};
};

// Some pictures take longer, such as those from the web.
struct SlowPictures : IUserImageProvider {
    std::string_view Type() const override { return "slow"; }
    Routine UpdateUserImage(std::string, Ref<IUserImageWidget> widget) override {
        widget->ShowLoading();
        for (int i = 0; i < 3; ++i) co_yield NextStep;
        widget->ShowTexture(nullptr);
    }
};

constexpr auto widgetText = R"({
    LifecycleBroadcaster: {},
    UserImageWidget: { spriteIcon: "Sprite", textureIcon: "Texture", loadingImagePivot: "Loading", defaultAvatarPivot: "Nobody", avatarBackground: "Behind",
                       selectedFrameBottom: "Chosen", selectedFrameTop: "Chosen", defaultFrameBottom: "Mount", defaultFrameTop: "Mount" },
    children: { Behind: { Image: {} }, Nobody: {}, Loading: { active: false }, Sprite: { active: false, Image: {} }, Texture: { active: false, TextureImage: {} },
                Chosen: { active: false }, Mount: {} } })";
constexpr auto personText = R"({
    LifecycleBroadcaster: {}, PersonRow: { face: "Face", name: "Name" },
    children: { Face: { like: "Widget" }, Name: { Text: {} } } })";

struct PicturesTest : testing::Test {
    static void SetUpTestSuite() {
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterCanvas();
        RegisterComponent<LifecycleBroadcaster>("LifecycleBroadcaster");
        RegisterComponent<UserImageWidget>("UserImageWidget");
        RegisterComponent<PersonRow>("PersonRow");
    }

    PicturesTest() {
        FiberCtrl::Begin();
        images.images.Register(slow);
    }
    ~PicturesTest() override {
        FiberCtrl::AbandonAll();
        tree.Close();
    }

    void Frame() {
        FiberCtrl::Step();
        tree.Update();
        tree.DeleteDestroyed();
    }
    void Show(const std::string& type, const std::string& id) {
        images.updater.UpdateUserImageWidget({type, id, "gold"}, widget);
    }
    // The parts that are visible.
    std::string Shown() const {
        std::string shown;
        for (const char* const part : {"Nobody", "Loading", "Texture", "Sprite"})
            if (widget->Root().FindNode(part)->Active()) shown += part + std::string(" ");
        const Picture* const face = widget->Root().FindNode("Sprite")->Find<Image>()->picture;
        if (shown == "Sprite ") shown = face == &sailorPicture ? "sailor" : "baker";
        return shown;
    }
    const Picture* Behind() const {
        return widget->Root().FindNode("Behind")->Find<Image>()->picture;
    }

    NodeTree tree;
    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        return path == "Person" ? personText : widgetText;
    }};
    TwoFaces assets;
    SlowPictures slow;
    UserImagesSystem images;
    ProfileAvatarsSystem avatars{assets, images.images, images.frames};
    IUserImageWidget* widget =
        templates.Copy("Widget", tree.CurrentScene())->Find<IUserImageWidget>();
};
}  // namespace

TEST_F(PicturesTest, TheNewestCallWins) {
    Show("game", "sailor");
    EXPECT_EQ(Shown(), "sailor");
    Show("game", "moth");
    EXPECT_EQ(Shown(), "baker") << "unknown pictures are replaced by the default";
    Show("google", "sailor");
    EXPECT_EQ(Shown(), "Nobody ");

    Show("slow", "");
    EXPECT_EQ(Shown(), "Nobody Loading ");
    for (const auto& [type, shown] : {std::pair("game", "sailor"), {"google", "Nobody "}}) {
        Show("slow", "");
        Show(type, "sailor");
        for (int i = 0; i < 5; ++i) Frame();
        EXPECT_EQ(Shown(), shown) << "no late picture replaces it";
    }
    Show("slow", "");
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(Shown(), "Texture ");

    assets.faces.defaultAvatarSprite = {};
    EXPECT_EQ(avatars.profileAvatars.GetAllAvatarSprites().size(), 1u);
    Show("game", "moth");
    EXPECT_EQ(Shown(), "Nobody ");

    Show("slow", "");
    images.updater.NotifyUserImageWidgetRemoved(*widget);
    widget->Root().Destroy();
    for (int i = 0; i < 5; ++i) Frame();
    images.updater.UpdateUserImageWidget({"game", "sailor", ""}, nullptr);
}

TEST_F(PicturesTest, TheBackgroundFollowsItsPicture) {
    widget->UseAvatarSpecificBackgroundImage();
    EXPECT_EQ(Behind(), nullptr) << "the highlighted one, which has no picture here";
    Show("game", "sailor");
    EXPECT_EQ(Behind(), &sea);
    Show("game", "baker");
    EXPECT_EQ(Behind(), &sea) << "the background is only changed once";
    widget->UseAvatarSpecificBackgroundImage();
    EXPECT_EQ(Behind(), &plain);
    Show("google", "");
    widget->UseAvatarSpecificBackgroundImage();
    EXPECT_EQ(Behind(), nullptr) << "the baker's background is only for the baker";
}

TEST_F(PicturesTest, RowsCanBeFilledWhileInactive) {
    Node& list = tree.CurrentScene().AddChild("List");
    list.SetActive(false);
    Node& row = *templates.Copy("Person", list);
    row.Find<PersonRow>()->Show("<b>Ada</b>", {.Id = "sailor", .Type = "game"});
    list.SetActive(true);
    widget = row.FindBelow<IUserImageWidget>();
    EXPECT_EQ(Shown(), "sailor");
    EXPECT_EQ(Behind(), &sea);
    row.Find<PersonRow>()->Show("Bo", {});
    EXPECT_EQ(Shown(), "Nobody ");
    EXPECT_EQ(row.FindNode("Name")->Find<Text>()->Get(), "Bo");
}

TEST_F(PicturesTest, FrameNeedsAllItsConditions) {
    struct Condition : IAvatarFrameRequirement {
        explicit Condition(std::string frame) : frame(std::move(frame)) {}
        std::string FrameID() const override { return frame; }
        bool IsRequirementMet() const override { return isMet; }
        void Set(bool met) {
            isMet = met;
            AvatarFrameRequirementChanged.Raise(frame, met);
        }
        const std::string frame;
        bool isMet = false;
    } first("waves"), second("waves"), unknown("moth");
    for (Condition* const one : {&first, &second, &unknown})
        avatars.avatarFrameRequirementRepository.AddFrameRequirement(*one);
    std::string told;
    const Connection kept =
        avatars.avatarFrameAccessibility.AvatarFrameAccessibilityChanged.Connect(
            [&](const std::string& frame, bool isAccessible) {
                told += frame + (isAccessible ? "+ " : "- ");
            });
    const auto canHave = [&](const char* frame) {
        return avatars.avatarFrameAccessibility.IsAvatarFrameAccessible(frame);
    };
    EXPECT_TRUE(canHave("thread") && canHave("") && !canHave("waves"));
    first.Set(true);
    EXPECT_EQ(told, "");
    EXPECT_FALSE(canHave("waves"));
    second.Set(true);
    unknown.Set(true);
    EXPECT_TRUE(canHave("waves"));
    first.Set(false);
    second.Set(false);
    EXPECT_EQ(told, "waves+ waves- waves- ");
}

TEST(Names, AreShownInOneLineOfLetters) {
    const std::pair<std::string, std::string> cases[] = {
        {"ゆき", "ゆき"},
        {"Zoë\nof the\u2028quay", "Zoë of the quay"},
        {"<size=9>", "<\u2060size=9>"},
        {std::string(10'000, 'o'), std::string(20, 'o') + "…"},
    };
    for (const auto& [name, shown] : cases) EXPECT_EQ(NameToShow(name), shown);
}

TEST(Names, AreChosenByTheirSeed) {
    const RandomNamesProvider names;
    EXPECT_EQ(names.GetRandomName("magic-1"), "Winifred");
    std::set<std::string> all;
    for (int seed = 0; seed < 5000; ++seed) all.insert(names.GetRandomName(std::to_string(seed)));
    EXPECT_EQ(all.size(), 164u) << "one occurs twice";
    EXPECT_TRUE(all.contains("Wrenna"));
}
