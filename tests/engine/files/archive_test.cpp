#include "engine/files/archive.h"

#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>

namespace {
struct Archives : testing::Test {
    std::shared_ptr<Archive> Write(const std::string& name, const std::string& bytes) {
        (void)FileSystem::WriteAllBytes(folder / name, bytes);
        auto opened = Archive::Open(folder / name);
        problem = opened ? "" : opened.error();
        return opened.value_or(nullptr);
    }
    const TemporaryFolder folder;
    const std::string packed = PackArchive({{"a.json", "first"}, {"b/c.json", ""}, {"d", "last"}});
    std::string problem;
};
}  // namespace

TEST_F(Archives, HoldManyFiles) {
    auto archive = Write("one.assetbundle", packed);
    ASSERT_TRUE(archive) << problem;
    EXPECT_EQ(archive->AllFiles().size(), 3u);
    EXPECT_EQ(*archive->Find("a.json"), "first");
    EXPECT_EQ(*archive->Find("one.assetbundle/d"), "last");
    EXPECT_EQ(archive->Find("c.json"), nullptr);
    EXPECT_EQ(Archive::FromPath("one.assetbundle/a"), archive.get());
    EXPECT_EQ(Archive::FromPath("one.assetbundle"), nullptr);
    EXPECT_EQ(Archive::Open(folder / "one.assetbundle"), archive);
    std::filesystem::remove(folder / "one.assetbundle");
    EXPECT_EQ(*archive->Find("a.json"), "first") << "its file may be deleted";
    archive.reset();
    EXPECT_EQ(Archive::FromPath("one.assetbundle/a"), nullptr);
}

TEST_F(Archives, ArchivesWithTheSameNameStaySeparate) {
    const auto old = Write("main.assetbundle", packed);
    const auto now = Write("main.assetbundle", PackArchive({{"a.json", "second"}}));
    EXPECT_NE(old->Name(), now->Name());
    EXPECT_EQ(*Archive::FromPath(old->Name() + "/a")->Find("a.json"), "first");
    EXPECT_EQ(*Archive::FromPath(now->Name() + "/a")->Find("a.json"), "second");
}

TEST_F(Archives, DamagedArchivesCanNotBeOpened) {
    for (std::size_t length = 0; length < packed.size(); ++length)
        EXPECT_FALSE(Write("cut.assetbundle", packed.substr(0, length))) << length;
    EXPECT_TRUE(problem.ends_with("a part of it is missing")) << problem;
    EXPECT_FALSE(Write("long.assetbundle", packed + "x"));
    EXPECT_FALSE(Write("odd.assetbundle", "archive 2\n99999999999999999999 a\n\n"));
    EXPECT_TRUE(Write("empty.assetbundle", "archive 2\n\n"));
    EXPECT_FALSE(Write("old.assetbundle", "archive 1\n\n"));
    EXPECT_FALSE(Archive::Open(folder / "none.assetbundle"));
}

TEST_F(Archives, AreNamedAfterTheirContent) {
    const std::string name = NameOfArchive("Card", packed);
    EXPECT_TRUE(name.starts_with("Card-") && name.ends_with(".assetbundle")) << name;
    EXPECT_TRUE(MatchesHashInName(name, packed));
    EXPECT_FALSE(MatchesHashInName(name, packed + "x"));
    EXPECT_FALSE(MatchesHashInName("Card.assetbundle", packed));
}
