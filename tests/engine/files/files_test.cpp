#include "engine/files/append.h"
#include "engine/files/own_file.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace {
struct Files : testing::Test {
    const TemporaryFolder top;
    const std::string folder = top / "data";
};
}  // namespace

TEST_F(Files, AppendingReportsAMissingFolder) {
    std::filesystem::create_directories(folder);
    const std::string log = folder + "/log";
    ASSERT_TRUE(AppendToFile(log, "one,") && AppendToFile(log, "two,"));
    EXPECT_EQ(FileSystem::ReadAllBytes(log), "one,two,");
    EXPECT_EQ(FileLength(log), 8);
    EXPECT_FALSE(AppendToFile(folder, "x").error().folderVanished) << "it exists, but isn't a file";
    std::filesystem::remove_all(folder);
    EXPECT_TRUE(AppendToFile(log, "three,").error().folderVanished);
    EXPECT_EQ(FileLength(log), 0);
}

TEST_F(Files, OnlyOneProgramOwnsAFolder) {
    {
        const auto first = FolderLock::Acquire(folder);
        ASSERT_TRUE(first);
        EXPECT_NE(FolderLock::Acquire(folder).error().find(folder), std::string::npos);
        EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
    }
    auto lock = FolderLock::Acquire(folder);
    ASSERT_TRUE(lock) << "the lock must be free again";
    std::filesystem::remove_all(folder);
    lock->Renew();
    EXPECT_FALSE(FolderLock::Acquire(folder))
        << "the lock was deleted with the folder, and is back";
}

TEST_F(Files, ErrorNamesTheMissingDiskThatALinkLeadsTo) {
    const std::string disk = top / "disk";
    std::filesystem::create_directory_symlink(disk, folder);
    EXPECT_NE(FolderLock::Acquire(folder).error().find(disk), std::string::npos);
}

TEST_F(Files, FoldersOfOtherUsersAreRefused) {
    if (geteuid() != 0) GTEST_SKIP() << "only root can change the owner of a folder";
    const FileRoots roots{
        .data = folder, .cache = top / "cache", .configuration = top / "configuration"};
    for (const std::string& place : {roots.data, roots.cache, roots.configuration})
        for (const bool isLink : {false, true}) {
            if (isLink)
                std::filesystem::create_directory_symlink(top.path, place);
            else
                std::filesystem::create_directories(place);
            ASSERT_EQ(lchown(place.c_str(), 1, 1), 0);
            for (const char* const end : {"/", "//", "/."})
                EXPECT_TRUE(BelongsToOtherUser(place + end)) << place << end;
            const auto lock = LockDataFolder(roots);
            ASSERT_FALSE(lock) << place;
            EXPECT_TRUE(lock.error().starts_with("\"" + place +
                                                 "\" belongs to another user of this machine"))
                << lock.error();
            std::filesystem::remove(place);
        }
    EXPECT_TRUE(LockDataFolder(roots));
}

TEST_F(Files, OldFilesLoseTheirPublicPermissions) {
    namespace fs = std::filesystem;
    constexpr fs::perms open = fs::perms(0755);
    const auto write = [&](const std::string& name) {
        EXPECT_TRUE(FileSystem::WriteAllBytes(folder + "/" + name, "a"));
        fs::permissions(folder + "/" + name, open);
    };
    for (const char* const name :
         {"service.db", "crashes/a/b.json", "preferences.2.changes", "cache/Videos/a.mp4",
          "configuration/secrets.json", "letter", "holidays/beach.png"})
        write(name);
    fs::create_symlink(folder + "/letter", folder + "/notices");
    fs::create_directory_symlink(folder + "/holidays", folder + "/cache/link");
    fs::permissions(folder, open);
    fileRoots = {
        .data = folder, .cache = folder + "/cache", .configuration = folder + "/configuration"};
    MakeOldFilesPrivate();
    for (const auto& [name, isOpen] : {std::pair{"", true},
                                       {"letter", true},
                                       {"holidays/beach.png", true},
                                       {"service.db", false},
                                       {"crashes", false},
                                       {"crashes/a/b.json", false},
                                       {"preferences.2.changes", false},
                                       {"configuration/secrets.json", false},
                                       {"cache/Videos/a.mp4", false}})
        EXPECT_EQ(fs::status(folder + "/" + name).permissions(), isOpen ? open : fs::perms(0700))
            << name;
}
