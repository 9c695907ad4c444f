#include "engine/files/child_process.h"
#include "engine/files/disk.h"
#include "engine/files/own_file.h"
#include "engine/files/roots.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/threads/workers.h"
#include "foundation/time/fake_calendar.h"
#include "opened_store.h"
#include "persistence/store/InstallationSecrets.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <gtest/gtest.h>

namespace {
struct StoreTest : testing::Test {
    OpenedStore store;
    FakeCalendar calendar{DateTime::On(2026, 1, 1)};
};

struct Session {
    int starts = 0;
    void Members(MemberList& m) { m("starts", starts); }
};
}  // namespace

TEST_F(StoreTest, TextsWithAWrongSignatureAreDeleted) {
    PlayerPrefsSignedString slot("UserSettings", "Store");
    const std::string odd("line\nbreak\0 and zero", 20);
    slot.Save(odd);
    EXPECT_EQ(slot.Load(), odd);
    const std::string key = KorvanePlayerPrefs::HashName("UserSettingsStore");
    EXPECT_EQ(key.size(), 32u);
    std::string stored = store.preferences->Text(key);
    EXPECT_EQ(stored.size(), odd.size() + 64);
    stored.back() ^= 1;
    store.preferences->SetText(key, stored);
    EXPECT_TRUE(slot.Exists());
    EXPECT_EQ(slot.Load(), "");
    EXPECT_FALSE(slot.Exists());
    store.preferences->SetText(key, "short");
    EXPECT_EQ(slot.Load(), "");
    EXPECT_TRUE(slot.Exists());  // too short to have been signed: it stays
    slot.Save("");
    EXPECT_EQ(KorvanePlayerPrefs::GetSignedString("UserSettingsStore", "none"), "");
}

TEST_F(StoreTest, BrokenRecordsAreReplacedByDefaults) {
    PlayerPrefsUnsignedString slot("Life", "Session");
    LocalStorageJSONObject<Session> object(slot);
    EXPECT_EQ(object.Load().starts, 0);
    EXPECT_FALSE(object.Exists());
    object.Save({7});
    EXPECT_EQ(object.Load().starts, 7);
    slot.Save("{\"starts\":");
    EXPECT_EQ(object.Load().starts, 0);
}

TEST_F(StoreTest, WritesAtMostOnceInTenSecondsButLosesNothing) {
    const auto onDisk = [&] {
        Workers::Finish();
        return store.OnDisk().Whole(KorvanePlayerPrefs::HashName("coins"));
    };
    const auto frameAfter = [&](double seconds) {
        calendar.now = calendar.now + TimeSpan::FromSeconds(seconds);
        KorvanePlayerPrefs::OnFrameEnd();
    };
    KorvanePlayerPrefs::SetInt("coins", 1);
    frameAfter(0);
    EXPECT_EQ(onDisk(), 1);
    KorvanePlayerPrefs::SetInt("coins", 2);
    frameAfter(3);
    EXPECT_EQ(onDisk(), 1);
    frameAfter(8);
    EXPECT_EQ(onDisk(), 2);
    KorvanePlayerPrefs::SetInt("coins", 3);
    frameAfter(-3600);  // the clock was set back
    EXPECT_EQ(onDisk(), 3);
    KorvanePlayerPrefs::SetInt("coins", 4);
    KorvanePlayerPrefs::OnPause();
    EXPECT_EQ(onDisk(), 4);
    KorvanePlayerPrefs::Configure([] { return true; }, 10);
    KorvanePlayerPrefs::DeleteKey("coins");
    frameAfter(100);
    EXPECT_EQ(onDisk(), 4);
    KorvanePlayerPrefs::Configure({}, 10);
    frameAfter(0);
    EXPECT_EQ(onDisk(), 0);
}

// The save includes state that is kept elsewhere, and changes made later in the same frame.
TEST_F(StoreTest, WriteNowEndsWhenTheDiskHasTheFrame) {
    std::string stateElsewhere = "old";
    const Connection collecting = KorvanePlayerPrefs::FlushRequested.Connect(
        [&] { KorvanePlayerPrefs::SetSignedString("document", stateElsewhere); });
    KorvanePlayerPrefs::SetInt("coins", 1);
    KorvanePlayerPrefs::OnFrameEnd();  // the next regular save has to wait

    const EnumeratorResult<WriteResult> result;
    Fiber fiber(KorvanePlayerPrefs::WriteNow(result), FiberBucket::Manual);
    fiber.Step();
    stateElsewhere = "new";
    fiber.Step();
    EXPECT_FALSE(fiber.IsTerminated()) << "the frame hasn't ended";
    KorvanePlayerPrefs::OnFrameEnd();
    stateElsewhere = "later";
    Workers::Finish();
    fiber.StepUntilTerminated();
    EXPECT_TRUE(result.value.written);
    store.Reopen();
    EXPECT_EQ(KorvanePlayerPrefs::GetSignedString("document"), "new");
}

