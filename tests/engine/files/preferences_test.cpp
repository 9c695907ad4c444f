#include "engine/files/preferences.h"

#include "child_process.h"
#include "engine/files/disk.h"
#include "engine/files/save_pair.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "foundation/threads/awaited_work.h"

#include <cerrno>
#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>

namespace {
int stepsLeft = 0;  // until the disk fails or the process dies

struct PreferencesTest : testing::Test {
    ~PreferencesTest() override { Disk::fault = nullptr; }

    Preferences Open() const { return Preferences::Open(path).value(); }

    // Saves twice, so that both files exist. The newest save has this amount.
    void SaveCoins(int amount) const {
        Preferences preferences = Open();
        for (const int coins : {amount - 1, amount}) {
            preferences.SetWhole("coins", coins);
            preferences.SetWhole("spent", -coins);
            ASSERT_TRUE(preferences.Save());
        }
    }

    // Also checks that the values come from the same save.
    static int Coins(const Preferences& preferences) {
        EXPECT_EQ(preferences.Whole("coins"), -preferences.Whole("spent"));
        return preferences.Whole("coins");
    }

    std::string NewestFile() const {
        const auto age = [](const std::string& file) { return FileSystem::ReadAllBytes(file); };
        return age(path + ".1")->contains("\"number\":2") ? path + ".1" : path + ".2";
    }

    std::size_t Kept(const std::string& pattern) const {
        return FileSystem::EnumerateFiles(folder.path, pattern, FileSystem::PathMode::NameOnly,
                                          FileSystem::SearchOption::TopDirectoryOnly)
            .size();
    }

    const TemporaryFolder folder;
    const std::string path = folder / "preferences";
};
}  // namespace

TEST_F(PreferencesTest, KeepTextsWholeNumbersAndNumbers) {
    Preferences written = Open();
    EXPECT_EQ(written.Text("name", "nobody"), "nobody");
    written.SetText("name", "Zoë \"Z\"\n");
    written.SetWhole("coins", -5);
    written.SetNumber("volume", 0.1f);
    written.SetNumber("speed", 2);
    written.SetText("old", "x");
    written.Delete("old");
    ASSERT_TRUE(written.Save() && !written.Changed());

    const Preferences read = Open();
    EXPECT_EQ(read.Text("name"), "Zoë \"Z\"\n");
    EXPECT_EQ(read.Whole("coins"), -5);
    EXPECT_EQ(read.Number("volume"), 0.1f);
    EXPECT_EQ(read.Number("speed"), 2);
    EXPECT_EQ(read.Whole("name", 7), 7) << "it has another type";
    EXPECT_FALSE(read.Has("old"));
}

TEST_F(PreferencesTest, AreWholeWhereverTheProcessDiesOrTheDiskFails) {
    SaveCoins(10);
    int steps = 0;
    for (bool died = true; died; ++steps) {
        const int before = Coins(Open());
        died = RunInChild([&] {
            stepsLeft = steps;
            Disk::fault = [](const char*) { return stepsLeft-- == 0 ? (_exit(1), 0) : 0; };
            SaveCoins(before + 2);
        });
        const int after = Coins(Open());
        EXPECT_TRUE(died ? after >= before && after <= before + 2 : after == before + 2);

        Preferences preferences = Open();
        preferences.SetWhole("coins", after + 1);
        preferences.SetWhole("spent", -after - 1);
        stepsLeft = steps;
        Disk::fault = [](const char*) { return stepsLeft-- == 0 ? ENOSPC : 0; };
        const auto saved = preferences.Save();
        Disk::fault = nullptr;
        EXPECT_EQ(preferences.Changed(), !saved);
        const int onDisk = Coins(Open());
        EXPECT_TRUE(saved ? onDisk == after + 1 : onDisk >= after);
        EXPECT_TRUE(preferences.Save());
        EXPECT_EQ(Coins(Open()), after + 1) << "the first success saves everything";
    }
    EXPECT_GT(steps, 10);
}

