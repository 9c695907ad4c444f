/*
 * Checks file access on a real disk, and hashes against known digests. Each file test works in a
 * new temporary folder, fills it through a helper that expects success, and reads it back or lists
 * it. Failed reads, writes and deletions come back as results with an error text; an empty folder
 * name given to a directory throws instead. When a test ends, its folder must be deletable with
 * whatever is left inside.
 */
#include "foundation/files/file_directory.h"
#include "foundation/files/hash.h"

#include <gtest/gtest.h>
#include <stdlib.h>
#include <thread>

namespace {
using enum FileSystem::PathMode;
using enum FileSystem::SearchOption;
using Names = std::vector<std::string>;

// A folder of its own for each test.
struct Files : testing::Test {
    Files() {
        // mkdtemp replaces the six X in place, so it needs a writable string that ends with them.
        std::string path = testing::TempDir() + "files-XXXXXX";
        folder = mkdtemp(path.data());
    }
    // Deletion must also succeed when the folder is already gone, as after the renaming test,
    // which deletes it itself.
    ~Files() override { EXPECT_TRUE(FileDirectory(folder).Delete()); }

    std::string At(const std::string& name) const { return folder + '/' + name; }
    void Write(const std::string& name, std::string_view text = "") const {
        const auto written = FileSystem::WriteAllBytes(At(name), text);
        EXPECT_TRUE(written) << written.error();
    }

    std::string folder;
};
}  // namespace

