#include "Flights.h"
#include "economy/visuals/TransactionEffectRunner.h"
#include "engine/motion/scene_object_animations.h"
#include "rewards/effects/GameItemTransactionEffect.h"

namespace {
struct Transactions : Flights {
    Transactions() {
        files["Flying"] = R"({ place: {}, Canvas: {}, GameItemTransactionEffect: { widget: "Item",
            movementCurve: { keys: [{ out: 1 }, { time: 1, value: 1, in: 1 }] },
            valueCurve: { keys: [{ out: 4 }, { time: 0.25, value: 1, in: 4 }] } },
            children: { Item: { GameItemWidget: {} } } })";
        frameClock.step = 0.05f;
    }

    std::shared_ptr<GameItemTransactionData> Data(float delay) {
        auto data = std::make_shared<GameItemTransactionData>();
        data->delay = delay;
        data->effect = TemplatePath("Flying");
        data->spawnLocation = spawn;
        data->target = *target.Find<RewardTransactionTarget>();
        data->startValue = 10;
        data->endValue = 20;
        data->effectStarted = [] { AddToLog("started"); };
        data->effectEnded = [] { AddToLog("ended"); };
        return data;
    }

    std::string Icons() {
        std::string seen;
        for (auto* const effect : screen.FindAllBelow<GameItemTransactionEffect>())
            seen += Format("{0}{1} of {2}", seen.empty() ? "" : ", ", PlaceOf(effect->Owner()),
                           std::lround(effect->Owner().GetRectangle().Size().x));
        return seen;
    }

    SceneObjectAnimationsSystem animations;
    const GameItemTransactionEffects logic{animations.logicRegistry};
    TransactionEffectRunnerFactory factory{animations.playerFactory};
    std::unique_ptr<ITransactionEffectRunner> runner = factory.CreateRunner();

    Node& spawn = Place("Spawn", 0, 0, 100);
    Node& target = Show(R"({ place: { x: 200, y: 0, width: 20, height: 20 }, Text: {},
        RewardTransactionTarget: { gameItemId: "Inventory.Coin", inventoryWidget: "." },
        InventoryWidget: { item: "Coin", label: ".", collectPosition: "." } })");
};
}  // namespace

TEST_F(Transactions, TheNumberRunsUpShortlyBeforeTheIconLands) {
    TakeLog();
    Fiber fiber(runner->Run({{Data(0), Data(0.5f)}}));
    EXPECT_EQ(TakeLog(), "started");
    EXPECT_EQ(Icons(), "0 0 of 100");
    Frames(10);
    EXPECT_EQ(Icons(), "100 0 of 60, 0 0 of 100");
    Frames(8);
    EXPECT_EQ(TextOf(target), "10");
    Frames(2);
    EXPECT_EQ(TextOf(target), "13");
    EXPECT_EQ(Icons(), "200 0 of 20, 100 0 of 60");
    Frames(35);
    EXPECT_EQ(TextOf(target), "20");
    EXPECT_EQ(Icons(), "");
    EXPECT_EQ(TakeLog(), "started ended ended");
    EXPECT_TRUE(fiber.IsTerminated());
}

TEST_F(Transactions, IconsStillLandIfTheTargetIsDestroyed) {
    Fiber fiber(runner->Run({{Data(0)}}));
    Frames(5);
    target.Destroy();
    Frames(10);
    EXPECT_EQ(Icons(), "150 0 of 40");
    Frames(40);
    EXPECT_TRUE(fiber.IsTerminated());
}

TEST_F(Transactions, CancellingTheBatchRemovesAllIcons) {
    Fiber fiber(runner->Run({{Data(0), Data(9)}}));
    Frames(2);
    fiber.Terminate();
    Frames(1);
    EXPECT_EQ(Icons(), "");

    Fiber none(runner->Run({}));
    Frames(1);
    EXPECT_TRUE(none.IsTerminated());

    spawn.Destroy();
    Fiber nowhere(runner->Run({{Data(0)}}));
    Frames(2);
    EXPECT_TRUE(nowhere.IsTerminated());
}

TEST_F(Transactions, ErrorNamesATemplateWithoutTheRightEffect) {
    const auto data = Data(0);
    data->effect = TemplatePath("Icon");
    try {
        data->Instantiate();
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_EQ(std::string(error.what()),
                  "The top node of \"Icon\" has no effect for this kind of data");
    }
}
