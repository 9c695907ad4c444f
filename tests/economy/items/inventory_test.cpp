#include "OwnedItems.h"
#include "economy/grants/GameItemsSystem.h"
#include "economy/items/GiveStoryCurrencyAction.h"
#include "economy/items/InventoryGameItems.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryItems.h"
#include "economy/items/ItemAmount.h"
#include "economy/items/UnlimitedItemsProvider.h"
#include "foundation/records/json_serializer.h"
#include "foundation/time/fake_calendar.h"
#include "story/cutscenes/stage.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <random>
#include <set>

namespace {
struct InventoryTest : testing::Test, OwnedItems {
    std::string TakeLog() { return std::exchange(told, {}); }

    std::string told;
    const Connection changes = inventory.InventoryChanged.Connect([this](const auto& info) {
        told += Format("{0} {1} {2}, ", info.item, info.changeByAmount,
                       info.productOrCause.value_or("-"));
    });
};
}  // namespace

TEST_F(InventoryTest, IgnoresImpossibleChanges) {
    inventory.Add("Coin", 40, "Gift");
    inventory.Consume("Coin", 50, "Dress");
    inventory.Consume("Coin", 30, "Dress");
    inventory.Set("Life", 5, {});
    inventory.Add("star", 0, "Gift");
    inventory.Add("Unheard", 1, "Gift");
    EXPECT_THROW(inventory.Add("Coin", -1, ""), std::invalid_argument);
    EXPECT_THROW(inventory.Add("a.b", 1, ""), std::invalid_argument);
    EXPECT_EQ(TakeLog(), "Coin 40 Gift, Coin -30 Dress, Life 5 -, star 0 Gift, ");
    EXPECT_FALSE(state.Get()->items.contains("Unheard"));
    inventory.Add("Coin", 2147483647, "");
    EXPECT_EQ(inventory.GetAmount("Coin"), 2147483647);
}

TEST_F(InventoryTest, ChangesWithAReasonAreLogged) {
    inventory.Add("Coin", 100, "Shop", "session", "transaction");
    inventory.Add("Coin", 7, {});
    inventory.Consume("Coin", 30, "");
    inventory.Add("star", 2, "Task");
    inventory.Consume("star", 1, "Task");
    inventory.Set("star", 0, "Task");
    inventory.Set("Life", 5, "Refill");
    EXPECT_EQ(analytics.Text(),
              "coinsReceived AmountReceived=100 TransactionId=transaction "
              "PurchaseSessionId=session TotalAmount=100 ShopItemProduct=Shop\n"
              "coinsUsed AmountUsed=30 TotalAmount=77 ShopItemProduct=\n"
              "itemsReceived AmountReceived=2 TransactionId= PurchaseSessionId= ItemType=star "
              "TotalAmount=2 ShopItemProduct=Task\n"
              "itemsUsed AmountUsed=1 ItemType=star TotalAmount=1 ShopItemProduct=Task\n"
              "itemsReceived AmountReceived=5 ItemType=Life TotalAmount=5 "
              "ShopItemProduct=Refill\n");
    EXPECT_EQ(externalAnalytics.told, "coins_used=-30 ");
}

TEST_F(InventoryTest, MergeIsReportedOnceItIsComplete) {
    inventory.Add("star", 10, {});
    inventory.Add("Coin", 5, {});
    TakeLog();
    document.MergeLocalWithData({.PrivateSettings = *JsonSerializer::Decode<Json>(
                                     R"({"in": {"it": {"Coin": 5, "star": 14}}})"),
                                 .PublicSettings = Json::Table({})});
    EXPECT_EQ(TakeLog() + analytics.Text(), "");
    inventory.Add("Coin", 1, {});
    TakeLog();
    for (int i = 0; i < 2; ++i) synchronizer.SettingsSynced.Raise();
    EXPECT_EQ(TakeLog(), "star 14 merge, ");
    const std::string player =
        " Context=Shop FlowLocation=Main/Shop UserLives=3 UserProgression=41\n";
    EXPECT_EQ(analytics.Text(),
              "itemsAndCoinsReceivedFromCloudMerging ItemType=Coin AmountReceived=0 "
              "TotalAmount=6" +
                  player +
                  "itemsAndCoinsReceivedFromCloudMerging ItemType=star AmountReceived=4 "
                  "TotalAmount=14" +
                  player);
}

