/*
 * Builds shop views from small layouts held in memory and checks what a player would see. The
 * fixture fills files with layouts, CreateView turns a path into a view, Initialize gives it
 * packs, and Seen flattens the visible children of a node into one string for comparison. A pack's
 * StyleId selects its layout through the collection files, its purchase supplies amounts and
 * icons, and the price text comes from the formatter. One test steps frames to follow the animated
 * replacement of the content.
 */
#include "economy/shop/IPurchasePriceFormatter.h"
#include "economy/shop/view/ShopView.h"
#include "economy/shop/view/ShopViews.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

void RegisterShopViewClasses();

namespace {
// Names the icon node after the item, which lets Seen list the icons of a pack by item name.
struct NamedIcons : IRewardIconFactory {
    std::unique_ptr<Node> TryCreateIcon(RewardIconContext, const GameItemAmount& item) override {
        return std::make_unique<Node>(item.id.item);
    }
};

struct OnePrice : IPurchasePriceFormatter {
    void RegisterPriceFormatter(const IPurchasePriceFormatterSource&) override {}
    std::string GetFormattedPrice(const Purchase&) const override { return "a smile"; }
    float GetPrice(const Purchase&) const override { return 0; }
    float GetPricePerItem(const Purchase&) const override { return 0; }
};

struct ShopViewTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        // Googletest calls this hook again when tests are repeated in one process; the static flag
        // survives and keeps the registration to a single call.
        if (!std::exchange(registered, true)) RegisterShopViewClasses();
    }

    ShopViewTest() {
        // Shared opening of both pack layouts. It leaves the braces of children open, so the text
        // after it adds more nodes and then closes children and the root.
        const std::string item = R"(place: {}, Group: {}, children: { Buy: { Text: {} }, )";
        files["Shop/Gem"] =
            "{ GemPackItem: { buyButtonText: 'Buy', gemAmountText: 'Amount', "
            "canvasGroup: '.' }, " +
            item + "Amount: { Text: {} } } }";
        std::string parts;
        // The order of these nodes is the order in which Seen reports them, so it is part of the
        // expected text.
        for (const char* text : {"Title", "Subtitle", "Gems", "Minutes"})
            parts += std::string(text) + ": { Text: {} }, ";
        parts += "Goods: { GameItemRewardInstantiator: { icons: 'Goods' } }, Clock: {}, ";
        files["Shop/Special"] =
            "{ ShopSpecialPackItem: { buyButtonText: 'Buy', canvasGroup: '.', titleText: 'Title', "
            "subtitleText: 'Subtitle', gemsContainer: 'Gems', gemsText: 'Gems', goods: 'Goods', "
            "unlimitedBoosterTimerContainer: 'Clock', "
            "unlimitedBoosterTimeText: 'Minutes' }, " +
            item + parts + "} }";
        files["Shop/GemPacks/GemPackCollection"] =
            "{ viewItems: [{ id: 'Gem', item: 'Shop/Gem' }] }";
        files["Shop/SpecialPacks/SpecialPackCollection"] =
            "{ viewItems: [{ id: 'Special', item: 'Shop/Special' }] }";
        files["Shop/ShopView"] = R"({ place: {}, Canvas: {}, Group: {},
            ShopView: { scrollRect: 'List', specialPackPivot: 'Specials', gemPackPivot: 'Gems',
                contentCanvasGroup: '.', contentRectTransform: 'Packs', expandButton: 'More',
                contentOutAnimation: 'Leave' },
            children: { List: { ScrollView: { content: 'Packs' }, children: { Packs: { place: {}, children: { Specials: {}, Gems: {} } } } },
                More: {}, Leave: { SceneObjectAnimator: { target: '.' }, WidgetColorAnimation: { colour: '#FFFFFF00', curve: { keys: [{}, { time: 0.1, value: 1 }] } } } } })";
        files["Shop/ShopRewardView"] =
            "{ place: {}, Canvas: {}, ShopRewardView: { coinsIcon: 'Icon', coinsAmount: 'Amount' "
            "}, "
            "children: { Icon: { Image: {} }, Amount: { Text: {} } } }";
        // Must come last: the layouts above are written with single quotes to spare escapes and
        // get their double quotes here. No layout text may therefore contain an apostrophe.
        for (auto& [path, text] : files) std::ranges::replace(text, '\'', '"');
    }

    static std::shared_ptr<Purchase> Goods(std::vector<GameItemAmount> items) {
        return std::make_shared<FreePurchase>(GameItemsPackage{.items = std::move(items)});
    }
    static GameItemAmount Item(std::string name, int amount) {
        return {{"Inventory", std::move(name)}, amount};
    }

    // Names and texts of the visible children of a node.
    static std::string Seen(Node& node) {
        std::string seen;
        for (const Node* const child : node.Children())
            if (child->Active()) {
                // Find looks at the node itself: the packs listed as "a b c " below have texts
                // deeper down, yet show none here.
                const Text* const text = child->Find<Text>();
                seen += child->name + (text ? "=" + text->Get() : "") + " ";
            }
        return seen;
    }

    NamedIcons icons;
    const GameItemRewardInstantiatorLifecycleHandler rows{icons};
    OnePrice prices;
    std::unique_ptr<ISceneObjectAnimationPlayer> player =
        std::make_unique<AutonomousAnimationPlayer>(motion.playerFactory.CreatePlayer());
};
}  // namespace

