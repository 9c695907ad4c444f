#include "engine/node/content_check.h"

#include "engine/files/archive.h"
#include "engine/node/component_classes.h"
#include "engine/node/template_path.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace {
struct Harbour {
    int boats = 3, berths = 0;

    void Members(MemberList& m) { m("boats", boats); }
    void OnMembersRead() { berths = 2 * boats; }
};

struct Pier : Component {
    void Members(MemberList& m) override { m("boat", boat); }
    TemplatePath boat;
};

// Writes its files to a folder of their own, which is deleted at the end.
struct ContentTest : testing::Test {
    ContentTest() {
        for (const auto& [name, text] : std::initializer_list<std::pair<const char*, const char*>>{
                 {"towns/Harbour", "{ boats: 5 }"},
                 {"towns/Broken", "{ boats: 5,\n ships: 1 }"},
                 {"ui/Pier", R"({ Pier: { boat: "ui/Boat" } })"},
                 {"ui/Long/Pier", R"({ like: "ui/Pier", Peer: {} })"}})
            EXPECT_TRUE(FileSystem::WriteAllBytes(folder + "/" + name + ".json", text));
    }
    ~ContentTest() override {
        (void)FileSystem::DeleteDirectory(folder, FileSystem::Contents::DeleteToo);
    }

    std::string folder = testing::TempDir() + "content" + std::to_string(getpid());
};
}  // namespace

TEST_F(ContentTest, DataIsReadOnce) {
    Templates templates(ReadFilesBelow(folder));
    const auto* const harbour = templates.FindData<Harbour>("towns/Harbour");
    ASSERT_TRUE(harbour);
    EXPECT_EQ(harbour->berths, 10);
    EXPECT_EQ(templates.FindData<Harbour>("towns/Harbour"), harbour);
    EXPECT_THROW(templates.FindData<int>("towns/Harbour"), std::logic_error);
    EXPECT_THROW(templates.FindData<Harbour>("towns/Broken"), TemplateError);
    EXPECT_EQ(templates.FindData<Harbour>("towns/Nowhere"), nullptr);
    EXPECT_THROW(templates.GetData<Harbour>("towns/Nowhere"), TemplateError);
    EXPECT_EQ(templates.FindData<Harbour>("../content"), nullptr);
}

TEST_F(ContentTest, EveryFileIsCheckedOnce) {
    RegisterComponent<Pier>("Pier");
    RegisterData<Harbour>("towns/");
    EXPECT_EQ(CheckContent(folder),
              (std::vector<std::string>{
                  "towns/Broken, line 2, ships: unknown name (known: boats)",
                  R"(ui/Long/Pier, line 1: there is no component "Peer")",
                  R"(ui/Pier, line 1, Pier.boat: there is no template "ui/Boat")"}));
}

// Errors must name the file that somebody has written, not the archive that it was packed into.
TEST_F(ContentTest, ErrorsInArchivesNameTheOriginalFile) {
    AddPackedFiles("cards/");
    const std::string card = "{ Postmark: {} }", archive = folder + "/Ferry-1b2c.assetbundle";
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder + "/cards/Ferry/Ferry.json", card));
    ASSERT_TRUE(FileSystem::WriteAllBytes(archive, PackArchive({{"Ferry.json", card}})));
    EXPECT_EQ(CheckContent(folder, nullptr, {archive}).back(),
              R"(cards/Ferry/Ferry, line 1: there is no component "Postmark")");
}