TEST(Amounts, MergingAddsTheGainsOfBothSides) {
    const struct {
        std::string item;
        int current, newest;
        std::optional<int> last;
        int merged;
    } cases[] = {
        {"Coin", 120, 150, 100, 170}, {"Coin", 30, 0, 100, 0}, {"Coin", 120, 150, {}, 150},
        {"Life", 2, 5, 9, 5},         {"Life", 5, 2, 1, 5},
    };
    for (const auto& [item, current, newest, last, merged] : cases) {
        Inventory::PersistableState state{{{item, current}, {"star", 3}}, {}};
        const Inventory::PersistableState before{{{item, last.value_or(0)}}, {}};
        state.MergeFromOther({{{item, newest}}, {}}, last ? &before : nullptr);
        EXPECT_EQ(state.Get(item), merged) << item << " " << current << " " << newest;
        EXPECT_EQ(state.Get("star"), 3);
    }
}

// Machines that have never synchronised. Each has won coins, and may have one payment of 3,300.
TEST(Amounts, PurchasesSurviveTheFirstMerge) {
    using Items = Inventory::PersistableState;
    const auto machine = [](int coins, const char* payment) {
        Items items{{{"Coin", coins}}, {}};
        if (*payment)
            items.commonPresents.push_back({Inventory::NameOfPayment(payment),
                                            DateTime::On(2026, 1, 5),
                                            {{"Coin", 3300}},
                                            Inventory::Amounts{{"Coin", std::min(coins, 3300)}}});
        return items;
    };
    const struct {
        const char* what;
        std::vector<Items> machines;
        int together;
    } cases[] = {
        {"both have paid", {machine(3800, "a"), machine(3800, "b")}, 7100},
        {"three have", {machine(3800, "a"), machine(3300, "b"), machine(4000, "c")}, 10600},
        {"one has paid, and the other one won", {machine(3300, "a"), machine(700, "")}, 4000},
        {"most of it is spent", {machine(200, "a"), machine(500, "")}, 700},
        {"both are copies of one save", {machine(3800, "a"), machine(3500, "a")}, 3800},
        {"from before payments were noted", {machine(3800, ""), machine(3300, "")}, 3800},
    };
    for (const auto& [what, machines, together] : cases)
        for (const bool backwards : {false, true}) {
            std::vector<Items> all = machines;
            if (backwards) std::ranges::reverse(all);
            Items cloud = all.front();
            for (Items& one : all) {
                one.MergeFromOther(cloud, nullptr);
                cloud = one;
            }
            // The player signs out and in again, and the copy from the last merge is lost.
            for (Items& one : all) one.MergeFromOther(cloud, nullptr);
            for (const Items& one : all) EXPECT_EQ(one.Get("Coin"), together) << what << backwards;
        }
}

TEST(Amounts, RemainingPaymentExcludesSpendingOnAllMachines) {
    using Inventory::Amounts;
    const auto noted = [](const std::optional<Amounts>& left) {
        return Inventory::CommonPresents{{Inventory::NameOfPayment("a"),
                                          DateTime::On(2026, 1, 5),
                                          {{"Coin", 500}, {"Rocket", 2}},
                                          left}};
    };
    const auto coins = noted(Amounts{{"Coin", 500}, {"Rocket", 0}}),
               rockets = noted(Amounts{{"Coin", 0}, {"Rocket", 2}}), older = noted({});
    EXPECT_EQ(MergePresents(coins, rockets)[0].left, (Amounts{{"Coin", 0}, {"Rocket", 0}}));
    EXPECT_EQ(MergePresents(coins, older)[0].left, coins[0].left);
    EXPECT_EQ(MergePresents(older, coins)[0].left, coins[0].left);
}

