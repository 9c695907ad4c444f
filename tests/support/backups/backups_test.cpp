#include "economy/items/InventoryManager.h"
#include "economy/items/OwnedItems.h"
#include "level/databases/LevelTracks.h"
#include "level/next/MainLevels.h"
#include "level/next/MainProgressionModel.h"
#include "liveops/features/FeatureManagerPersistableState.h"
#include "support/backups/BackupSupport.h"
#include "support/backups/ReplacedSaves.h"

#include <gtest/gtest.h>

namespace {
using Progression = MainProgressionModel::PersistableState;

struct NoDatabases : ILumoraMainLevelDatabaseGetter {
    const ILevelAssetDatabase& Get() override { throw std::logic_error("none"); }
};

struct BackupsTest : testing::Test, OwnedItems {
    BackupsTest()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<Progression>("userProgression", Table::Private);
              sections.Add<FeatureManagerPersistableState>("fmps", Table::Private);
          }) {}

    InventoryManager manager{inventory};
    UserSettingsGetter<Progression> progress{document};
    MainProgressionModel progression{document, progress};
    ReplacedSaves replaced;
    NoDatabases databases;
    MainLevels levels{progression, databases};
};
}  // namespace

TEST_F(BackupsTest, BackupIsSummarisedAndRestored) {
    const UserSettingsBackupSummaryProvider summaries(manager, levels, document);
    const std::string backup =
        R"({"publicSettings": {}, "privateSettings": {"in": {"it": {"Coin": 7}}, "userProgression": {"progress": 41}}})";
    EXPECT_EQ(summaries.GetNewBackupSummary(backup).maxReachedLevel, 42);
    EXPECT_EQ(summaries.GetNewBackupSummary("rubbish").maxReachedLevel, 0);
    for (const char* rubbish :
         {"rubbish", R"({"publicSettings": {}, "privateSettings": {"in": {"it": {"Coin": -7}}}})",
          R"({"publicSettings": {}, "privateSettings": {"userProgression": {"progress": -1}}})",
          R"({"publicSettings": {},
              "privateSettings": {"userProgression": {"progress": 2147483647}}})"})
        EXPECT_FALSE(BackupRestorer(document, replaced).TryRestore(rubbish)) << rubbish;
    EXPECT_FALSE(replaced.GetOldest());
    progression.SetProgress(32);
    inventory.Add("Coin", 500, "");
    Inventory::NoteCommonPresent(document, Inventory::NameOfPayment("parcel"), {{"Coin", 500}});
    inventory.Consume("Coin", 300, "");
    KorvanePlayerPrefs::WriteAndWait();
    Preferences elsewhere = store.OnDisk();  // from another machine whose folder is synchronised
    elsewhere.SetWhole("played", 1);
    ASSERT_TRUE(elsewhere.Save());
    EXPECT_EQ(summaries.GetNewBackupSummary(backup).coins, 207) << "the rest was paid for";
    EXPECT_TRUE(BackupRestorer(document, replaced).TryRestore(backup));
    KorvanePlayerPrefs::OnFrameEnd();
    Workers::Finish();
    EXPECT_FALSE(store.OnDisk().Has("played")) << "the player has asked for the backup";
    EXPECT_EQ(summaries.GetNewBackupSummary(replaced.GetOldest()->document).maxReachedLevel, 33);
    EXPECT_EQ(summaries.GetCurrentUserSettingsDetails().coins, 207);
    EXPECT_EQ(summaries.GetCurrentUserSettingsDetails().maxReachedLevel, 42);
}
