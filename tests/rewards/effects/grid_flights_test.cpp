#include "Flights.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "liveops/entrypoints/VisualReminders.h"
#include "rewards/effects/LayoutGridCellAnimations.h"
#include "rewards/effects/RewardsFromGridToWidgetsFlow.h"

namespace {
struct Reward : IVisualRewardReminder {
    Reward(std::string key, int start, int end)
        : item{{{"Inventory", std::move(key)}, end - start}, start, end} {}
    const VisualRewardItem& Item() const override { return item; }
    std::string ItemId() const override { return item.itemAmount.id.item; }
    VisualRewardItem item;
};

struct GridFlights : Flights, IViewWithLayoutGrids, IGameItemAmountGetter {
    struct Countdowns : IUnlimitedItemsService {
        void Add(const std::string&, TimeSpan, AnalyticsTag, std::string_view,
                 std::string_view) override {}
        bool Exists(const std::string& item) const override { return item == running; }
        void Remove(const std::string&) override {}
        TimeSpan GetTimeLeft(const std::string&) const override { return {}; }
        std::string running;
    };

    GridFlights() {
        files[LayoutGridRewardFlowsFactory::effectsPath] =
            R"({ moveEffects: ["Icon", "Fading", "Item"] })";
    }

    Node& GetNode() override { return screen; }
    Node* FindAndRemoveGridElementById(std::string_view id) override { return screen.FindNode(id); }
    std::vector<IRewardWidget*> FindRewardWidgets() override {
        return screen.FindAllBelow<IRewardWidget>();
    }
    std::string Domain() const override { return {}; }
    std::optional<int> TryGetAmount(const GameItemId& id) const override {
        return inventory.GetAmount(id.item);
    }

    // Every number that the counter shows, in order.
    std::string Amounts(std::initializer_list<Reward> rewards) {
        for (const Reward& reward : rewards) {
            Place(reward.ItemId(), -200, 0);
            reminders.AddReminder(std::make_shared<Reward>(reward));
        }
        const auto flow = system.layoutGridRewardFlowsFactory.CreateFromGridToWidgetsFlow<Reward>();
        Fiber fiber(flow->AnimateVisualRewards(*this, 0, 0, false));
        std::string seen, last;
        for (int i = 0; i < 20; ++i) {
            const std::string now = TextOf(coins.Owner());
            if (now != last) seen += " " + now;
            last = now;
            Frames(1);
        }
        EXPECT_TRUE(fiber.IsTerminated());
        return seen;
    }

    VisualReminders reminders;
    Countdowns unlimited;
    LayoutGridRewardFlowsSystem system{reminders, unlimited, *this};
    InventoryWidget& coins = Counter("Coin", 200, 0);
};
}  // namespace

TEST_F(GridFlights, ACounterRunsUpWhileIconsLand) {
    const struct {
        int start, end;
        const char *seen, *unlimited;
    } cases[] = {
        {10, 23, " 10 13 16 19 22 23", ""},
        {4, 6, " 4 5 6", ""},
        {5, 5, " 5", ""},
        {9, 3, " 9 3", ""},
        {0, 3600, " 0 3600", "Coin"},
    };
    for (const auto& [start, end, seen, running] : cases) {
        unlimited.running = running;
        EXPECT_EQ(Amounts({{"Coin", start, end}}), seen);
    }
    unlimited.running = "";
    EXPECT_EQ(Amounts({{"Coin", 1, 3}, {"Coin", 3, 5}}), " 1 2 3 4 5");

    struct None : IAmountToSpawnModifier {
        bool CanModifyAmountOf(std::string_view) const override { return true; }
        int ModifyAmountOf(std::string_view, int) const override { return 0; }
    } none;
    system.amountToSpawnModifierRegistry.Register(none);
    EXPECT_EQ(Amounts({{"Coin", 0, 50}}), " 0 50");
    EXPECT_THROW(system.amountToSpawnModifierRegistry.Register(none), std::invalid_argument);
    EXPECT_THROW(system.amountToSpawnModifierRegistry.RegisterDefault(none), std::invalid_argument);
}

