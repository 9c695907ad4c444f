#include "economy/lives/ILivesRules.h"
#include "economy/lives/ILivesTimer.h"
#include "economy/lives/IRequestLives.h"
#include "economy/lives/OwnedLives.h"
#include "economy/lives/view/LivesFlow.h"
#include "economy/lives/view/LivesView.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/stack/GenericView.h"

void RegisterLivesViewClasses();

namespace {
struct NothingToSee : ISpendItemAnimationFlowFactory {
    struct Flow : IFlow {
        Routine Run() override { co_return; }
    };
    std::shared_ptr<IFlow> Create(SpendItemAnimation) override { return std::make_shared<Flow>(); }
};

struct LivesRules : ILivesRules {
    int RefillCost() const override { return 900; }
    bool IsFreeLivesAvailable() const override { return false; }
    int AmountGivenAsFree() const override { return 1; }
};

struct Team : IRequestLives {
    bool IsRequestingLivesAvailable() const override { return isThere; }
    void GoToRequestLivesView() override {}
    bool isThere = false;
};

struct LivesViewTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (!std::exchange(registered, true)) RegisterLivesViewClasses();
    }

    LivesViewTest() {
        std::string members, nodes;
        for (const std::string name :
             {"outOfLivesPivot", "hasLivesPivot", "fullLivesPivot", "unlimitedLivesPivot",
              "requestLivesPivot", "requestAtOutOfLivesButton", "continueButton", "currencyWidget",
              "skeldaUnlimitedImage", "timerOutOfLivesPivot", "timerNonOutOfLivesPivot",
              "animateRefillFrom", "animateRefillTo"}) {
            members += name + ": \"" + name + "\", ";
            nodes += name + ": { place: {} }, ";
        }
        files["Lives/Heart"] = "{ place: {}, Image: {}, FlyingHeartAnimation: { image: \".\" } }";
        files[LivesView::VIEW_PATH] =
            "{ place: {}, Canvas: {}, LivesView: { " + members +
            R"(livesTimer: "timer", livesTimerPivot: "timer", skeldaLivesText: "number",
               cups: ["one", "two"], shimmer: "shimmer", refillButtonText: "price",
               refillButtonIcon: "icon", flyingRefillTemplate: "Lives/Heart", flyDuration: 0.2,
               flyDelayPerLife: 0.1 }, children: { )" +
            nodes +
            R"(timer: { place: {}, Text: {}, LivesTimerLabel: { timeCounterLabel: "timer" } },
               number: { Text: {} }, price: { Text: {} }, icon: { Image: {} }, one: {}, two: {},
               shimmer: { Particles: { playsByItself: false } } } })";
        view = CreateView<LivesView>(LivesView::VIEW_PATH);
        view->Initialize(rules, team, spending);
    }

    std::string Seen() {
        std::string seen;
        for (const Node* const node : view->Root().Children()) {
            const bool place = node->name.starts_with("timer") && node->name != "timer";
            if (!node->Active() || place || node->name.starts_with("animate")) continue;
            if (node->name == "icon" || node->name == "shimmer" || node->name == "price") continue;
            const Text* const text = node->name == "number" ? node->Find<Text>() : nullptr;
            seen += (text ? text->Get() : node->name) + " ";
        }
        return seen;
    }
    std::string Number() { return view->Root().FindNode("number")->Find<Text>()->Get(); }

    LivesRules rules;
    Team team;
    NothingToSee spending;
    Ref<LivesView> view;
};
}  // namespace

TEST_F(LivesViewTest, HasFourStates) {
    const struct {
        int lives;
        bool unlimited, hasTeam;
        const char* seen;
    } cases[] = {
        {0, false, false, "outOfLivesPivot currencyWidget timer 0 "},
        {0, false, true, "outOfLivesPivot requestAtOutOfLivesButton currencyWidget timer 0 "},
        {1, false, false, "hasLivesPivot continueButton timer 1 one "},
        {3, false, true, "hasLivesPivot requestLivesPivot timer 3 one "},
        {5, false, true, "fullLivesPivot continueButton 5 one two "},
        {0, true, false, "unlimitedLivesPivot continueButton skeldaUnlimitedImage timer one two "},
    };
    for (const auto& c : cases) {
        team.isThere = c.hasTeam;
        view->UpdateState(0, c.lives, 5, c.unlimited);
        EXPECT_EQ(Seen(), c.seen);
    }
}

