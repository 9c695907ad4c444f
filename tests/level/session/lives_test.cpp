/*
 * Checks what playing a level costs in lives and how a player without lives gets new ones. A
 * factory that registers itself in a composite makes the consumers, which take a life, give it
 * back or run the lives screen as a flow. The inventory and the flow stack are shared by the
 * consumers, the screens and the checks.
 */
#include "economy/lives/ILivesFlowFactory.h"
#include "economy/lives/OwnedLives.h"
#include "foundation/flows/flow_stack.h"
#include "level/session/HealthConsumer.h"
#include "level/session/LevelStepFactories.h"

#include <gtest/gtest.h>

namespace {
// Waits three steps before it adds the life, so a refill that did not wait for the shop would find
// none and fail.
struct ShopFlow : IFlow {
    explicit ShopFlow(IInventoryService& inventory) : inventory(inventory) {}
    Routine Run() override {
        for (int i = 0; i < 3; ++i) co_yield NextStep;
        inventory.Add("Life", 1, "Shop");
    }
    IInventoryService& inventory;
};

// Opens the shop on top of itself.
struct LivesScreen : ILivesFlowFactory {
    struct Flow : ILivesFlow {
        explicit Flow(LivesScreen& screen) : screen(screen) {}
        Routine Run() override {
            // The screen's own routine goes on only after the shop flow has finished, so the life
            // is there when the screen ends.
            co_yield screen.flows.PushAndWait(std::make_shared<ShopFlow>(screen.inventory));
        }
        void CloseViewAfterRefill() override { screen.closesByItself = true; }
        LivesScreen& screen;
    };

    LivesScreen(IFlowStack& flows, IInventoryService& inventory)
        : flows(flows), inventory(inventory) {}
    std::shared_ptr<ILivesFlow> Create() override { return std::make_shared<Flow>(*this); }

    IFlowStack& flows;
    IInventoryService& inventory;
    bool closesByItself = false;
};

struct LivesInLevels : testing::Test, OwnedLives {
    LivesInLevels() { Boot(); }

    std::unique_ptr<ILevelSessionConsumer> Begin(std::string_view context = "Main") {
        return steps.Create(LevelPlayingContext(context));
    }
    bool Refill(ILivesFlowFactory& screen) {
        // A composite of its own keeps the fixture's factory, which uses noScreen, out of the
        // choice, so the consumer is sure to get the given screen.
        CompositeLevelSessionConsumerFactory own;
        HealthConsumerFactory factory(inventory, lives, screen, flows, own);
        const auto consumer = own.Create(LevelPlayingContext("Main"));
        EnumeratorResult<bool> succeeded;
        const Fiber refill(consumer->Refill(succeeded));
        // The limit makes a refill that never ends fail the check below instead of hanging the
        // test.
        for (int i = 0; i < 20 && !refill.IsTerminated(); ++i) FiberCtrl::Step();
        EXPECT_TRUE(refill.IsTerminated());
        return succeeded;
    }

    FlowStack flows;
    struct : ILivesFlowFactory {
        struct Flow : ILivesFlow {
            Routine Run() override { co_return; }
            void CloseViewAfterRefill() override {}
        };
        std::shared_ptr<ILivesFlow> Create() override { return std::make_shared<Flow>(); }
    } noScreen;
    CompositeLevelSessionConsumerFactory steps;
    // Comes after flows, noScreen and steps because it is constructed with references to them.
    HealthConsumerFactory factory{inventory, lives, noScreen, flows, steps};
};
}  // namespace

TEST_F(LivesInLevels, ALifeComesBackAfterAWinBelowTheMost) {
    // A life comes back only below 5. With one regenerated, 5 - 1 + 1 is already 5 and stays so; 9
    // - 1 = 8 is above and stays 8. If there was no life to take, none is returned, even though 0
    // is below 5.
    const struct {
        const char* what;
        int before, more, afterStart, afterWin;  // more: given while the level is played
    } cases[] = {{"played", 5, 0, 4, 5},
                 {"one has regenerated meanwhile", 5, 1, 4, 5},
                 {"more than can regenerate", 9, 0, 8, 8},
                 {"nothing to take", 0, 0, 0, 0}};
    for (const auto& one : cases) {
        inventory.Set("Life", one.before, {});
        const auto consumer = Begin();
        EXPECT_EQ(consumer->RequiresRefillBeforePlaying(), one.before == 0) << one.what;
        consumer->Consume();
        EXPECT_EQ(lives.Lives(), one.afterStart) << one.what;
        inventory.Add("Life", one.more, {});
        consumer->ReturnConsumeItem();
        EXPECT_EQ(lives.Lives(), one.afterWin) << one.what;
    }
}

TEST_F(LivesInLevels, UnlimitedOnesAndSpecialLevelsCostNothing) {
    const auto special = Begin("VideoMatchLevel");
    special->Consume();
    EXPECT_EQ(lives.Lives(), 5);
    time.unlimited.Add("UnlimitedLives", TimeSpan::FromSeconds(60), {}, "", "");
    inventory.Set("Life", 0, {});
    const auto consumer = Begin();
    EXPECT_FALSE(consumer->RequiresRefillBeforePlaying());
    // Three is below the most, so both a life wrongly taken and a life wrongly returned would
    // change the count.
    inventory.Set("Life", 3, {});
    consumer->Consume();
    consumer->ReturnConsumeItem();
    EXPECT_EQ(lives.Lives(), 3);
}

TEST_F(LivesInLevels, PlayerWithoutLivesWaitsUntilTheLivesViewCloses) {
    inventory.Set("Life", 0, {});
    // This screen closes at once without giving a life, so the refill reports failure.
    EXPECT_FALSE(Refill(noScreen));
    LivesScreen screen(flows, inventory);
    EXPECT_TRUE(Refill(screen));
    EXPECT_TRUE(screen.closesByItself);
    // Both the screen and the shop opened on top of it have left the stack.
    EXPECT_EQ(flows.Top(), nullptr);
}
