#include "ShownItems.h"
#include "economy/items/InventoryItem.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "economy/visuals/InventoryTransactions.h"
#include "economy/visuals/VisualInventory.h"
#include "economy/visuals/VisualItems.h"

namespace {
// Creates the visuals of one domain's items: nodes with the item's key as their name.
struct Drawn : IGameItemVisualsFactory {
    explicit Drawn(std::string domain, std::string style = "")
        : domain(std::move(domain)), style(std::move(style)) {}

    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& id) override {
        if (id.domain != domain) return nullptr;
        auto node = std::make_unique<Node>(style + id.item);
        node->AddRectangle().SetSize({5, 5});
        return node;
    }
    std::string domain, style;
};

std::string NamesBelow(const Node& node) {
    std::string names;
    for (const Node* const child : node.Children()) names += child->name + " ";
    return names;
}
}  // namespace

TEST_F(ShownItems, AWidgetIsFilledWithTheLooksOfItsItemAlone) {
    Drawn fabrics("Fabrics"), others("Fabrics", "other ");
    GameItemVisualsFactory factory;
    factory.Register(fabrics);
    factory.Register(others);
    const GameItemWidgetHandler handler(factory);
    Node& node = Show(
        "{ place: { width: 80, height: 60 }, layer: 7, GameItemWidget: { item: "
        "\"Fabrics.Dots\" } }");
    auto& widget = *node.Find<GameItemWidget>();
    EXPECT_EQ(NamesBelow(node), "Dots ");
    EXPECT_EQ(node.Children()[0]->GetRectangle().Size(), (Vector2{80, 60}));
    EXPECT_EQ(node.Children()[0]->layer, 7);

    widget.SetItem({"Fabrics", "Stripes"});
    EXPECT_EQ(NamesBelow(node), "Stripes ");
    widget.SetItem({"Hair", "Bun"});
    EXPECT_FALSE(node.ActiveSelf());
    widget.SetItem({"Fabrics", "Dots"});
    EXPECT_TRUE(node.ActiveSelf());
    EXPECT_EQ(NamesBelow(node), "Dots ");
}

TEST_F(ShownItems, EveryItemThatShipsHasAPicture) {
    GameItemVisualsSystem visuals(inventory);
    const std::string missing = "icons/missing";
    std::vector<GameItemId> items = {{"LivesManager", "UnlimitedLives"},
                                     {"LivesManager", "ExtraLives"}};
    for (const std::string& key : GetNonEmptyConstStringValues<InventoryItem>())
        items.push_back({"Inventory", key});
    for (const GameItemId& item : items) {
        const auto shown = visuals.visualsFactory.TryCreateVisuals(item);
        ASSERT_TRUE(shown) << ToText(item);
        const Picture* const picture = shown->Find<Image>()->picture;
        EXPECT_TRUE(picture && picture->name != missing) << ToText(item);
    }
    EXPECT_FALSE(visuals.visualsFactory.TryCreateVisuals({"Inventory", "Unheard"}))
        << "another factory may have it";
}

TEST_F(ShownItems, OfTwoIconsTheOneOfTheInventoryKeyCounts) {
    IconCollection icons;
    icons.stringIdIcons = {{"Coin", &GetPicture("icons/star")}, {"A.B", &GetPicture("icons/lock")}};
    icons.inventoryIcons = {{"Coin", &GetPicture("icons/coin")}};
    EXPECT_EQ(icons.FindIcon("Coin"), &GetPicture("icons/coin"));
    EXPECT_EQ(icons.FindIcon("A.B"), &GetPicture("icons/lock"));
    EXPECT_EQ(icons.FindIcon("B"), nullptr);
}

TEST(GameItemAmountBag, SumsUpEqualItemsExceptBoxes) {
    const GameItemId coin{"Inventory", "Coin"}, box{"MysteryBox", "Ribbon"}, other{"", "Coin"};
    GameItemAmountBag bag;
    bag.AddRange({{coin, 5}, {box, 1}, {coin, 7}, {box, 1}, {other, 2}});
    EXPECT_EQ(bag.Items(),
              (std::vector<GameItemAmount>{{coin, 12}, {box, 1}, {box, 1}, {other, 2}}));
    EXPECT_EQ(bag.Find(coin).amount, 12);
    EXPECT_EQ(bag.FindAmountOf({"Shop", "Coin"}), 0);
    EXPECT_THROW(bag.Find({"Shop", "Coin"}), std::out_of_range);
}

