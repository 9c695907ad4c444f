#include "engine/files/append.h"
#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "temporary_folder.h"

#include <gtest/gtest.h>

namespace {
struct Files : testing::Test {
    Preferences Open() const { return Preferences::Open(file).value(); }

    const TemporaryFolder top;
    const std::string folder = top / "data", file = folder + "/preferences.json";
};
}  // namespace

TEST_F(Files, PreferencesKeepTextsWholeNumbersAndNumbers) {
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
    EXPECT_EQ(read.Whole("name", 7), 7) << "of another type";
    EXPECT_FALSE(read.Has("old"));
}

TEST_F(Files, DamagedPreferencesArePutAsideAndNotWrittenOver) {
    for (const std::string damage : {"{\"coins\":12", "[]", ""}) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(file, damage));
        EXPECT_FALSE(Open().Has("coins"));
        EXPECT_FALSE(FileSystem::FileExists(file));
        EXPECT_EQ(FileSystem::ReadAllBytes(file + ".damaged"), damage);
    }
}

TEST_F(Files, WhatCantBeSavedIsToldAndStaysChanged) {
    Preferences preferences = Open();
    preferences.SetWhole("coins", 1);
    std::filesystem::create_directories(file);
    const auto saved = preferences.Save();
    ASSERT_FALSE(saved);
    EXPECT_NE(saved.error().find(file), std::string::npos);
    EXPECT_TRUE(preferences.Changed());
}

TEST_F(Files, AGrowingFileTellsThatItsFolderHasVanished) {
    std::filesystem::create_directories(folder);
    const std::string log = folder + "/log";
    ASSERT_TRUE(AppendToFile(log, "one,") && AppendToFile(log, "two,"));
    EXPECT_EQ(FileSystem::ReadAllBytes(log), "one,two,");
    EXPECT_EQ(FileLength(log), 8);
    EXPECT_FALSE(AppendToFile(folder, "x").error().folderVanished) << "it is there, but no file";
    std::filesystem::remove_all(folder);
    EXPECT_TRUE(AppendToFile(log, "three,").error().folderVanished);
    EXPECT_EQ(FileLength(log), 0);
}

TEST_F(Files, OnlyOneProgramOwnsAFolder) {
    {
        const auto first = FolderLock::Take(folder);
        ASSERT_TRUE(first);
        EXPECT_NE(FolderLock::Take(folder).error().find(folder), std::string::npos);
    }
    EXPECT_TRUE(FolderLock::Take(folder)) << "free again";
}
