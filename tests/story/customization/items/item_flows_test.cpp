// Buying another copy of an item, and the commands with which developers grant items.
#include "boot/configuration/IConfigGetter.h"
#include "economy/items/InventoryManager.h"
#include "foundation/console/commands.h"
#include "story/customization/Buyer.h"
#include "story/customization/RarityPivot.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/items/CustomizationItemCommands.h"
#include "story/customization/items/CustomizationItemFlows.h"
#include "story/customization/items/CustomizationItemsSystem.h"

// Sells further copies of ribbons through the purchase flow, grants ribbons by typed commands and
// switches pivots by rarity. SoldItems builds one items system on the document that Buyer
// provides. The flow, the purse and the commands all work on that system, so a test reads the
// outcome back from `items` and the coin balance. The shop and the payments also leave entries in
// the call log, and TakeLog empties it, so the rows of a table can follow one another. Component
// classes are registered in SetUpTestSuite, which GoogleTest runs before it builds the first
// fixture.
void RegisterCustomizationItemClasses();
void RegisterCustomizationViewClasses();
void RegisterRarityClasses();

namespace {
// Domain returns a static string, so the reference outlives the ribbon. The same word is the type
// that the commands take, as in "SetAmountFromType Ribbons 3".
struct Ribbon final : CustomizationItem {
    static inline const std::string domain = "Ribbons";
    const std::string& Domain() const override { return domain; }
};

struct SoldItems : Buyer, IConfigGetter<CustomizationItemsConfig> {
    static void SetUpTestSuite() {
        Buyer::SetUpTestSuite();
        Once<RegisterCustomizationItemClasses>();
        Once<RegisterRarityClasses>();
        Once<RegisterCustomizationViewClasses>();
    }
    SoldItems()
        : Buyer([](SettingsSections& sections) {
              sections.Add<CustomizationItemsPersistableState>("customizationItems",
                                                               Table::Private);
              sections.Add<AppliedVariationsPersistableState>("appliedVariations", Table::Private);
          }) {
        files[NotEnoughCustomizationItemView::path] =
            R"({ place: {}, Canvas: {}, Text: {}, CustomizationSelectionWidget: { selectedPivot: "A", deselectedPivot: "A" },
                 CustomizationItemVariationButton: { nameLabel: "A", selection: "." },
                 NotEnoughCustomizationItemView: { priceLabel: ".", priceIcon: ".", button: "." },
                 children: { A: { Text: {} } } })";
        std::vector<Ribbon> all(3);
        const char* const ids[] = {"red", "blue", "plain"};
        // red and blue get the tag and plain goes without, so setting an amount by tag reaches two
        // ribbons and by type three.
        for (int i = 0; i < 3; ++i) {
            all[i].id = all[i].name = ids[i];
            if (i < 2) all[i].tags = {"bright"};
        }
        ribbons.SetItems(all);
        system.customizationItemCollection.RegisterProvider(provider);
    }
    std::shared_ptr<const CustomizationItemsConfig> Get() const override {
        return std::make_shared<CustomizationItemsConfig>();
    }

    // Members are built from top to bottom, so their order matters: the provider needs `ribbons`,
    // `items` is a reference into `system`, and the purse and the flows need `items`. Moving one
    // above what it uses would hand it an object that isn't built yet.
    CustomizationItemDatabase<Ribbon> ribbons;
    const DatabaseCustomizationItemProvider<Ribbon> provider{ribbons, Ribbon::domain};
    CustomizablesRegistry customizables;
    CustomizationItemsSystem system{document, *this, customizables};
    CustomizationItemsModel& items = system.customizationItemsModel;
    InventoryManager manager{inventory};
    CustomizationItemPurchaseProvider purse{manager, document, items};
    BuyCustomizationItemFlow buying{shop, purse, items};
    NotEnoughCustomizationItemFlowFactory flows{
        {stack, system.customizationItemCollection, buying, purse, spending}};
};
}  // namespace

