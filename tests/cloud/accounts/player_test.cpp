#include "cloud/accounts/PublicData.h"
#include "cloud/accounts/UserSettingsInitialization.h"
#include "economy/items/InventoryItems.h"
#include "economy/items/InventoryManager.h"
#include "economy/items/InventoryService.h"
#include "economy/items/ItemAmount.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/json_serializer.h"
#include "level/next/MainLevels.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "support/BackupSupport.h"

#include <gtest/gtest.h>

namespace {
using Progression = MainProgressionModel::PersistableState;
using Amounts = Inventory::PersistableState;

Json Parsed(std::string_view text) { return *JsonSerializer::Decode<Json>(text); }

struct NoDatabases : ILevelAssetDatabaseGetter {
    ILevelAssetDatabase& Get(const std::string&) override { throw std::logic_error("none"); }
};

struct PlayerTest : testing::Test {
    PlayerTest() {
        FiberCtrl::Begin();
        sections.Add<Amounts>("in", Table::Private);
        sections.Add<Progression>("userProgression", Table::Private)
            .Publishes<MainProgressionModel::PublicData>("userProgression");
        document.emplace(0, synchronizer, initialization, nullptr, sections);
        items.emplace(*document);
        progress.emplace(*document);
        inventory.emplace(*document, *items);
        manager.emplace(*inventory);
        progression.emplace(*document, *progress);
    }

    OpenedStore store;
    SettingsSections sections;
    IdleSynchronizer synchronizer;
    UserSettingsInitializationData initialization;
    std::optional<UserSettingsManager> document;
    std::optional<UserSettingsGetter<Amounts>> items;
    std::optional<UserSettingsGetter<Progression>> progress;
    std::optional<InventoryService> inventory;
    std::optional<InventoryManager> manager;
    std::optional<MainProgressionModel> progression;
};
}  // namespace

TEST_F(PlayerTest, TheInventoryRefusesWhatMakesNoSense) {
    std::string told;
    const Connection changes = manager->InventoryChanged.Connect([&](const ItemChangeInfo& info) {
        told += info.item + " " + std::to_string(info.changeByAmount) + " " + *info.productOrCause +
                ", ";
    });
    manager->AddCoins(40, "Gift");
    manager->ConsumeCoins(50, "Dress");
    manager->ConsumeCoins(30, "Dress");
    manager->SetAmount("Life", 5, "Refill");
    EXPECT_THROW(manager->AddCoins(-1, ""), std::invalid_argument);
    EXPECT_THROW(inventory->Add("a.b", 1, "", "", ""), std::invalid_argument);
    EXPECT_EQ(told, "Coin 40 Gift, Coin -30 Dress, Life 5 Refill, ");
    inventory->Add("Coin", 2147483647, "", "", "");
    EXPECT_EQ(manager->Coins(), 2147483647);
}

TEST(Amounts, AddUpWhatBothSidesHaveGained) {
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
        Amounts state{{{item, current}, {"star", 3}}};
        const Amounts before{{{item, last.value_or(0)}}};
        state.MergeFromOther({{{item, newest}}}, last ? &before : nullptr);
        EXPECT_EQ(state.Get(item), merged) << item << " " << current << " " << newest;
        EXPECT_EQ(state.Get("star"), 3);
    }
}

TEST_F(PlayerTest, ProgressIsToldBeforeAndAfterItChanges) {
    std::string told;
    const Connection before = progression->ProgressWillChangeTo.Connect([&](int value) {
        told += std::to_string(progression->GetProgress()) + " to " + std::to_string(value) + ", ";
    });
    const Connection after = progression->ProgressChanged.Connect([&] { told += "done, "; });
    progression->SetProgress(57);
    EXPECT_EQ(told, "0 to 57, done, ");

    PublicDataProvider others;
    const PublicDataCreator creator(others, *document);
    others.RecreateData();
    EXPECT_EQ(JsonSerializer::Encode(others.GetCachedData()),
              R"({"userProgression":{"progress":57}})");
}

TEST_F(PlayerTest, ABackupIsShownAndBroughtBack) {
    NoDatabases databases;
    MainLevels levels(*progression, databases);
    const UserSettingsBackupSummaryProvider summaries(*manager, levels, *document);
    const std::string backup =
        R"({"publicSettings": {}, "privateSettings": {"in": {"it": {"Coin": 7}}, "userProgression": {"progress": 41}}})";
    EXPECT_EQ(summaries.GetNewBackupSummary(backup).maxReachedLevel, 42);
    EXPECT_EQ(summaries.GetNewBackupSummary("rubbish").maxReachedLevel, 0);
    EXPECT_FALSE(BackupRestorer(*document).TryRestore("rubbish"));
    EXPECT_TRUE(BackupRestorer(*document).TryRestore(backup));
    EXPECT_EQ(summaries.GetCurrentUserSettingsDetails().coins, 7);
    EXPECT_EQ(summaries.GetCurrentUserSettingsDetails().maxReachedLevel, 42);
}

TEST(OldDocuments, AreBroughtIntoTodaysForm) {
    constexpr auto tree = R"({"episodes": {}, "tasktree": {"td": {
        "c6b73b39a6a35a64bbf99686f3597d9e": {"completed": ["0", "1", "2"]},
        "32158ea15261e4700ad0fbd696987230": {"completed": [)";
    Json settings = Parsed(std::string(tree) + "]}}}}");
    PatchUpUserSettings(settings);
    EXPECT_EQ(JsonSerializer::Encode(*settings.Find("episodes")), R"({"cp":["Wrenna"]})");
    EXPECT_NE(JsonSerializer::Encode(settings).find(R"({"completed":["2"]})"), std::string::npos);

    settings = Parsed(std::string(tree) + R"("47"]}}}})");
    PatchUpUserSettings(settings);
    EXPECT_EQ(JsonSerializer::Encode(*settings.Find("episodes")), R"({"cp":["Wrenna","Solenne"]})");
}

TEST(InventoryItems, AreProvidedByOneModule) {
    InventoryItems::providers.clear();
    EXPECT_THROW(InventoryItems::All(), std::logic_error);
    const InventoryItems::Provider coins = [] { return std::vector<std::string>{"Coin"}; };
    InventoryItems::ProvidedBy(coins);
    InventoryItems::ProvidedBy(coins);
    EXPECT_EQ(InventoryItems::All(), std::vector<std::string>{"Coin"});
    InventoryItems::ProvidedBy([] { return std::vector<std::string>(); });
    EXPECT_THROW(InventoryItems::All(), std::logic_error);
    InventoryItems::providers.clear();
}

TEST(ItemAmounts, OfOneItemAreAddedUp) {
    const std::vector<ItemAmount> merged = GetMergedItems({{"Coin", 5}, {"star", 2}, {"Coin", 3}});
    ASSERT_EQ(merged.size(), 2u);
    EXPECT_EQ(GetAmount(merged, "Coin"), 8);
    EXPECT_EQ(GetAmount(merged, "Life"), 0);
}
