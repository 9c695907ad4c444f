// Outfits: what they cost, how they're sold, and which ones the player owns.
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/GameItemRegistries.h"
#include "economy/visuals/GameItemVisuals.h"
#include "story/customization/Buyer.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/outfits/OutfitsBuyConfirmationFlow.h"
#include "story/customization/outfits/OutfitsCustomizationModel.h"
#include "story/customization/outfits/OutfitsRewards.h"
#include "story/customization/outfits/UIScaleChildren.h"

// Checks prices, ownership, sale and display of two outfits, gala and cape, against one model. The
// model joins the outfit database with custom prices from the configuration and keeps the
// purchases in the document. The purchase flow, the grants and the icons all go through it, so
// IsPurchased shows the effect of each. Prices also depend on the frame clock, which the fixture
// sets back to zero before each test.
void RegisterOutfitClasses();
void RegisterRarityClasses();

namespace {
struct SoldOutfits : Buyer, IConfigGetter<OutfitsPriceConfig> {
    static void SetUpTestSuite() {
        Buyer::SetUpTestSuite();
        Once<RegisterOutfitClasses>();
        Once<RegisterRarityClasses>();
    }
    SoldOutfits()
        : Buyer([](SettingsSections& sections) {
              sections.Add<OutfitsCustomizationPersistableState>("outfits", Table::Private);
          }) {
        frameClock.unscaledTime = 0;
        files[OutfitsBuyConfirmationView::path] =
            R"({ place: {}, Canvas: {}, TextureImage: {}, TextureWidget: { image: "." }, Text: {},
                 OutfitsBuyConfirmationView: { priceLabel: ".", priceIcon: ".", textureWidget: "." } })";
    }
    // Writes the database before the model is built from it. This can't wait for the constructor's
    // body, which runs after the members have been initialized.
    OutfitsCustomizationModel OpenModel() {
        files[OutfitsDatabase::path] =
            R"({ outfits: [{ id: "gala", textureId: "picture", price: 50 },
                                                      { id: "cape", price: 70 }] })";
        return {document, inventory, *this};
    }
    std::shared_ptr<const OutfitsPriceConfig> Get() const override {
        // Hands out a copy, so a change to `prices` reaches the model only when it asks again.
        return std::make_shared<OutfitsPriceConfig>(prices);
    }

    // Declared before `model`, because the model gets the fixture as its configuration and may ask
    // for the prices as soon as it's built.
    OutfitsPriceConfig prices;
    OutfitsCustomizationModel model = OpenModel();
    OutfitsBuyConfirmationFlowFactory flows{{model, stack, shop, spending}};
};
}  // namespace

// A custom price replaces the one in the database, and of two entries for gala the first wins, 30
// and not 20. An entry without a price falls back to 50, whereas a price of 0 is taken as it is.
TEST_F(SoldOutfits, HavePricesThatChange) {
    EXPECT_EQ(model.GetPrice("gala"), 50);
    EXPECT_EQ(model.GetPrice("boat"), 0);
    prices.CustomPrices = {{"gala", 30}, {"gala", 20}};
    frameClock.unscaledTime = 120;
    EXPECT_EQ(model.GetPrice("gala"), 50) << "it's only read every two minutes";
    frameClock.unscaledTime = 121;
    EXPECT_EQ(model.GetPrice("gala"), 30);
    EXPECT_EQ(model.GetPrice("cape"), 70);
    prices.CustomPrices = {{"gala", {}}, {"cape", 0}};
    // The last reading was at 121, so 242 is again 121 seconds later, just past the limit of 120.
    frameClock.unscaledTime = 242;
    EXPECT_EQ(model.GetPrice("gala"), 50) << "the new entry has no price";
    EXPECT_EQ(model.GetPrice("cape"), 0);
}

TEST_F(SoldOutfits, GrantedOutfitsArePurchased) {
    GameItemConsumerRegistry consumers;
    GameItemAmountGetterRegistry amounts;
    GameItemInfoProviderRegistry infos;
    OutfitsCustomizationGameItemConsumer consumer(model, consumers, amounts, infos);
    EXPECT_FALSE(model.IsPurchased("gala"));
    EXPECT_EQ(amounts.TryGetAmount({"Outfits", "gala"}), 0);
    // An amount of 0 still grants the outfit, as outfits are either owned or not. One that isn't
    // in the database is refused.
    EXPECT_TRUE(consumer.TryConsumeGameItem({{"Outfits", "gala"}, 0}, ""));
    EXPECT_FALSE(consumer.TryConsumeGameItem({{"Outfits", "boat"}, 1}, ""));
    // Stores an entry that says "not owned", so GetAllOutfits lists cape while IsPurchased stays
    // false.
    model.SetOutfit("cape", false);
    EXPECT_EQ(model.GetAllOutfits(),
              (std::map<std::string, bool>{{"cape", false}, {"gala", true}}));
    EXPECT_TRUE(model.IsPurchased("gala"));
    EXPECT_EQ(amounts.TryGetAmount({"Outfits", "gala"}), 1);
    EXPECT_EQ(GameItemIdInfoExtractor::Extract(infos).size(), 2u) << "all can be granted";
    EXPECT_TRUE(model.IsPurchasable("gala"));
    EXPECT_FALSE(model.IsPurchased("cape"));
    EXPECT_FALSE(model.IsPurchasable(""));
    model.Clear();
    EXPECT_FALSE(model.IsPurchased("gala"));

    // The other side wins where both know an outfit, even when it says false: a goes from true to
    // false. b is only known here and stays.
    OutfitsCustomizationPersistableState own{{{"a", true}, {"b", true}}};
    own.MergeFromOther({{{"a", false}}}, nullptr);
    EXPECT_EQ(own.Items, (std::map<std::string, bool>{{"a", false}, {"b", true}}));
}

