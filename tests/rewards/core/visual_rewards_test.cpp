#include "RewardCanvasTest.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "engine/input/input.h"
#include "rewards/core/Presents.h"
#include "rewards/core/RewardIcon.h"
#include "rewards/core/RewardPackageContentWidget.h"
#include "rewards/core/RewardPackageIcons.h"
#include "rewards/core/RewardWidget.h"
#include "rewards/core/VisualRewards.h"

namespace {
std::shared_ptr<PresentsRewardPackage> PackageOf(std::initializer_list<const char*> items) {
    const auto package = std::make_shared<PresentsRewardPackage>();
    for (const char* const item : items) {
        GameItemAmount& added = package->gameItemsPackage.items.emplace_back();
        FromText(item, added.id);
        added.amount = 10;
    }
    return package;
}

// The player has 5 of every item in the inventory.
struct Five : IGameItemAmountGetter {
    std::string Domain() const override { return {}; }
    std::optional<int> TryGetAmount(const GameItemId& id) const override {
        return id.domain == "Inventory" ? std::optional(5) : std::nullopt;
    }
};

// Each box holds two coins, except the empty one.
struct Boxes : IVisualRewardItemConverter {
    std::string DomainId() const override { return "MysteryBox"; }
    void ConversionWillStart(const GameItemAmount&) override { ++announced; }
    std::optional<std::vector<GameItemAmount>> TryConvert(const GameItemAmount& item) override {
        EXPECT_EQ(announced, 2) << "all calls come before the first conversion";
        if (item.id.item == "Empty") return std::vector<GameItemAmount>();
        return std::vector<GameItemAmount>{{{"Inventory", "Coin"}, 2}};
    }
    int announced = 0;
};
}  // namespace

TEST(VisualRewards, ShowTheContentsOfBoxesAndTheNewTotals) {
    const Five held;
    Boxes boxes;
    VisualRewardItemConverterRegistry converters;
    converters.Register(boxes);
    EXPECT_THROW(converters.Register(boxes), std::logic_error);
    VisualRewardFactory factory(held, converters);

    const auto package = PackageOf({"MysteryBox.Small", "Inventory.Coin", "MysteryBox.Empty",
                                    "Inventory.Coin", "Fabrics.Silk"});
    std::string seen;
    const auto reward = factory.CreateVisualReward(package);
    for (const VisualRewardItem& item : reward->items)
        seen +=
            Format("{0} {1}-{2} ", ToText(item.itemAmount.id), item.startAmount, item.endAmount);
    EXPECT_EQ(seen,
              "Inventory.Coin 5-7 Inventory.Coin 5-15 Inventory.Coin 5-15 Fabrics.Silk 0-10 ");
    EXPECT_EQ(reward->rewardPackage, package);
}

namespace {
struct PackagesTest : RewardCanvasTest {
    PackagesTest() {
        files["Rewards/RewardIconDatabase"] = R"({ icons: [
            { context: "Default", iconTemplate: "Icon" }, { context: "Package", iconTemplate: "Icon" }] })";
        files["Icon"] =
            R"({ place: {}, RewardIcon: { item: "Item", amount: "Item", unlimited: "Item" },
            children: { Item: { GameItemWidget: {}, Text: {} } } })";
        files["RewardsPresents/SingleItem"] =
            R"({ SingleItemVisuals: { shown: "Shown" }, children: { Shown: {} } })";
        files["RewardsPresents/Present"] =
            R"({ place: {}, Figure: { figure: "plain" }, PresentVisuals: { figure: "." } })";
        files["Figures/plain"] = "{}";
    }

    std::string Seen() {
        if (!widget.Owner().Active()) return "hidden";
        if (widget.Owner().FindBelow<PresentVisuals>()) return "parcel";
        if (!widget.Owner().FindBelow<SingleItemVisuals>()) return "nothing";
        return widget.Owner().FindBelow<RewardIcon>() ? "icon" : "icon of another room";
    }

    RewardPackageIconFactory packageIcons;
    const RewardsPresentsSystem presents{packageIcons, icons.iconFactory};
    const RewardPackageWidgetController controller{packageIcons};
    RewardPackageWidget& widget =
        *Show("{ place: {}, RewardPackageWidget: {} }").Find<RewardPackageWidget>();
};
}  // namespace