TEST_F(ShopViewTest, PacksShowTheirContents) {
    // Twelve entries give nine icons. Coins go to the Gems text, BoosterShuffle is absent from the
    // expected icons, and the second BoosterBomb_Unlimited adds none. The time reads 15m, the 900
    // seconds of BoosterRocket_Unlimited; the repeated bomb entry of 60 seconds doesn't bring it
    // down to a minute.
    const ShopSpecialPackConfig full{.Id = "full",
                                     .StyleId = "Special",
                                     .Title = "Parcel",
                                     .Subtitle = "Heavy",
                                     .purchase = Goods({Item("Coin", 900),
                                                        {{"LivesManager", "UnlimitedLives"}, 3600},
                                                        Item("BoosterBomb", 1),
                                                        Item("BoosterRocket", 2),
                                                        Item("BoosterMagic", 3),
                                                        Item("BoosterCross", 4),
                                                        Item("BoosterShuffle", 5),
                                                        Item("BoosterBomb_Unlimited", 1800),
                                                        Item("BoosterRocket_Unlimited", 900),
                                                        Item("BoosterMagic_Unlimited", 3600),
                                                        Item("BoosterBomb_Unlimited", 60),
                                                        {{"Accessories", "hat"}, 1}})};
    const ShopSpecialPackConfig plain{.Id = "plain",
                                      .StyleId = "Special",
                                      .Title = "Letter",
                                      .purchase = Goods({Item("Coin", 5)})};

    auto& view = CreateView<ShopView>("Shop/ShopView");
    // No collection has a style Foo, so that pack is skipped while the others still appear.
    view.Initialize({{full, plain, {.Id = "odd", .StyleId = "Foo", .purchase = Goods({})}},
                     {{.Id = "coins", .StyleId = "Gem", .purchase = Goods({Item("star", 3)})}}},
                    {prices, *player}, true);
    EXPECT_EQ(Seen(*view.FindPack("full")),
              "Buy=a smile Title=Parcel Subtitle=Heavy Gems=900 Minutes=15m Goods Clock ");
    EXPECT_EQ(Seen(*view.FindPack("full")->FindNode("Goods")),
              "UnlimitedLives BoosterBomb BoosterRocket BoosterMagic BoosterCross "
              "BoosterBomb_Unlimited BoosterRocket_Unlimited BoosterMagic_Unlimited hat ");
    const std::string letter = Seen(*view.FindPack("plain"));
    // Minutes is a sibling of Clock, not its child, so hiding Clock doesn't hide it and it is left
    // out of this list.
    for (const char* hidden : {"Subtitle", "Clock"})
        EXPECT_EQ(letter.find(hidden), letter.npos) << letter;
    EXPECT_EQ(Seen(*view.FindPack("coins")), "Buy=a smile Amount=0 ") << "no coins in it";
    EXPECT_FALSE(view.FindPack("odd"));
}

TEST_F(ShopViewTest, ExpandingRestartsTheAnimation) {
    std::vector<ShopGemPackConfig> all;
    for (const char* id : {"a", "b", "c"})
        all.push_back({.Id = id, .StyleId = "Gem", .purchase = Goods({})});
    auto& view = CreateView<ShopView>("Shop/ShopView");
    // The last argument goes with the expand button: More is visible after true here and hidden
    // after false below.
    view.Initialize({{}, {all[0], all[1]}}, {prices, *player}, true);
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_FALSE(view.AwaitsAnswer());
    EXPECT_TRUE(view.Root().FindNode("More")->Active());
    view.UpdateContentAnimated({{}, all}, false);
    EXPECT_TRUE(view.FindPack("a")) << "the old packs fade first";
    // Enough frames to outlast the animation under Leave, whose last key is at 0.1 seconds.
    for (int i = 0; i < 40; ++i) Frame();
    EXPECT_TRUE(view.AwaitsAnswer());
    // The content is replaced, not extended: packs left over would read "a b a b c ".
    EXPECT_EQ(Seen(*view.Root().FindNodes("Gems").at(0)), "a b c ");
    EXPECT_FALSE(view.Root().FindNode("More")->Active());
    // The fade has to be undone, or the new packs would stay invisible.
    EXPECT_EQ(view.Root().Find<CanvasGroup>()->alpha, 1);
}

TEST_F(ShopViewTest, ARewardOfCoinsAloneHasAnIcon) {
    auto& view = CreateView<ShopRewardView>(ShopRewardView::path);
    // The purchase lives until the end of this statement, so the view must take what it shows
    // during Initialize.
    view.Initialize(*Goods({Item("Coin", 500)}));
    EXPECT_EQ(Seen(view.Root()), "Icon Amount=500 ");
    // The same view is filled again: with a star beside the coins the icon must go away, so
    // Initialize can't count on a fresh layout.
    view.Initialize(*Goods({Item("Coin", 700), Item("star", 1)}));
    EXPECT_EQ(Seen(view.Root()), "Amount=700 ");
}
