#include "engine/files/save_pair.h"

#include "child_process.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <cerrno>
#include <filesystem>
#include <gtest/gtest.h>
#include <random>
#include <sys/resource.h>

namespace {
int stepsToFault = 0;  // until the disk fails or the process dies
int confirmed = 0;     // number of the last confirmed save

// A full disk can still be read.
int FailOnce(const char* step) {
    return std::string_view(step) != "read" && stepsToFault-- == 0 ? ENOSPC : 0;
}
int Die(const char*) { return stepsToFault-- == 0 ? (_exit(confirmed), 0) : 0; }

// What the player owns in this save. Some of it changes often, some rarely, and every 30th save is
// much larger.
Json Document(std::int64_t number) {
    Json document = Json::Table({});
    for (int i = 0; i < 60; ++i) {
        std::mt19937 random(unsigned(number / (1 + i) * 100 + i));
        std::string text(random() % 60, ' ');
        for (char& letter : text) letter = char(' ' + random() % 90);
        document.Set("thing" + std::to_string(i), text);
    }
    if (number % 30 == 3) document.Set("letter", std::string(std::size_t(number) * 100, 'x'));
    return document;
}

void CopyFolder(const std::string& from, const std::string& to) {
    std::filesystem::remove_all(to);
    std::filesystem::copy(from, to);
}

struct SavePairTest : testing::Test {
    ~SavePairTest() override { Disk::fault = nullptr; }

    void Save(int times, int (*fault)(const char*) = nullptr) const {
        SavePair files(path);
        confirmed = int(files.Read()->number);
        Disk::fault = fault;
        for (int number = confirmed + 1; times-- > 0; ++number)
            if (files.Write({.values = Document(number)})) confirmed = number;
    }

    std::int64_t NumberOnDisk() const {
        const auto save = SavePair(path).Read();
        if (!save) return ADD_FAILURE() << save.error(), -1;
        if (save->number)
            EXPECT_EQ(JsonSerializer::Encode(save->values),
                      JsonSerializer::Encode(Document(save->number)));
        return save->number;
    }

    // True if the newest save has this document. With an ending such as ".replaced", looks at the
    // copies that were kept under that name.
    bool Holds(const std::string& ending, int document) const {
        const TemporaryFolder copy;
        for (const char* const file : {".1", ".2"})
            for (const char* const part : {"", ".changes"})
                if (FileSystem::FileExists(path + file + ending + part))
                    std::filesystem::copy(path + file + ending + part, copy / "save" + file + part);
        return JsonSerializer::Encode(SavePair(copy / "save").Read()->values) ==
               JsonSerializer::Encode(Document(document));
    }

    // Changes every second byte between "from" and "to", which are fractions of the file's length.
    void Damage(const std::string& file, double from, double to) const {
        std::string bytes = *FileSystem::ReadAllBytes(path + file);
        const auto size = double(bytes.size());
        for (auto i = std::size_t(size * from); i < std::size_t(size * to); i += 2) bytes[i] ^= 64;
        ASSERT_TRUE(FileSystem::WriteAllBytes(path + file, bytes));
    }

    const TemporaryFolder folder;
    const std::string path = folder / "save";
};
}  // namespace

// Tests the first saves, and those at which the second file's turn comes.
TEST_F(SavePairTest, NothingIsLostWhereverTheProcessDiesOrTheDiskFails) {
    const TemporaryFolder empty, begun;
    for (const int saves : {0, 63}) {
        CopyFolder(empty.path, folder.path);
        Save(saves);
        CopyFolder(folder.path, begun.path);
        int last = 0;  // number of the last confirmed save
        for (int step = 0; last < saves + 3; ++step)
            for (const auto fault : {&FailOnce, &Die}) {
                CopyFolder(begun.path, folder.path);
                last = RunInChild([&] {
                    stepsToFault = step;
                    Save(3, fault);
                    _exit(confirmed);
                });
                ASSERT_GE(last, saves);
                EXPECT_GE(NumberOnDisk(), last) << saves << " saves, step " << step;
                Save(1);
                EXPECT_EQ(NumberOnDisk(), confirmed);
                for (const char* const file : {".1.replaced", ".2.replaced"})
                    EXPECT_FALSE(FileSystem::FileExists(path + file))
                        << "no other program has changed it";
            }
    }
}