TEST_F(InventoryTest, PurchasedCoinsAreSpentLast) {
    const auto left = [&] {
        const auto all = Inventory::SumUnsharedPayments(state.Get()->commonPresents, {});
        return all.contains("Coin") ? all.at("Coin") : 0;
    };
    inventory.Add("Coin", 3800, "");
    Inventory::NoteCommonPresent(document, Inventory::NameOfPayment("a"), {{"Coin", 3300}});
    inventory.Consume("Coin", 500, "");
    EXPECT_EQ(left(), 3300) << "what was won is spent first";
    inventory.Consume("Coin", 3000, "");
    inventory.Add("Coin", 4000, "");
    EXPECT_EQ(left(), 300) << "what was spent doesn't come back";
    Inventory::NoteCommonPresent(document, Inventory::NameOfPayment("b"), {{"Coin", 1200}});
    EXPECT_EQ(left(), 1500);
    inventory.Consume("Coin", 3300, "");
    EXPECT_EQ(state.Get()->commonPresents.back().left, (Inventory::Amounts{{"Coin", 1000}}))
        << "the older one is spent first";
}

// Two machines don't synchronise while a tournament ends.
TEST_F(InventoryTest, SameGrantOnTwoMachinesCountsOnce) {
    using Items = Inventory::PersistableState;
    struct Machine {
        Items items, last;
        void Synchronize(Items& cloud) {
            items.MergeFromOther(cloud, &last);
            last = cloud = items;
        }
    };
    GameItemsSystem grants{analytics};
    const InventoryGameItems domain{inventory, grants.consumers, grants.amounts,
                                    grants.infoProviders};
    const Inventory::CommonPresentNotes notes{grants.distributor, document};
    const auto pay = [&](Machine& machine, const char* present) {
        *state.Get() = machine.items;
        grants.distributor.Distribute({{.items = {{{"Inventory", "Coin"}, 50}}}, "", present});
        machine.items = *state.Get();
    };
    const auto doTask = [&](Machine& machine) {
        *state.Get() = machine.items;
        inventory.Consume("Coin", 30, "");
        Inventory::NoteCommonPresent(document, "task", {{"Coin", -30}});
        machine.items = *state.Get();
    };
    const Items before{{{"Coin", 100}}, {}};
    Items cloud = before;
    Machine one{before, before}, two = one;
    for (Machine* const machine : {&one, &two}) {
        pay(*machine, "first place");
        pay(*machine, "");
        doTask(*machine);
    }
    pay(two, "goal");
    for (Machine* const machine : {&one, &two, &one, &two}) machine->Synchronize(cloud);
    EXPECT_EQ(one.items.Get("Coin"), 100 + 50 + 2 * 50 - 30 + 50);
    EXPECT_EQ(two.items.Get("Coin"), one.items.Get("Coin"));
}