// One press is enough for each row. 20 coins and 30 from the shop make 50, which pays at once; 20
// and 10 make 30, which ends the flow as cancelled but leaves the player the new coins.
TEST_F(SoldOutfits, ArePaidAtTheDisplayedPrice) {
    using enum ConfirmCustomizationItemResult;
    constexpr Button buy = &PurchaseView::BuyClicked, cancel = &PurchaseView::CancelClicked,
                     close = &PurchaseView::CloseClicked;
    const auto variation = std::make_shared<TestVariation>();
    variation->id = "gala";
    const struct {
        int coins, fromShop;
        Button pressed;
        ConfirmCustomizationItemResult result;
        int coinsAfter;
        const char* heard;
    } cases[] = {
        {50, 0, buy, Confirmed, 0, "paid:50"},   {20, 30, buy, Confirmed, 0, "shop:50 paid:50"},
        {20, 10, buy, Cancelled, 30, "shop:50"}, {90, 0, cancel, Cancelled, 90, ""},
        {90, 0, close, Closed, 90, ""},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(Format("{0} {1}", one.coins, one.heard));
        // Takes gala away again, since an owned outfit wouldn't be paid for a second time.
        model.Clear();
        inventory.Set("Coin", one.coins, {});
        shop.coins = one.fromShop;
        EXPECT_EQ(Answer(flows, nullptr, variation, {one.pressed}), one.result);
        EXPECT_EQ(inventory.GetAmount("Coin"), one.coinsAfter);
        EXPECT_EQ(model.IsPurchased("gala"), one.result == Confirmed);
        EXPECT_EQ(TakeLog(), one.heard);
    }

    inventory.Set("Coin", 500, {});
    // The last row left gala unowned, so the first call pays, 500 - 50 = 450, and the second finds
    // it owned.
    model.PurchaseAndConsume("gala", 50);
    model.PurchaseAndConsume("gala", 50);
    EXPECT_EQ(inventory.GetAmount("Coin"), 450) << "nobody pays twice";
    EXPECT_EQ(state.Get()->commonPresents.at(0).name, "outfit gala")
        << "not on two devices, either";
}

TEST_F(SoldOutfits, LeaveNoViewBehind) {
    const auto variation = std::make_shared<TestVariation>();
    variation->id = "gala";
    Fiber fiber(::Run(flows.Create(nullptr, variation, {})));
    for (int i = 0; i < 4; ++i) Frame();
    ASSERT_EQ(stack.Count(), 1);
    // Ends the flow from outside while its view is open. The view has to go as well, though no
    // button was pressed.
    fiber.Terminate();
    Frame();
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(SoldOutfits, ScaleWithTheirIcon) {
    Node& icon =
        Show(R"(children: { Icon: { place: { width: 100, height: 100 }, UIScaleChildren: {},
                                             children: { Picture: { place: {} } } } })")
            .Owner();
    // Runs a frame at 100 by 100 before the resize, as the scale is measured against that size:
    // 200 / 100 = 2 and 50 / 100 = 0.5.
    Frame();
    Node& frame = *icon.FindNode("Icon");
    frame.GetRectangle().SetSize({200, 50});
    Frame();
    Frame();
    EXPECT_EQ(frame.FindNode("Picture")->scale, (Vector3{2, 0.5f, 1}));
}

TEST_F(SoldOutfits, HaveTheirPictureAsAnIcon) {
    files["Outfits/OutfitCustomizationIcon"] =
        "{ TextureWidget: {}, CustomizationItemRewardIcon: { icon: \".\" } }";
    GameItemVisualsFactory visuals;
    // Constructing the factory makes the domain Outfits known to `visuals`. An unknown outfit and
    // an unknown domain both give no icon.
    OutfitsGameItemVisualsFactory factory(model, visuals);
    const auto icon = visuals.TryCreateVisuals({"Outfits", "gala"});
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->Find<TextureWidget>()->TextureId(), "picture");
    EXPECT_FALSE(visuals.TryCreateVisuals({"Outfits", "boat"}));
    EXPECT_FALSE(visuals.TryCreateVisuals({"Boats", "gala"}));
}