TEST_F(GridFlights, RemindersWithoutACounterAreAlsoRemoved) {
    Node& star = Place("star", 0, 0);  // there is no counter for stars
    Node& coin = Place("Coin", 0, 0);
    for (const auto& reward : {Reward("star", 0, 1), Reward("Life", 1, 2), Reward("Coin", 3, 5)})
        reminders.AddReminder(std::make_shared<Reward>(reward));
    const auto flow = system.layoutGridRewardFlowsFactory.CreateFromGridToWidgetsFlow<Reward>();
    inventory.Set("Coin", 5, {});
    flow->SetRewardAmountsToPreRewards(*this);
    EXPECT_EQ(TextOf(coins.Owner()), "3");
    EXPECT_TRUE(reminders.HasAnyReminders<Reward>());

    const Ref<Node> shown = star, flown = coin;
    Fiber fiber(flow->AnimateVisualRewards(*this, 0.25f, 0, true));
    EXPECT_FALSE(reminders.HasAnyReminders<Reward>());
    EXPECT_TRUE(shown);
    EXPECT_FALSE(flown);
    Frames(3);
    EXPECT_EQ(Flying(), 2u);

    // Stopped on the way: no icon stays in the air, and the counter shows the real amount.
    inventory.Set("Coin", 7, {});
    coins.SetAmount(4);
    fiber.Terminate();
    Frames(1);
    EXPECT_EQ(Flying(), 0u);
    EXPECT_EQ(TextOf(coins.Owner()), "7");
}

// ---------------------------------------------------------------- cells
TEST_F(GridFlights, ItemsFlyIntoTheirCellsAndOutOfThem) {
    const RewardEffectsDatabase none;
    const auto& effects =
        *templates.FindData<RewardEffectsDatabase>(LayoutGridRewardFlowsFactory::effectsPath);
    Node& outside = Place("Outside", -300, 0);
    const auto cell = std::make_shared<LayoutGridCell>(Place("Cell", 0, 0), Vector3{80, 0, 0}, "a");
    Node& element = *cell->element;
    const auto play = [&](std::shared_ptr<ILayoutGridCellAnimation> animation, int frames) {
        Fiber fiber(animation->Animate(cell));
        const bool hidden = !element.ActiveSelf();
        Frames(frames);
        std::string icon = "none";
        for (const auto* const effect : screen.FindAllBelow<RewardMoveEffect>())
            if (effect->Owner().ActiveSelf()) icon = PlaceOf(effect->Owner());
        Frames(20);
        return Format("{0}, {1}, {2}", hidden ? "hidden" : "shown", icon,
                      element.ActiveSelf() ? "shown" : "hidden");
    };
    using To = IconToGridAnimation;
    using From = IconFromGridAnimation;
    EXPECT_EQ(play(std::make_shared<To>(GridFlight{outside, "Coin", effects}), 2),
              "hidden, -15 0, shown");
    EXPECT_EQ(PlaceOf(element), "80 0");
    EXPECT_EQ(play(std::make_shared<To>(GridFlight{outside, "Coin", none}), 2),
              "shown, none, shown");
    EXPECT_EQ(play(std::make_shared<From>(GridFlight{outside, "Coin", effects}), 2),
              "hidden, -205 0, hidden");
    element.SetActive(true);
    EXPECT_EQ(play(std::make_shared<From>(GridFlight{outside, "Coin", none}), 2),
              "hidden, none, hidden");

    element.SetActive(true);
    element.scale = {3, 3, 3};
    Fiber fiber(ScaleIntoGridAnimation().Animate(cell));
    EXPECT_EQ(element.scale.x, 0);
    Frames(2);
    EXPECT_GT(element.scale.x, 3);
    Frames(4);
    EXPECT_EQ(element.scale.x, 3);
    EXPECT_TRUE(fiber.IsTerminated());
}