TEST_F(LivesViewTest, HeartsCountUpFromThePreviousAmount) {
    view->UpdateState(0, 0, 5, false);
    view->PauseStateUpdating();
    view->UpdateState(0, 3, 5, false);
    view->UpdateState(0, 5, 5, false);
    EXPECT_EQ(Number(), "0");
    int started = 0;
    const Connection starts =
        view->AnimationLivesRefillWillStart.Connect([&started] { ++started; });
    Fiber none(view->AnimateLivesRefill(0));
    EXPECT_EQ(started, 0);

    const Fiber refill(view->AnimateLivesRefill(5, "Coin", 900));
    std::string numbers;
    for (int i = 0; i < 40 && !refill.IsTerminated(); ++i) {
        Frame();
        if (!numbers.ends_with(Number())) numbers += Number();
    }
    EXPECT_EQ(numbers, "012345");
    EXPECT_EQ(started, 1);
    view->StartStateUpdating();
    EXPECT_EQ(Seen(), "fullLivesPivot continueButton 5 one two ");

    const Fiber many(view->AnimateLivesRefill(100'000));
    for (int i = 0; i < 40 && !many.IsTerminated(); ++i) Frame();
    EXPECT_EQ(Number(), "100000");
}

TEST_F(LivesViewTest, TimerShowsTheRemainingTime) {
    struct : ILivesTimer {
        bool HasInfiniteLives() const override { return unlimited; }
        int TimeLeftForInfiniteLives() const override { return seconds; }
        int RegenerationTimeLeft() const override { return seconds; }
        bool unlimited = false;
        int seconds = 0;
    } timer;
    const struct {
        bool unlimited;
        int seconds;
        const char* text;
    } cases[] = {{true, 3725, "01:02:05"},
                 {true, 360000, "100:00:00"},
                 {false, 65, "01:05"},
                 {false, 3725, "02:05"},
                 {false, 0, "Full"}};
    auto& label = *view->Root().FindBelow<LivesTimerLabel>();
    for (const auto& c : cases) {
        timer.unlimited = c.unlimited;
        timer.seconds = c.seconds;
        label.Inject(timer);
        EXPECT_EQ(label.Owner().Find<Text>()->Get(), c.text);
    }
}

// Checks the lives and coins that are left, depending on what happens while the shop is open.
TEST(LivesRefill, IsOnlySoldWithoutLives) {
    struct Shop : IShopViewFlowFactory {
        struct Flow : IFlow {
            explicit Flow(Shop& shop) : shop(shop) {}
            Routine Run() override {
                shop.visit();
                co_yield NextStep;
            }
            Shop& shop;
        };
        std::shared_ptr<IFlow> CreateFlow(int coins) override {
            needed = coins;
            return std::make_shared<Flow>(*this);
        }
        std::function<void()> visit = [] {};
        int needed = 0;
    };
    const struct {
        int lives, coins, coinsFromShop, livesFromTime, needed;
        bool succeeds;
        int livesAfter, coinsAfter;
    } cases[] = {
        {1, 1000, 0, 0, 0, false, 1, 1000},    {0, 1000, 0, 0, 0, true, 5, 100},
        {0, 500, 0, 0, 900, false, 0, 500},    {0, 500, 500, 0, 900, true, 5, 100},
        {0, 500, 500, 1, 900, false, 1, 1000},  // one came back in the meantime
    };
    for (const auto& c : cases) {
        OwnedLives owned;
        owned.Boot();
        owned.inventory.Set("Life", c.lives, {});
        owned.inventory.Set("Coin", c.coins, {});
        Shop shop;
        shop.visit = [&] {
            owned.inventory.Add("Coin", c.coinsFromShop, {});
            owned.inventory.Add("Life", c.livesFromTime, {});
        };
        LivesRules rules;
        const RefillLivesFlow refill(owned.lives, shop, owned.inventory, rules);
        const EnumeratorResult<bool> succeeded;
        Fiber buying(refill.Run(succeeded), FiberBucket::Manual);
        buying.StepUntilTerminated();
        EXPECT_EQ(succeeded.value, c.succeeds);
        EXPECT_EQ(shop.needed, c.needed);
        EXPECT_EQ(owned.inventory.GetAmount("Life"), c.livesAfter);
        EXPECT_EQ(owned.inventory.GetAmount("Coin"), c.coinsAfter);
    }
}
