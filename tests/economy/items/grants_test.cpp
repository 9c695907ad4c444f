#include "OwnedItems.h"
#include "economy/grants/GameItemsSystem.h"
#include "economy/items/InventoryGameItems.h"

#include <gtest/gtest.h>

namespace {
struct Doubled : IGameItemModifier {
    explicit Doubled(std::string item) : item(std::move(item)) {}
    bool CanModify(const GameItemId& id) const override { return id.item == item; }
    GameItemAmount Modify(const GameItemAmount& of) const override {
        return {of.id, of.amount * 2};
    }
    std::string item;
};

struct Moths : ISupportedGameItems {
    bool IsItemSupported(const GameItemAmount& item) const override {
        return item.id.domain == "Moths";
    }
    void GiveItems(const std::vector<GameItemAmount>& items, const std::string& origin) override {
        for (const GameItemAmount& item : items)
            told += Format("{0} {1} {2}", ToText(item.id), item.amount, origin);
    }
    std::string told;
};

struct GrantsTest : testing::Test, OwnedItems {
    void Give(std::vector<GameItemAmount> items) {
        GameItemsDistributionPackage grant{.descriptionOfOrigin = "Quay"};
        grant.package.items = std::move(items);
        grants.distributor.Distribute(grant);
        EXPECT_FALSE(packages.contains(grant.package.id));
    }

    GameItemsSystem grants{analytics};
    InventoryGameItems domain{inventory, grants.consumers, grants.amounts, grants.infoProviders};
    std::string told;
    std::set<std::string> packages;  // as reported to analytics
    const Connection refused = grants.distributor.ItemNotConsumed.Connect(
        [this](const GameItemAmount& item, const std::string& reason) {
            told += Format("{0}: {1}\n", ToText(item.id), reason);
        });
    const Connection logged = analytics.EventLogged.Connect([this](const analytics::Event& event) {
        if (event.Name == "clientError") told += ToText(event.EncodedParameters[0].Value) + "\n";
        if (event.Name != "gameItemsReceived") return;
        packages.insert(ToText(event.EncodedParameters[0].Value));
        told += "received " + ToText(event.EncodedParameters[2].Value) + "\n";
    });
};
}  // namespace

TEST_F(GrantsTest, RejectedItemsAreReportedAndTheRestArrives) {
    Give({{{"Other", "X"}, 1},
          {{"Inventory", "Coin"}, -5},
          {{"Inventory", "Unheard"}, 1},
          {{"Inventory", "Coin"}, 100}});
    EXPECT_EQ(told,
              "GameItem 'Other.X' was not consumed\nOther.X: there is no domain \"Other\"\n"
              "GameItem 'Inventory.Coin' was not consumed\nInventory.Coin: its amount is below 0\n"
              "GameItem 'Inventory.Unheard' was not consumed\n"
              "Inventory.Unheard: it isn't in InventoryItemsDefinition.json\n"
              "received X\nreceived Coin\nreceived Unheard\nreceived Coin\n");
    EXPECT_EQ(grants.amounts.TryGetAmount({"Inventory", "Coin"}), 100);
    EXPECT_EQ(grants.amounts.TryGetAmount({"Inventory", "Unheard"}), 0);
    EXPECT_EQ(grants.amounts.TryGetAmount({"LivesManager", "Life"}), std::nullopt);
    EXPECT_EQ(packages.size(), 1u);
    Give({{{"Inventory", "Coin"}, 1}});
    EXPECT_EQ(packages.size(), 2u);
    told.clear();
    Give({});
    EXPECT_EQ(told, "");
}

TEST_F(GrantsTest, ChecksWhetherItemsCanBeGiven) {
    Moths moths;
    grants.distributor.RegisterSupportedGameItems(moths);
    const GameItemAmount coins{{"Inventory", "Coin"}, 5}, moth{{"Moths", "Grey"}, 1};
    const struct {
        std::vector<GameItemAmount> items;
        const char* why;
    } cases[] = {
        {{}, ""},
        {{coins, moth}, ""},
        {{coins, {{"Inventory", "Coin"}, 0}},
         "The amount of \"Inventory.Coin\" must be at least 1, not 0"},
        {{{{"Inventory", "Unheard"}, 1}, {{"Other", "X"}, 1}},
         "\"Inventory.Unheard\" can't be given: it isn't in InventoryItemsDefinition.json"},
        {{coins, {{"Other", "X"}, 1}}, "\"Other.X\" can't be given: there is no such domain"},
    };
    for (const auto& [items, why] : cases) EXPECT_EQ(grants.distributor.FindProblem(items), why);
    EXPECT_EQ(inventory.GetAmount("Coin"), 0) << "nothing is given yet";
}

TEST_F(GrantsTest, ModifiersWorkOneAfterTheOther) {
    const Doubled stars("star"), again("star"), coins("Coin");
    for (const Doubled* const one : {&stars, &again, &stars}) grants.modifiers.Register(*one);
    Give({{{"Inventory", "star"}, 10}, {{"Inventory", "Coin"}, 5}});
    EXPECT_EQ(inventory.GetAmount("star"), 40);
    EXPECT_EQ(inventory.GetAmount("Coin"), 5);
}

TEST_F(GrantsTest, LegacyConsumersStillGetTheirItems) {
    Moths moths;
    grants.distributor.RegisterSupportedGameItems(moths);
    Give({{{"Moths", "Grey"}, 2}, {{"Inventory", "Coin"}, 5}});
    EXPECT_EQ(moths.told, "Moths.Grey 2 Quay");
    EXPECT_EQ(told, "received Coin\n");
}

TEST_F(GrantsTest, ADomainHasOneOwner) {
    EXPECT_THROW(grants.consumers.Register(domain), std::invalid_argument);
    const auto known = GameItemIdInfoExtractor::Extract(grants.infoProviders);
    EXPECT_EQ(ToText(known.front().id), "Inventory.BoosterRocket");
    EXPECT_EQ(known.back().name, "Life");
}