TEST_F(Files, AreWrittenWithTheirFoldersAndReadAgain) {
    const std::string long_(100'000, 'x');
    // All three texts go to the same file, the empty one last, so nothing of the 100,000
    // characters may remain after it.
    for (const std::string& text : {std::string("short"), long_, std::string()}) {
        Write("a/b/file", text);
        EXPECT_EQ(FileSystem::ReadAllBytes(At("a/b/file")), text);
    }
    EXPECT_EQ(FileSystem::EnumerateFiles(folder, "*", NameOnly, AllDirectories), Names{"file"})
        << "no temporary file is left";
    // The text begins with a UTF-8 byte order mark, which ReadAllText drops. The letter t is no
    // hex digit, so it ends the last escape.
    Write("marked", "\xEF\xBB\xBFtext");
    EXPECT_EQ(FileSystem::ReadAllText(At("marked")), "text");
}

TEST_F(Files, ErrorsNameTheActionAndTheFile) {
    Write("file", "old");
    Write("full/file");
    // The name is the one the message must blame, which may differ from the path passed in:
    // writing "file/x" fails because "file" is no folder. ASSERT_FALSE leaves only this lambda, so
    // the other cases still run.
    const auto expectError = [&](const auto& result, const std::string& deed, const char* name) {
        ASSERT_FALSE(result) << name;
        EXPECT_TRUE(result.error().starts_with("Can't " + deed + " \"" + At(name) + "\": "))
            << result.error();
    };
    expectError(FileSystem::ReadAllBytes(At("none")), "read", "none");
    expectError(FileSystem::ReadAllBytes(At("full")), "read", "full");
    expectError(FileSystem::WriteAllBytes(At("full"), "x"), "write", "full");
    expectError(FileSystem::WriteAllBytes(At("file/x"), "x"), "create the folder", "file");
    expectError(FileSystem::DeleteFile(At("full")), "delete", "full");
    expectError(FileSystem::DeleteDirectory(At("full"), FileSystem::Contents::MustBeNone),
                "delete the folder", "full");
    expectError(FileSystem::DeleteDirectory(At("file"), FileSystem::Contents::DeleteToo),
                "delete the folder", "file");
    // A file that does not exist counts as deleted.
    EXPECT_TRUE(FileSystem::DeleteFile(At("none")));
    // These are "file" and "full/file": the failed calls have neither removed nor added anything.
    EXPECT_EQ(FileSystem::EnumerateFiles(folder, "*", NameOnly, AllDirectories),
              (Names{"file", "file"}));
}

TEST_F(Files, AreNeverReadHalfWritten) {
    // The texts differ in letter and length, so a mixed or cut file equals neither.
    const std::string texts[] = {std::string(50'000, 'a'), std::string(70'000, 'b')};
    Write("file", texts[0]);
    const auto writer = [&](int which) {
        return std::jthread([&, which] {
            for (int i = 0; i < 20; ++i) Write("file", texts[which]);
        });
    };
    // The threads join when these go out of scope, also after a failed assertion, and so before
    // the texts and the folder are gone.
    const std::jthread one = writer(0), other = writer(1);
    for (int i = 0; i < 200; ++i) {
        const auto text = FileSystem::ReadAllBytes(At("file"));
        ASSERT_TRUE(text == texts[0] || text == texts[1]);
    }
}

TEST_F(Files, AreListedByPattern) {
    // Written with b before a, so that the lists below show sorting by name.
    for (const char* name : {"b.png", "a.png", "a.txt", "in/c.png", "in/deeper/d.png"}) Write(name);
    EXPECT_EQ(FileSystem::EnumerateFiles(folder, "*.png", NameOnly, TopDirectoryOnly),
              (Names{"a.png", "b.png"}));
    // The pattern applies to the file name alone, since "?.png" also finds "in/c.png".
    EXPECT_EQ(FileSystem::EnumerateFiles(folder, "?.png", FullPath, AllDirectories),
              (Names{At("a.png"), At("b.png"), At("in/c.png"), At("in/deeper/d.png")}));
    EXPECT_EQ(FileSystem::EnumerateDirectories(folder, "*", NameOnly), Names{"in"});
    // A missing folder gives an empty list, not an error.
    EXPECT_TRUE(FileSystem::EnumerateDirectories(At("none"), "*", NameOnly).empty());
}

TEST_F(Files, HaveCreationAndWriteTimes) {
    // The second of slack admits file times slightly before the clock reading.
    const DateTime before = DateTime::UtcNow() - TimeSpan::FromSeconds(1);
    Write("file");
    const auto created = FileSystem::FileCreationTimeUtc(At("file"));
    const auto written = FileSystem::GetLastWriteTime(At("file"));
    ASSERT_TRUE(created && written);
    for (const DateTime time : {*created, written->ToUtc()}) {
        EXPECT_GE(time, before);
        EXPECT_LE(time, DateTime::UtcNow());
    }
    EXPECT_FALSE(FileSystem::GetLastWriteTime(At("none")));
}

TEST_F(Files, StayInTheirFolder) {
    const FileDirectory directory(folder);
    // Besides absolute and climbing paths, "a/.." is refused because it leads back to the folder
    // itself, and so is the empty name.
    for (const char* name : {"/etc/passwd", "..", "../x", "a/../../x", "a/..", ""}) {
        EXPECT_FALSE(directory.GetFile(name)) << name;
        EXPECT_FALSE(directory.GetSubDirectory(name)) << name;
    }
    // Only a whole part ".." climbs; "..b" is an ordinary name.
    EXPECT_EQ(directory.GetPath("a/..b"), At("a/..b"));
    EXPECT_THROW(FileDirectory(""), std::invalid_argument);
}

TEST_F(Files, AreRenamedButNeverOntoAnother) {
    const FileDirectory directory(folder);
    // The wrapper only names a file, which need not exist yet.
    const FileWrapper file = *directory.GetFile("old");
    EXPECT_FALSE(file.Exists());
    EXPECT_FALSE(file.Rename("new"));
    Write("old", "1");
    Write("taken", "2");
    EXPECT_FALSE(file.Rename("taken"));
    EXPECT_FALSE(file.Rename("../new"));
    EXPECT_EQ(file.ReadAllBytes(), "1");
    EXPECT_EQ(FileSystem::ReadAllBytes(At("taken")), "2");

    const auto renamed = file.Rename("new");
    ASSERT_TRUE(renamed);
    EXPECT_EQ(renamed->ReadAllBytes(), "1");
    // Rename returns a new wrapper, and the old one keeps the old name.
    EXPECT_FALSE(file.Exists());
    EXPECT_EQ(directory.IterateFiles("*").size(), 2u);
    EXPECT_TRUE(directory.Delete());
    EXPECT_FALSE(FileSystem::DirectoryExists(folder));
}

TEST(Hash, MatchesKnownValues) {
    EXPECT_EQ(ToHex(ComputeHash(HashKind::Sha1, "abc")),
              "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(ToHex(ComputeHash(HashKind::Sha256, "")),
              "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    EXPECT_EQ(ToHex(ComputeHmac(HashKind::Sha256, "Jefe", "what do ya want for nothing?")),
              "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
    // CreateMd5 writes capital letters, unlike ToHex.
    EXPECT_EQ(CreateMd5(""), "D41D8CD98F00B204E9800998ECF8427E");
    // Each character outside ASCII is hashed as one question mark. The emoji counts once too,
    // though it takes four bytes in UTF-8.
    EXPECT_EQ(CreateMd5("é字😀"), CreateMd5("???"));
}