TEST_F(PackagesTest, OnlySingleItemsWithAnIconAreShownWithoutAParcel) {
    EXPECT_EQ(Seen(), "hidden");
    struct Boxes : IRewardIconFactory {
        std::unique_ptr<Node> TryCreateIcon(RewardIconContext,
                                            const GameItemAmount& item) override {
            if (item.id.domain != "MysteryBox") return nullptr;
            auto box = std::make_unique<Node>("Box");
            box->AddRectangle();
            return box;
        }
        std::optional<std::string> TryGetItemName(const GameItemAmount&) const override {
            return {};
        }
    } boxes;
    icons.iconFactory.Register(boxes);
    const struct {
        std::initializer_list<const char*> items;
        const char* seen;
    } cases[] = {{{"Inventory.Coin"}, "icon"},
                 {{"Outfits.Coat"}, "icon"},
                 {{"MysteryBox.Small"}, "icon of another room"},
                 {{"Makeups.Red"}, "parcel"},
                 {{"Inventory.Coin", "Inventory.star"}, "parcel"},
                 {{}, "parcel"}};
    for (const auto& c : cases) {
        widget.SetPackage(PackageOf(c.items));
        EXPECT_EQ(Seen(), c.seen) << (c.items.size() ? *c.items.begin() : "");
    }
    const auto always = PackageOf({"Inventory.Coin"});
    always->usePresentForSingleRewardType = true;
    widget.SetPackage(always);
    EXPECT_EQ(Seen(), "parcel");

    struct Other : PresentsRewardPackage {};
    widget.SetPackage(std::make_shared<Other>());
    EXPECT_EQ(Seen(), "hidden") << "derived classes need a provider of their own";
}

// The click is only raised when the finger is lifted, maybe much later, and never if the finger was
// moved away.
TEST_F(PackagesTest, ATouchThatClosesTheBubbleDoesNotOpenItAgain) {
    files["Rewards/PackageContentWidgetPopup"] =
        R"({ place: {}, RewardPackageContentWidgetPopup: { pivot: "Bubble", arrowTop: "Up",
        arrowBottom: "Down", items: "Bubble" }, children: { Bubble: { place: {} }, Up: {}, Down: {} } })";
    const RewardPackageContentWidgetHandler handler(icons.iconFactory);
    Node& present = Show(R"({ place: {}, RewardPackageWidget: {},
        RewardPackageContentWidget: { package: ".", pivot: "." } })");
    present.Find<RewardPackageWidget>()->SetPackage(
        PackageOf({"Inventory.Coin", "Inventory.star"}));
    Event<>& clicked = present.Find<RewardPackageContentWidget>()->Clicked;
    const auto isOpen = [&] {
        Frames(8);
        return present.FindBelow<RewardPackageContentWidgetPopup>() != nullptr;
    };
    const auto isOpenAfterTouchOf = [&](int frames, bool clicks = true) {
        frameClock.unscaledTime += 1;  // no double click
        input.PressButton(PointerButton::Left);
        for (int i = 0; i <= frames; ++i) {
            if (i == frames) input.PressButton(PointerButton::Left, false);
            input.NextFrame();
            if (i == frames && clicks) clicked.Raise();
            Frames(1);
        }
        input.NextFrame();
        return isOpen();
    };
    for (const int frames : {0, 1, 20}) {
        EXPECT_TRUE(isOpenAfterTouchOf(frames)) << frames;
        EXPECT_FALSE(isOpenAfterTouchOf(frames)) << frames;
    }
    EXPECT_TRUE(isOpenAfterTouchOf(1));
    EXPECT_FALSE(isOpenAfterTouchOf(1, false));
    clicked.Raise();
    EXPECT_TRUE(isOpen()) << "clicked with a key";
    input.PressKey(Key::Escape);
    input.NextFrame();
    Frames(1);
    input.PressKey(Key::Escape, false);
    input.NextFrame();
    EXPECT_FALSE(isOpen());
}

TEST_F(PackagesTest, IconsFillEvenRowsAtTheLargestSizeThatFits) {
    const struct {
        int count;
        const char* places;  // for each icon: x and y of its centre, and its width
    } cases[] = {{1, "0 0 100"},
                 {2, "-50 0 100, 50 0 100"},
                 {5, "-100 50 100, 0 50 100, 100 50 100, -50 -50 100, 50 -50 100"},
                 {7, "-80 80 80, 0 80 80, 80 80 80, -40 0 80, 40 0 80, -40 -80 80, 40 -80 80"}};
    for (const auto& c : cases) {
        Node& rows = Show(
            "{ place: { width: 300, height: 240 }, RewardRows: { width: 50, height: 50, largest: 2 "
            "} }");
        for (int i = 0; i < c.count; ++i) rows.AddChild("Icon");
        std::string places;
        for (const Node* const icon : rows.Children()) {
            const Vector3 place = icon->WorldPosition() - screen.WorldPosition();
            places += Format("{0}{1} {2} {3}", places.empty() ? "" : ", ", place.x, place.y,
                             icon->GetRectangle().Size().x);
        }
        EXPECT_EQ(places, c.places);
    }
}