// The folder is synchronised with another machine, on which the player has played while the game
// was open here.
TEST_F(StoreTest, OnlyPlayerActionsOverwriteProgressFromAnotherMachine) {
    const std::string coins = KorvanePlayerPrefs::HashName("coins");
    const auto onDiskAfter = [&](const std::function<void()>& save) {
        save();
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
        return store.OnDisk().Whole(coins);
    };
    KorvanePlayerPrefs::SetInt("coins", 1);
    EXPECT_EQ(onDiskAfter(KorvanePlayerPrefs::WriteAndWait), 1);
    Preferences elsewhere = store.OnDisk();
    elsewhere.SetWhole(coins, 100);
    ASSERT_TRUE(elsewhere.Save());

    KorvanePlayerPrefs::SetInt("coins", 2);
    const EnumeratorResult<WriteResult> result;
    Fiber fiber(KorvanePlayerPrefs::WriteUnlessNewerElsewhere(result), FiberBucket::Manual);
    EXPECT_EQ(onDiskAfter([&] { fiber.Step(); }), 100);
    fiber.StepUntilTerminated();
    EXPECT_FALSE(result.value.written)
        << "otherwise the cloud would get data that isn't on the disk";
    KorvanePlayerPrefs::SetInt("coins", 3);
    EXPECT_EQ(onDiskAfter(KorvanePlayerPrefs::OnPause), 100);
    EXPECT_EQ(onDiskAfter([] { KorvanePlayerPrefs::DeletePlayerData({}); }), 100);
    EXPECT_EQ(onDiskAfter(KorvanePlayerPrefs::WriteAtFrameEnd), 3);
    elsewhere.MarkPlayerAction();
    ASSERT_TRUE(elsewhere.Save());
    Fiber payment(KorvanePlayerPrefs::WriteNow({}), FiberBucket::Manual);
    EXPECT_EQ(onDiskAfter([&] { payment.Step(); }), 3);
}

TEST_F(StoreTest, FailedSavesAreReportedOnceAndRetried) {
    int told = 0;
    const Connection failed =
        KorvanePlayerPrefs::SaveFailed.Connect([&](const std::string&) { ++told; });
    const auto write = [&] {
        const EnumeratorResult<WriteResult> result;
        Fiber fiber(KorvanePlayerPrefs::WriteNow(result), FiberBucket::Manual);
        fiber.Step();
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
        fiber.StepUntilTerminated();
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
        return result.value;
    };
    KorvanePlayerPrefs::SetInt("coins", 1);
    Disk::fault = [](const char*) { return ENOSPC; };
    EXPECT_NE(write().reason, "");
    EXPECT_FALSE(write().written);
    Disk::fault = nullptr;
    EXPECT_EQ(told, 1);
    calendar.now = calendar.now + TimeSpan::FromSeconds(11);
    KorvanePlayerPrefs::OnFrameEnd();
    Workers::Finish();
    EXPECT_EQ(store.OnDisk().Whole(KorvanePlayerPrefs::HashName("coins")), 1);
}

TEST_F(StoreTest, CopyOfATamperedSaveIsKept) {
    const std::string key = KorvanePlayerPrefs::HashName("coins");
    store.preferences->SetText(key, std::string(100, '9'));
    KorvanePlayerPrefs::WriteAndWait();
    store.Reopen();
    EXPECT_EQ(KorvanePlayerPrefs::GetSignedString("coins", "0"), "0");
    EXPECT_FALSE(KorvanePlayerPrefs::HasKey("coins"));
    std::filesystem::rename(store.folder / "preferences.1.kept1", store.folder / "kept.1");
    EXPECT_TRUE(Preferences::Open(store.folder / "kept")->Has(key));
}

TEST_F(StoreTest, ReportsLeaveOutCredentialsThatAnotherRunHasStored) {
    EXPECT_EQ(
        RunInChild([] {
            PlayerPrefsSignedString("Account", "Name").Save("Ada");
            PlayerPrefsSignedString("Account", "Token", SlotContent::Credentials).Save("sesame");
            KorvanePlayerPrefs::WriteAndWait();
        }),
        0);
    store.Reopen();
    const std::string report = KorvanePlayerPrefs::ToJson();
    EXPECT_NE(report.find("Ada"), std::string::npos) << report;
    EXPECT_EQ(report.find("sesame"), std::string::npos) << report;
}