// The price is 300 in these rows. With 120 coins and a shop that adds 100, the first press reaches
// 220 and the view stays open; the second reaches 320 and pays at once, leaving 20. If the shop
// adds nothing, the player still has to cancel.
TEST_F(SoldItems, AreOfferedUntilThePlayerDecides) {
    using enum ConfirmCustomizationItemResult;
    constexpr Button buy = &PurchaseView::BuyClicked, cancel = &PurchaseView::CancelClicked,
                     close = &PurchaseView::CloseClicked;
    const auto hat = TestCustomizable::Make("hat", {"red"});
    const struct {
        int coins, fromShop;
        std::vector<Button> pressed;
        ConfirmCustomizationItemResult result;
        int coinsAfter;
        const char* heard;
    } cases[] = {
        {300, 0, {buy}, Confirmed, 0, "paid:300"},
        {120, 0, {buy, cancel}, Cancelled, 120, "shop:300"},
        {120, 100, {buy, buy}, Confirmed, 20, "shop:300 shop:300 paid:300"},
        {900, 0, {close}, Closed, 900, ""},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(Format("{0} {1}", one.coins, one.heard));
        // Each row starts again from one unseen copy and its own balance. Without this, a
        // confirmed row would leave two seen copies behind, and the checks for a refused purchase
        // would fail.
        items.SetAmount("red", 1);
        items.SetSeen("red", false);
        inventory.Set("Coin", one.coins, {});
        shop.coins = one.fromShop;
        EXPECT_EQ(Answer(flows, hat, hat->GetVariation("red"), one.pressed), one.result);
        EXPECT_EQ(inventory.GetAmount("Coin"), one.coinsAfter);
        EXPECT_EQ(items.GetAmount("red"), one.result == Confirmed ? 2 : 1);
        EXPECT_EQ(items.GetSeen("red"), one.result == Confirmed);
        EXPECT_EQ(TakeLog(), one.heard);
    }
    // The 2 equals the amount after the purchase, so a second device that goes from one copy to
    // two would arrive at the same name.
    EXPECT_EQ(state.Get()->commonPresents.at(0).name, "bought red 2")
        << "two devices pay for it only once";
}

TEST_F(SoldItems, RepeatedTapsOpenTheShopOnce) {
    const auto hat = TestCustomizable::Make("hat", {"red"});
    const Fiber fiber(::Run(flows.Create(hat, hat->GetVariation("red"), {})));
    for (int i = 0; i < 4; ++i) Frame();
    auto& view = dynamic_cast<PurchaseView&>(*stack.TopView());
    // The second press comes one frame after the first, while the flow is still busy with it, and
    // must not be queued as another visit to the shop.
    for (int i = 0; i < 2; ++i) {
        view.BuyClicked.Raise();
        Frame();
    }
    for (int i = 0; i < 4; ++i) Frame();
    EXPECT_EQ(TakeLog(), "shop:300");
    EXPECT_FALSE(fiber.IsTerminated()) << "the player can decide again";
}

TEST_F(SoldItems, AreGivenByCommands) {
    Commands commands;
    const CustomizationItemCommands added(commands, system.services,
                                          system.customizationItemCollection);
    // The amounts are those of red, blue and plain, and each row builds on the one before. From
    // "424", setting the tag bright to 0 gives "004"; unlocking then brings red and later blue to
    // 1, while plain keeps its 4. An unknown type changes nothing and reports a failure.
    const struct {
        const char *line, *amounts;
        bool works;
    } cases[] = {
        {"CustomizationItems.SetAmountForAll 4", "444", true},
        {"CustomizationItems.SetAmountFromName blue 2", "424", true},
        {"CustomizationItems.SetAmountFromTag bright 0", "004", true},
        {"CustomizationItems.UnlockWithTag bright 0", "104", true},
        {"CustomizationItems.UnlockWithType Ribbons 2", "114", true},
        {"CustomizationItems.SetAmountFromType Ribbons 3", "333", true},
        {"CustomizationItems.SetAmountFromType Boats 9", "333", false},
        {"CustomizationItems.Clear", "000", true},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.line);
        // The fiber is stepped by hand to its end, so the command is finished before the amounts
        // are read.
        Fiber(commands.Run(one.line), FiberBucket::Manual).StepUntilTerminated();
        std::string amounts;
        for (const char* const id : {"red", "blue", "plain"})
            amounts += std::to_string(items.GetAmount(id));
        EXPECT_EQ(amounts, one.amounts);
        EXPECT_EQ(commands.Failure().empty(), one.works);
    }
}

// A rarity can have several pivots or none: Deluxe shows both B and C, and Superb hides them all.
// Basic comes last to prove that a hidden pivot is shown again.
TEST_F(SoldItems, ShowHowRareTheyAre) {
    Node& shown =
        Show(
            R"(RarityPivot: { pivots: [{ rarity: "Basic", pivot: "A" }, { rarity: "Deluxe", pivot: "B" },
                                                  { rarity: "Deluxe", pivot: "C" }] },
                          children: { A: {}, B: {}, C: {} })")
            .Owner();
    const auto seen = [&shown](Rarity rarity) {
        shown.Find<RarityPivot>()->UpdateUI(rarity);
        std::string names;
        for (const Node* const child : shown.Children())
            if (child->Active()) names += child->name;
        return names;
    };
    EXPECT_EQ(seen(Rarity::Deluxe), "BC");
    EXPECT_EQ(seen(Rarity::Superb), "");
    EXPECT_EQ(seen(Rarity::Basic), "A");
}