TEST(VisualItemsWidgets, FindTheLatestOfAnId) {
    struct Shelf : IVisualItemWidget {
        std::string Id() const override { return "cloth"; }
        Node& ImpactPivot() override { throw std::logic_error("not asked for"); }
        void SetVisualAmount(int) override {}
        void Impact(int) override {}
        void StopAutomaticUpdates() override {}
        void BeginAutomaticUpdates() override {}
    } first, second;
    VisualItemsWidgets widgets;
    EXPECT_EQ(widgets.TryFindActiveWidgetWithId("cloth"), nullptr);
    widgets.Register(first);
    widgets.Register(second);
    EXPECT_EQ(widgets.TryFindActiveWidgetWithId("cloth"), &second);
    widgets.Unregister(second);
    EXPECT_EQ(widgets.TryFindActiveWidgetWithId("cloth"), &first);
    widgets.Unregister(first);
    EXPECT_EQ(widgets.TryFindActiveWidgetWithId("cloth"), nullptr);
}

TEST(VisualItemsAnimationFactory, AsksTheFirstThatSupportsBoth) {
    struct Toss : IAnimateVisualItemTowardsWidget {
        Routine Animate(Vector3, int, AssetType) override { co_return; }
    };
    struct Tosses : IVisualItemTypeAnimationFactory {
        bool SupportsType(const std::type_info& type) const override { return type == typeid(int); }
        bool SupportsId(std::string_view id) const override { return id == "Coin"; }
        std::unique_ptr<IAnimateVisualItem> CreateFromId(std::string_view) override {
            return std::make_unique<Toss>();
        }
    } tosses;
    VisualItemsAnimationFactory factory;
    factory.RegisterFactory(tosses);
    using Wanted = IAnimateVisualItemTowardsWidget;
    EXPECT_TRUE(factory.CreateFromIdAndType<Wanted>("Coin", typeid(int)));
    EXPECT_FALSE(factory.CreateFromIdAndType<Wanted>("Life", typeid(int)));
    EXPECT_FALSE(factory.CreateFromIdAndType<Wanted>("Coin", typeid(float)));
    EXPECT_FALSE(factory.CreateFromIdAndType<IAnimateVisualItemFromWidget>("Coin", typeid(int)));
}

TEST(VisualInventory, DefaultAnimatorEndsAtOnce) {
    VisualInventory inventory;
    IVisualInventory& shown = inventory;
    const auto animator = shown.CreateAnimator();
    Fiber fiber(animator->Animate(Vector3()), FiberBucket::Manual);
    EXPECT_FALSE(fiber.Step());
    shown.SetVisualAmount("Coin", 5);
    EXPECT_EQ(shown.GetVisualAmount("Coin"), 0);
}

TEST_F(ShownItems, TransactionsCountWhatIsAddedAndSomeChangeTheInventory) {
    struct Shown : VisualInventory {
        void PauseUpdates() override { ++pauses; }
        void UnpauseUpdates() override { --pauses; }
        int pauses = 0;
    } shown;
    InventoryItemTransactionFactory tally;
    InventoryTransactionFactory plain(inventory);
    VisualInventoryTransactionFactory<IInventoryService> visual(inventory, shown);
    VisualInventoryDeltaValuesTransactionFactory delta(shown);
    const struct {
        IInventoryTransactionFactory& factory;
        int held, pauses;
    } cases[] = {{tally, 0, 0}, {plain, 12, 0}, {visual, 12, 1}, {delta, 0, 0}};
    for (const auto& [factory, held, pauses] : cases) {
        inventory.Set("Coin", 0, {});
        const auto transaction = factory.CreateTransaction();
        EXPECT_EQ(shown.pauses, pauses);
        transaction->Add(ItemAmount{"Coin", 5}, "Shop");
        transaction->Add(std::vector<ItemAmount>{{"star", 1}, {"Coin", 7}}, "Shop");
        const auto items = transaction->GetItems();
        ASSERT_EQ(items.size(), 2u);
        EXPECT_EQ(GetAmount(items, "Coin"), 12);
        EXPECT_EQ(inventory.GetAmount("Coin"), held);
        EXPECT_FALSE(Fiber(transaction->Animate({}), FiberBucket::Manual).Step());
        EXPECT_EQ(shown.pauses, 0);
        transaction->ClearItems();
        EXPECT_TRUE(transaction->GetItems().empty());
    }
    InventoryTransaction nowhere(nullptr);
    nowhere.Add(ItemAmount{"Coin", 5}, "Shop");
    EXPECT_EQ(nowhere.GetItems().size(), 1u);
}
