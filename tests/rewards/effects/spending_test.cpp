#include "Flights.h"
#include "economy/items/InventoryManager.h"
#include "economy/visuals/SpendItemAnimationFlow.h"
#include "ui/views/stack/ViewFrameworkSystem.h"
#include "ui/views/stack/ViewLayer.h"

namespace {
struct Shop : Component, IView {
    Node& Root() override { return Owner(); }
};

struct PlainLayers : IViewLayerCreator {
    struct NoCamera : IViewCamera {
        Camera* VellumCamera() const override { return nullptr; }
        void Destroy() override {}
    };
    std::shared_ptr<IViewLayer> TryCreateFromSupportedView(IView& view) override {
        return std::make_shared<ViewLayer>(std::make_unique<NoCamera>(), view);
    }
};

struct Spending : Flights, ISpendItemAnimationAssets {
    Spending() {
        effects.moveEffects = {TemplatePath("Coin")};
        views.viewLayerFactory.RegisterCreator(std::make_unique<PlainLayers>());
        TakeLog();
        inventory.Set("Coin", 80, {});
    }
    const IRewardEffectsDatabase& GetRewardEffectsDatabase() override { return effects; }

    // Every number that the counter shows, in order. Also updates "icons".
    std::string Pay(const SpendItemAnimation& animation, int frames = 24) {
        fiber.Start(system.Create(animation)->Run());
        std::string seen, last;
        for (int i = 0; i < frames; ++i) {
            const std::string now = TextOf(coins.Owner());
            if (now != last) seen += now + " ";
            last = now;
            icons = std::max(icons, Flying());
            Frames(1);
        }
        return seen;
    }

    SpendItemAnimation Paying(int cost, bool isPaid = true) {
        return {target, Ref<IView>(shop), cost, "Coin", isPaid};
    }

    RewardEffectsDatabase effects;
    ViewFrameworkSystem views;
    InventoryManager manager{inventory};
    SpendItemAnimationFlowSystem system{manager, views.baseViewStack, *this};
    const Connection started =
                         system.spendItemAnimationFlowEvents.SpendItemAnimationFlowStarted.Connect(
                             [] { AddToLog("started"); }),
                     ended =
                         system.spendItemAnimationFlowEvents.SpendItemAnimationFlowEnded.Connect(
                             [] { AddToLog("ended"); });
    Shop& shop = screen.Add<Shop>();
    Node& target = Place("Parcel", 0, 0);
    InventoryWidget& coins = Counter("Coin", 200, 0);
    std::size_t icons = 0;  // the most in the air at one time
    Fiber fiber;
};
}  // namespace

TEST_F(Spending, TheCounterRunsDownToWhatIsLeft) {
    frameClock.step = 0.2f;
    EXPECT_EQ(Pay(Paying(120)), "200 152 104 80 ");
    EXPECT_EQ(icons, 5u);
    EXPECT_EQ(Flying(), 0u);
    EXPECT_EQ(TakeLog(), "started ended");

    EXPECT_EQ(Pay(Paying(3, false)), "80 78 77 ");
    icons = 0;
    EXPECT_EQ(Pay(Paying(0)), "80 ");
    EXPECT_EQ(icons, 0u);

    SpendItemAnimation rewarded = Paying(50);
    rewarded.currencyReward = 20;
    rewarded.blockWidget = true;
    EXPECT_EQ(Pay(rewarded), "110 90 70 60 ");
    inventory.Set("Coin", 5, {});
    EXPECT_EQ(TextOf(coins.Owner()), "60");  // blockWidget: it ignores updates now
}

TEST_F(Spending, CounterCanBeInALowerView) {
    Node& below = tree.CurrentScene().AddChild("Below");
    below.AddRectangle();
    below.Add<Canvas>();
    coins.Owner().SetParent(below);
    EXPECT_EQ(Pay(Paying(3)), "80 ");
    EXPECT_EQ(TakeLog(), "started ended");

    Fiber showing(views.baseViewStack.PushView(Ref<IView>(below.Add<Shop>()), Animate::No));
    EXPECT_EQ(Pay(Paying(3)).substr(0, 3), "83 ");
    EXPECT_EQ(icons, 3u);
}

TEST_F(Spending, CounterShowsTheRealAmountIfTheAnimationIsCutShort) {
    Pay(Paying(120), 3);
    EXPECT_GT(Flying(), 0u);
    fiber.Terminate();
    Frames(1);
    EXPECT_EQ(Flying(), 0u);
    EXPECT_EQ(TextOf(coins.Owner()), "80");
    inventory.Set("Coin", 81, {});
    EXPECT_EQ(TextOf(coins.Owner()), "81");
    EXPECT_EQ(TakeLog(), "started ended");
}