TEST_F(StoreTest, SecretsAreCreatedOnceAndReportedIfMissing) {
    fileRoots.configuration = store.folder / "configuration";
    const std::string file = fileRoots.configuration + "/secrets.json";
    // The player's data may be in the same folder, and has a lock of its own.
    const auto data = FolderLock::Acquire(fileRoots.configuration);
    const std::string secret = InstallationSecrets::Open(*store.preferences)->SHARED_GAME_SECRET;
    EXPECT_EQ(secret.size(), 36u);
    KorvanePlayerPrefs::SetInt("coins", 1);
    KorvanePlayerPrefs::WriteAndWait();
    store.Reopen();
    EXPECT_EQ(InstallationSecrets::Open(*store.preferences)->SHARED_GAME_SECRET, secret);

    store.preferences->Delete(InstallationSecrets::ownGameSecret);  // as in older versions
    for (const char* other : {"", "{}", "{\"SHARED_GAME_SECRET\": \"another\"}"}) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(file, other));
        const auto opened = InstallationSecrets::Open(*store.preferences);
        ASSERT_FALSE(opened) << other;
        EXPECT_NE(opened.error().find(file), std::string::npos);
    }
    ASSERT_TRUE(FileSystem::DeleteFile(file));
    EXPECT_NE(InstallationSecrets::Open(*store.preferences).error().find(file), std::string::npos);
    EXPECT_FALSE(FileSystem::FileExists(file));
    // Older versions had only the first secret, or the first two.
    for (const std::string second : {"", R"(, "HMAC_SIGNATURE_SECRET": "the second")"}) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(
            file, R"({"SHARED_GAME_SECRET": ")" + secret + "\"" + second + "}"));
        const auto completed = InstallationSecrets::Open(*store.preferences);
        EXPECT_EQ(completed->SHARED_GAME_SECRET, secret);
        EXPECT_EQ(completed->HMAC_SIGNATURE_SECRET.size(), second.empty() ? 36u : 10u);
        EXPECT_EQ(completed->KORVANE_ANALYTICS_SECRET.size(), 36u);
        EXPECT_EQ(completed->STORED_ACCOUNTS_SECRET.size(), 36u);
        EXPECT_EQ(JsonSerializer::Encode(*InstallationSecrets::Open(*store.preferences)),
                  JsonSerializer::Encode(*completed));
    }
}

TEST_F(StoreTest, DataOpensWithItsOwnCopyOfTheSecrets) {
    fileRoots.configuration = store.folder / "configuration";
    const std::string file = fileRoots.configuration + "/secrets.json";
    const auto first = InstallationSecrets::Open(*store.preferences);
    KorvanePlayerPrefs::SetSignedString("coins", "7");
    KorvanePlayerPrefs::WriteAndWait();
    const struct {
        const char* text;
        bool isRestored;
    } cases[] = {{"{", true}, {nullptr, true}, {R"({"SHARED_GAME_SECRET": "another"})", false}};
    for (const auto& [text, isRestored] : cases) {
        ASSERT_TRUE(text ? FileSystem::WriteAllBytes(file, text) : FileSystem::DeleteFile(file));
        store.Reopen();
        const auto opened = InstallationSecrets::Open(*store.preferences);
        ASSERT_TRUE(opened) << opened.error();
        EXPECT_EQ(opened->SHARED_GAME_SECRET, isRestored ? first->SHARED_GAME_SECRET : "another");
        EXPECT_EQ(opened->STORED_ACCOUNTS_SECRET, first->STORED_ACCOUNTS_SECRET);
        EXPECT_EQ(InstallationSecrets::Read(fileRoots.configuration)->SHARED_GAME_SECRET,
                  opened->SHARED_GAME_SECRET);
        EXPECT_EQ(KorvanePlayerPrefs::GetSignedString("coins"), "7");
    }
    EXPECT_EQ(FileSystem::ReadAllText(file + ".damaged"), "{");
    const std::string report = KorvanePlayerPrefs::ToJson();
    EXPECT_FALSE(report.contains(first->SHARED_GAME_SECRET)) << report;
    EXPECT_FALSE(report.contains(first->STORED_ACCOUNTS_SECRET)) << report;
}

TEST_F(StoreTest, SecretsOwnedByAnotherUserAreRejected) {
    if (geteuid() != 0) GTEST_SKIP() << "only root may give files away";
    const std::string file = store.folder / "secrets.json";
    ASSERT_TRUE(FileSystem::WriteAllBytes(file, R"({"SHARED_GAME_SECRET": "known"})"));
    EXPECT_TRUE(InstallationSecrets::Read(store.folder.path));
    ASSERT_EQ(chown(file.c_str(), 1, 1), 0);
    EXPECT_FALSE(InstallationSecrets::Read(store.folder.path));
}

// Earlier versions kept the secrets in /tmp if there was no home folder.
TEST_F(StoreTest, SecretsAreMovedFromAPublicFolderIfItIsSafe) {
    namespace fs = std::filesystem;
    const std::string name = fs::path(store.folder.path).filename(), all = "/tmp/.config",
                      former = all + "/" + name;
    fs::create_directories(former);
    if (!OwnFile(all) || OwnFile(all).MayOthersWrite()) GTEST_SKIP() << all << " isn't ours alone";
    ASSERT_TRUE(
        FileSystem::WriteAllBytes(former + "/secrets.json", R"({"SHARED_GAME_SECRET": "former"})"));
    fs::permissions(former + "/secrets.json", fs::perms(0600));
    fileRoots.data = store.folder.path;
    for (const auto& [rights, isTaken] : {std::pair{0777, false}, {0755, true}}) {
        fs::permissions(former, fs::perms(rights));
        fileRoots.configuration = store.folder / std::to_string(rights) + "/" + name;
        store.preferences->SetSecret("");
        const auto secrets = InstallationSecrets::Open(*store.preferences);
        EXPECT_EQ(secrets->SHARED_GAME_SECRET == "former", isTaken) << rights;
    }
    fs::remove_all(former);
    std::error_code hasOthers;
    fs::remove(all, hasOthers);
}