TEST_F(PreferencesTest, FullDiskLosesNoSave) {
    SaveCoins(10);
    std::string letter(100'000, ' ');
    for (char& sign : letter) sign = char('a' + std::rand() % 26);
    const int result = RunInChild([&] {
        std::signal(SIGXFSZ, SIG_IGN);
        Preferences preferences = Open();
        preferences.SetText("letter", letter);
        rlimit limit{};
        getrlimit(RLIMIT_FSIZE, &limit);
        const rlimit full{10'000, limit.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
        const bool failed = !preferences.Save() && preferences.Changed();
        const bool kept = Coins(Open()) == 10;
        setrlimit(RLIMIT_FSIZE, &limit);
        _exit(failed && kept && preferences.Save() ? 0 : 1);
    });
    EXPECT_EQ(result, 0);
    EXPECT_EQ(Open().Text("letter"), letter);
    EXPECT_EQ(Coins(Open()), 10);
}

// If a file were renamed first, it could be empty after a power cut.
TEST_F(PreferencesTest, FilesAreSyncedBeforeTheyAreRenamed) {
    static std::string steps;
    Disk::fault = [](const char* step) { return steps.append(step).append(" "), 0; };
    ASSERT_TRUE(Disk::Write(path, "all"));
    EXPECT_TRUE(steps.ends_with(" write sync rename sync ")) << steps;
    ASSERT_TRUE(Disk::CutAndAppend(path, 3, " of it"));
    EXPECT_TRUE(steps.ends_with(" write sync ")) << steps;
}

TEST_F(PreferencesTest, DeletedFolderIsCreatedAgain) {
    Preferences preferences = Open();
    for (const int coins : {1, 2, 3}) {
        std::filesystem::remove_all(folder.path);
        preferences.SetWhole("coins", coins);
        preferences.SetWhole("spent", -coins);
        ASSERT_TRUE(preferences.Save());
        EXPECT_EQ(Coins(Open()), coins);
    }
    EXPECT_EQ(std::filesystem::status(folder.path).permissions(),
              std::filesystem::perms::owner_all);
}

TEST_F(PreferencesTest, DamagedSaveIsRebuiltFromTheOneBefore) {
    const auto cutAt = [](double part) {
        return [part](std::string& file) { file.resize(std::size_t(double(file.size()) * part)); };
    };
    const auto changeAt = [](double part) {
        return [part](std::string& file) { file[std::size_t(double(file.size()) * part)] ^= 1; };
    };
    const std::function<void(std::string&)> damages[] = {
        cutAt(0),
        cutAt(0.1),
        cutAt(0.9),
        changeAt(0),
        changeAt(0.3),
        changeAt(0.99),
        [](std::string& file) { std::ranges::fill(file, '\0'); },
        [](std::string& file) { file += ' '; },
    };
    std::size_t kept = 0;
    for (const auto& damage : damages) {
        for (const char* file : {".1", ".2"}) std::filesystem::remove(path + file);
        SaveCoins(10);
        std::string bytes = *FileSystem::ReadAllBytes(NewestFile());
        damage(bytes);
        ASSERT_TRUE(FileSystem::WriteAllBytes(NewestFile(), bytes));
        Preferences preferences = Open();
        EXPECT_EQ(Coins(preferences), 10);
        EXPECT_FALSE(preferences.AreAllSavesDamaged());
        EXPECT_EQ(Kept("*damaged*"), ++kept);
    }
}

TEST_F(PreferencesTest, LosingAllSavesIsReportedAndStartsFromScratch) {
    EXPECT_FALSE(Open().AreAllSavesDamaged());
    SaveCoins(10);
    for (const char* file : {".1", ".2"}) ASSERT_TRUE(FileSystem::WriteAllBytes(path + file, "?"));
    Preferences preferences = Open();
    EXPECT_TRUE(preferences.AreAllSavesDamaged());
    EXPECT_EQ(Coins(preferences), 0);
    EXPECT_EQ(Kept("*damaged*"), 2u);
}

TEST_F(PreferencesTest, UnusableSavePreventsTheStartAndIsKept) {
    SaveCoins(10);
    Disk::fault = [](const char*) { return EACCES; };
    EXPECT_NE(Preferences::Open(path).error().find(path), std::string::npos);
    Disk::fault = nullptr;
    EXPECT_EQ(Coins(Open()), 10);

    SavePair newer(path);
    ASSERT_TRUE(newer.Read() && newer.Write({.formatVersion = 3}));
    const std::string file = *FileSystem::ReadAllBytes(path + ".1");
    EXPECT_NE(Preferences::Open(path).error().find("newer version"), std::string::npos);
    EXPECT_EQ(FileSystem::ReadAllBytes(path + ".1"), file);
}

TEST_F(PreferencesTest, DeletedTextsLeaveNoTraceOnDisk) {
    Preferences preferences = Open();
    preferences.SetText("letter", "I live at quay 5");
    for (int coins = 0; coins < 70; ++coins) {  // enough for a whole save and changes in both files
        preferences.SetWhole("coins", coins);
        ASSERT_TRUE(preferences.Save());
    }
    ASSERT_TRUE(preferences.MakeBackup());
    preferences.Delete("letter");
    preferences.EraseOlderSaves();
    Disk::fault = [](const char*) { return ENOSPC; };
    EXPECT_FALSE(preferences.Save());
    Disk::fault = nullptr;
    ASSERT_TRUE(preferences.Save());
    EXPECT_EQ(Kept("*"), 2u);
    for (const char* const file : {".1", ".2"})
        EXPECT_FALSE(FileSystem::ReadAllBytes(path + file)->contains("quay"));
    preferences.SetWhole("coins", 70);
    ASSERT_TRUE(preferences.Save());
    EXPECT_EQ(Open().Whole("coins"), 70);
}

// A program synchronises the folders of two machines.
TEST_F(PreferencesTest, NewerStartWinsOverAGameLeftOpen) {
    const auto coinsAfter = [&](Preferences& machine, int coins) {
        machine.SetWhole("coins", coins);
        EXPECT_TRUE(machine.Save());
        return Open().Whole("coins");
    };
    Preferences leftOpen = Open();
    EXPECT_EQ(coinsAfter(leftOpen, 1), 1);
    Preferences started = Open();
    EXPECT_EQ(coinsAfter(leftOpen, 2), 2);
    EXPECT_EQ(coinsAfter(started, 100), 100);
    EXPECT_EQ(coinsAfter(leftOpen, 3), 100);
}

TEST_F(PreferencesTest, ForgettingOlderSavesKeepsProgressFromElsewhere) {
    Preferences leftOpen = Open();
    leftOpen.SetWhole("coins", 1);
    ASSERT_TRUE(leftOpen.Save());
    Preferences played = Open();
    for (const int coins : {97, 98, 99, 100}) {
        played.SetWhole("coins", coins);
        played.MarkPlayerAction();
        ASSERT_TRUE(played.Save());
    }
    for (const bool hasDeed : {false, true}) {
        if (hasDeed) leftOpen.MarkPlayerAction();
        leftOpen.EraseOlderSaves();
        ASSERT_TRUE(leftOpen.Save());
        EXPECT_EQ(Open().Whole("coins"), hasDeed ? 1 : 100);
    }
    played.SetWhole("coins", 101);
    ASSERT_TRUE(played.Save());
    EXPECT_EQ(Open().Whole("coins"), 1) << "what was forgotten doesn't come back";
}

// A purchase must reach the disk even if its save is replaced by the next one before it's written.
TEST_F(PreferencesTest, ImportantChangesSurviveADelayedSave) {
    static Preferences* atWork;
    Preferences preferences = Open();
    preferences.SetWhole("coins", 1);
    ASSERT_TRUE(preferences.Save());
    Preferences elsewhere = Open();
    elsewhere.SetWhole("coins", 100);
    ASSERT_TRUE(elsewhere.Save());
    atWork = &preferences;
    Disk::fault = [](const char*) {
        if (Preferences* const buyer = std::exchange(atWork, nullptr)) {
            buyer->MarkPlayerAction();
            for (const int coins : {2, 3}) {
                buyer->SetWhole("coins", coins);
                buyer->StartSave();
            }
        }
        return 0;
    };
    preferences.SetWhole("music", 1);
    std::ignore = preferences.Save();
    AwaitedWork::WaitForAll();
    EXPECT_EQ(Open().Whole("coins"), 3);
}

TEST_F(PreferencesTest, BackgroundSaveWritesTheValuesFromItsStart) {
    Preferences preferences = Open();
    for (int coins = 1; coins <= 100; ++coins) {
        preferences.SetWhole("coins", coins);
        preferences.StartSave();
        EXPECT_FALSE(preferences.NeedsSave());
    }
    preferences.SetWhole("coins", 101);
    EXPECT_TRUE(preferences.NeedsSave());
    AwaitedWork::WaitForAll();  // as frames of a fixed length do
    EXPECT_EQ(preferences.GetProgress().lastWritten, 100);
    EXPECT_TRUE(preferences.Changed());
    EXPECT_EQ(Open().Whole("coins"), 100);
}