TEST_F(SavePairTest, OnlyWhatChangesIsWritten) {
    SavePair files(path);
    ASSERT_TRUE(files.Read());
    Json values = Document(1);
    values.Set("letter", std::string(200'000, 'x'));
    ASSERT_TRUE(files.Write({.values = values}));
    for (int coins = 1; coins <= 50; ++coins) {
        values.Set("coins", coins);
        ASSERT_TRUE(files.Write({.values = values}));
    }
    EXPECT_FALSE(FileSystem::FileExists(path + ".2"));
    EXPECT_LT(std::filesystem::file_size(path + ".1.changes"), 50u * 150);
    EXPECT_EQ(SavePair(path).Read()->values.Find("coins")->Integer(), 50);
}

TEST_F(SavePairTest, DamageLosesAsFewSavesAsPossible) {
    const struct {
        const char* file;
        double from, to;
        int least;  // of 80 saves
        bool isKept;
    } cases[] = {
        {".2", 0, 0.01, 80, true},  // can be rebuilt from the other file and its changes
        {".2", 0.5, 1, 80, true},           {".1", 0, 1, 80, true},
        {".1.changes", 0.02, 1, 80, true},  {".2.changes", 0.5, 0.51, 66, true},
        {".2.changes", 0.999, 1, 79, true}, {".2.changes", 0, 0.005, 65, true},  // damages a length
    };
    for (const auto& [file, from, to, least, isKept] : cases) {
        SCOPED_TRACE(std::string(file) + " " + std::to_string(from));
        for (const auto& old : std::filesystem::directory_iterator(folder.path))
            std::filesystem::remove(old);
        Save(80);
        Damage(file, from, to);
        const auto left = NumberOnDisk();
        EXPECT_GE(left, least);
        EXPECT_EQ(FileSystem::FileExists(path + file + ".damaged1"), isKept);
        EXPECT_EQ(NumberOnDisk(), left) << "reading it again must give the same save";
        Save(1);
        EXPECT_EQ(NumberOnDisk(), left + 1);
        EXPECT_FALSE(FileSystem::FileExists(path + file + ".damaged2"));
        auto saved = left;
        for (const char* const next : {".2", ".1"}) {
            Damage(next, 0, 0.01);
            EXPECT_EQ(NumberOnDisk(), ++saved) << "even if more and more is damaged";
            Save(1);
        }
    }
}

// As if a backup or another machine had brought only one of the files.
TEST_F(SavePairTest, SingleFileFromElsewhereLosesNothing) {
    Save(80);
    const TemporaryFolder before;
    CopyFolder(folder.path, before.path);
    const std::string older = *FileSystem::ReadAllBytes(path + ".1");
    std::filesystem::remove(path + ".2.changes");
    Save(1);  // on a machine that lacks the last saves
    const std::string other = *FileSystem::ReadAllBytes(path + ".2");
    Save(130);
    const std::string newer = *FileSystem::ReadAllBytes(path + ".2");
    for (const auto& [text, least] :
         {std::pair(older, 80), std::pair(other, 80), std::pair(newer, 130)}) {
        CopyFolder(before.path, folder.path);
        ASSERT_TRUE(FileSystem::WriteAllBytes(path + ".2", text));
        const auto left = NumberOnDisk();
        EXPECT_GE(left, least);
        Save(1);
        std::filesystem::remove(path + ".2");
        std::filesystem::create_directory(path + ".2");
        EXPECT_EQ(NumberOnDisk(), left + 1);
    }
}

// One file is lost, and the other is as old as when both had the same text. All later saves are
// then only in the changes, which need that text.
TEST_F(SavePairTest, SavesAreFoundAgainIfTheFirstStartCantSave) {
    Save(80);
    std::filesystem::remove(path + ".1");
    Save(1);  // writes both files
    const std::string older = *FileSystem::ReadAllBytes(path + ".2");
    Save(8);
    std::filesystem::remove(path + ".1");
    ASSERT_TRUE(FileSystem::WriteAllBytes(path + ".2", older));
    for (const char* const start : {"first", "second"}) EXPECT_EQ(NumberOnDisk(), 89) << start;
    Save(1);
    EXPECT_EQ(NumberOnDisk(), 90);
}

TEST_F(SavePairTest, ChangesThatCantBeReadAreKept) {
    Json values = Json::Table({{"letter", std::string(10'000, 'x')}});
    SavePair files(path);
    ASSERT_TRUE(files.Read() && files.Write({.values = values}));
    values.Set("coins", 7);
    ASSERT_TRUE(files.Write({.values = values}));

    static int failures = 0;
    for (const int times : {1, 2}) {
        failures = times;
        stepsToFault = 1;
        Disk::fault = [](const char*) { return stepsToFault-- <= 0 && failures-- > 0 ? EIO : 0; };
        EXPECT_EQ(SavePair(path).Read()->values.Find("coins") != nullptr, times == 1)
            << "a file is read twice before it counts as damaged";
    }
    Disk::fault = nullptr;
    std::filesystem::rename(path + ".1.changes.damaged1", path + ".1.changes");
    EXPECT_EQ(SavePair(path).Read()->values.Find("coins")->Integer(), 7);
}

TEST_F(SavePairTest, TemporarilyUnreadableSavesAreLeftAlone) {
    Save(3);
    SavePair files(path);
    ASSERT_TRUE(files.Read());
    Save(1);
    EXPECT_EQ(RunInChild([&] {
                  const rlimit none{};
                  setrlimit(RLIMIT_NOFILE, &none);
                  const bool isRead = SavePair(path).Read().has_value();
                  _exit(isRead || files.Write({.values = Document(9)}));
              }),
              0);
    EXPECT_EQ(NumberOnDisk(), 4);

    Disk::fault = [](const char* step) { return std::string_view(step) == "read" ? EACCES : 0; };
    EXPECT_FALSE(files.Write({.values = Document(9)})) << "the files may contain newer saves";
    EXPECT_TRUE(files.Write({.values = Document(9), .hasPlayerAction = true}));
    Disk::fault = nullptr;
    EXPECT_TRUE(Holds("", 9));
}

// Programs that synchronise the folders of two machines don't check whether the game is running.
TEST_F(SavePairTest, SavesWinOverFilesChangedByOthers) {
    const TemporaryFolder common, theirs;
    Save(20);
    CopyFolder(folder.path, common.path);
    for (const int theirSaves : {0, 90}) {
        Save(theirSaves);
        CopyFolder(folder.path, theirs.path);
        for (int step = 0; step < 32; ++step) {
            CopyFolder(common.path, folder.path);
            SavePair files(path);
            ASSERT_TRUE(files.Read() && files.Write({.values = Document(21)}));
            CopyFolder(theirs.path, folder.path);
            stepsToFault = step;
            Disk::fault = &FailOnce;
            const bool isSaved =
                files.Write({.values = Document(22), .hasPlayerAction = true}).has_value();
            Disk::fault = nullptr;
            if (isSaved)
                EXPECT_TRUE(Holds("", 22)) << theirSaves << " saves elsewhere, step " << step;
        }
        EXPECT_GE(stepsToFault, 0) << "nothing failed the last time";
        std::string kept;
        for (const char* const file : {".1.replaced", ".2.replaced"})
            kept += FileSystem::ReadAllBytes(path + file).value_or("");
        EXPECT_TRUE(kept.contains(Format("\"number\":{0},", 20 + theirSaves)));
        CopyFolder(common.path, folder.path);
    }
}

TEST_F(SavePairTest, FullDiskKeepsTheSavesOfOtherMachines) {
    Save(20);
    SavePair files(path);
    ASSERT_TRUE(files.Read());
    Save(1);
    Disk::fault = [](const char* step) {
        return std::string_view(step) == "write" && stepsToFault-- > 0 ? ENOSPC : 0;
    };
    for (const int failingWrites : {1, 99, 99}) {
        stepsToFault = failingWrites;
        EXPECT_FALSE(files.Write({.values = Document(22), .hasPlayerAction = true}));
        EXPECT_EQ(NumberOnDisk(), 21);
    }
    Disk::fault = nullptr;
    ASSERT_TRUE(files.Write({.values = Document(22)}));
    EXPECT_TRUE(Holds("", 22)) << "what the player did wins until it's on the disk";
    EXPECT_TRUE(Holds(".replaced", 21));
}

TEST_F(SavePairTest, FullDiskKeepsTheProgressOfThisMachine) {
    SavePair ours(path);
    ASSERT_TRUE(ours.Write({.values = Document(21), .hasPlayerAction = true}));
    SavePair theirs(path);
    ASSERT_TRUE(theirs.Read() && theirs.Write({.values = Document(22), .hasPlayerAction = true}));
    Disk::fault = [](const char* step) { return std::string_view(step) == "write" ? ENOSPC : 0; };
    EXPECT_FALSE(ours.Write({.values = Document(21)}));
    Disk::fault = nullptr;
    ASSERT_TRUE(ours.Write({.values = Document(21)}));
    EXPECT_TRUE(Holds("", 22));
    EXPECT_TRUE(Holds(".outdone", 21));
}

// A program synchronises the folders of two machines, and the game is open on both.
TEST_F(SavePairTest, IdleGameKeepsProgressFromElsewhere) {
    const struct {
        const char* what;
        int deedsHere, savesHere, deedsThere, savesThere;
        bool theirsCounts, otherIsKept;
    } cases[] = {
        {"left open here", 0, 9, 1, 0, true, false},
        {"left open there", 1, 0, 0, 9, false, true},
        {"played on both", 1, 9, 2, 0, true, true},
        {"a backup", 0, 9, 0, 1, false, true},
    };
    const auto play = [](SavePair& files, int document, int deeds, int saves) {
        for (int i = 0; i < deeds + saves; ++i)
            EXPECT_TRUE(files.Write({.values = Document(document), .hasPlayerAction = i < deeds}));
    };
    const TemporaryFolder common, there;
    Save(20);
    CopyFolder(folder.path, common.path);
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        CopyFolder(common.path, folder.path);
        CopyFolder(common.path, there.path);
        SavePair ours(path), theirs(there / "save");
        ASSERT_TRUE(ours.Read() && theirs.Read());
        play(ours, 21, one.deedsHere, one.savesHere);
        play(theirs, 22, one.deedsThere, one.savesThere);
        CopyFolder(there.path, folder.path);
        play(ours, 23, 0, 2);
        EXPECT_TRUE(Holds("", one.theirsCounts ? 22 : 23));
        EXPECT_EQ(one.theirsCounts ? Holds(".outdone", 23) : Holds(".replaced", 22),
                  one.otherIsKept);
        play(ours, 24, 1, 0);
        EXPECT_TRUE(Holds("", 24)) << "the player goes on here";
        SavePair startedThere(path);
        ASSERT_TRUE(startedThere.Read());
        play(startedThere, 25, 1, 0);
        play(ours, 26, 0, 1);
        EXPECT_TRUE(Holds("", 25)) << "the player has gone on there";
        EXPECT_TRUE(Holds(".replaced", 22)) << "this is the only copy";
    }
}

// A new player's first minutes add more to the save than there was before.
TEST_F(SavePairTest, LargeChangesCanBeRebuiltFromTheFirstFile) {
    SavePair files(path);
    ASSERT_TRUE(files.Write({}));
    for (const int number : {2, 3}) ASSERT_TRUE(files.Write({.values = Document(number)}));
    ASSERT_TRUE(FileSystem::FileExists(path + ".2"));
    Damage(".2", 0.5, 0.6);
    EXPECT_EQ(NumberOnDisk(), 3);
}

TEST_F(SavePairTest, OldFilesAreReadAndNewOnesRefusedByOldVersions) {
    const std::string old =
        "56 f3eaf29d1642b03337c86ffaf8869b3e63897394329eba1c5f05f2fdfdd4a7b9\n"
        R"({"form":1,"number":7,"secret":"s","values":{"coins":10}})";
    ASSERT_TRUE(FileSystem::WriteAllBytes(path + ".2", old));
    SavePair files(path);
    const auto save = files.Read();
    ASSERT_TRUE(save);
    EXPECT_EQ(save->secret, "s");
    EXPECT_EQ(save->values.Find("coins")->Integer(), 10);
    ASSERT_TRUE(files.Write({.values = save->values}));
    // Older versions look for the highest number first, and then check "form".
    EXPECT_TRUE(FileSystem::ReadAllBytes(path + ".1")->contains(R"({"form":2,"number":8,)"));
}