// One machine's clock is ahead, another one's behind, and each task may be done on all of them.
TEST_F(InventoryTest, TaskPricesArePaidOnceDespiteClockDifferences) {
    using Items = Inventory::PersistableState;
    struct Machine {
        int daysAhead;
        Items items, last;
    };
    const std::string payment = Inventory::NameOfPayment("first");
    Inventory::NoteCommonPresent(document, payment, {{"Coin", 500}});
    const Items before{{{"Coin", 100'000}}, {}, state.Get()->commonPresents};
    Items cloud = before;
    Machine machines[] = {{0, before, before}, {100, before, before}, {-40, before, before}};
    const auto synchronize = [&](Machine& machine) {
        machine.items.MergeFromOther(cloud, &machine.last);
        machine.last = cloud = machine.items;
    };
    const DateTime begun = DateTime::On(2026, 1, 5, 8);
    FakeCalendar calendar{begun};
    std::mt19937 random(3);
    std::set<std::string> done;
    for (int hour = 0; hour < 1300; ++hour) {
        Machine& machine = machines[random() % 3];
        if (random() % 6 == 0) {
            synchronize(machine);
            continue;
        }
        const std::string task = "task " + std::to_string(hour / 3);
        *state.Get() = machine.items;
        if (Inventory::IsPresentKnown(document, task)) continue;
        calendar.now = begun + TimeSpan::FromDays(machine.daysAhead + hour / 24.0);
        inventory.Consume("Coin", 30, "");
        Inventory::NoteCommonPresent(document, task, {{"Coin", -30}});
        machine.items = *state.Get();
        done.insert(task);
    }
    for (int i = 0; i < 2; ++i)
        for (Machine& machine : machines) synchronize(machine);
    for (const Machine& machine : machines) {
        EXPECT_EQ(machine.items.Get("Coin"), 100'000 - 30 * int(done.size()));
        EXPECT_EQ(JsonSerializer::Encode(machine.items), JsonSerializer::Encode(cloud));
    }
    EXPECT_LT(cloud.commonPresents.size(), done.size()) << "old ones are forgotten";
    EXPECT_TRUE(Inventory::IsPresentKnown(document, payment)) << "payments are never forgotten";
}

// Items without a description are never given.
TEST_F(InventoryTest, EveryItemIsDescribed) {
    for (const std::string& item : GetNonEmptyConstStringValues<InventoryItem>()) {
        const InventoryItemMetaData* const described = inventory.GetItemMetaData(item);
        ASSERT_TRUE(described) << item;
        const auto* const unlimited = inventory.GetItemMetaData<UnlimitedItemMetaData>(item);
        EXPECT_EQ(unlimited != nullptr, item.contains("Unlimited")) << item;
        EXPECT_EQ(described->GetFormattedString(7500), unlimited ? "2h5m" : "x7500");
        if (unlimited) EXPECT_TRUE(inventory.DoesItemExist(unlimited->correspondingItem)) << item;
        if (UnlimitedItemsProvider::IsUnlimitedType(item))
            EXPECT_EQ(unlimited->correspondingItem,
                      UnlimitedItemsProvider::GetCorrespondingNonUnlimitedItem(item));
    }
}

TEST(InventoryItems, AreProvidedByOneModule) {
    InventoryItems::providers.clear();
    EXPECT_THROW(InventoryItems::All(), std::logic_error);
    const InventoryItems::Provider coins = [] { return std::vector<std::string>{"Coin"}; };
    InventoryItems::AddProvider(coins);
    InventoryItems::AddProvider(coins);
    EXPECT_EQ(InventoryItems::All(), std::vector<std::string>{"Coin"});
    InventoryItems::AddProvider([] { return std::vector<std::string>(); });
    EXPECT_THROW(InventoryItems::All(), std::logic_error);
    InventoryItems::providers.clear();
}

TEST(ItemAmounts, OfOneItemAreAddedUp) {
    const std::vector<ItemAmount> merged = GetMergedItems({{"Coin", 5}, {"star", 2}, {"Coin", 3}});
    ASSERT_EQ(merged.size(), 2u);
    EXPECT_EQ(GetAmount(merged, "Coin"), 8);
    EXPECT_EQ(GetAmount(merged, "Life"), 0);
}

TEST_F(InventoryTest, ScenesGiveStars) {
    GiveStoryCurrencyActionLogic logic(inventory);
    SceneStage scenes;
    const auto give = [&](int amount) {
        GiveStoryCurrencyActionData data;
        data.NumCoins = amount;
        ActionRun run = scenes.RunOf(data);
        const Fiber fiber(logic.Run(data, run));
        EXPECT_TRUE(fiber.IsTerminated());
        return inventory.GetAmount("star");
    };
    EXPECT_EQ(give(5), 5);
    EXPECT_EQ(give(-3), 5);
}
