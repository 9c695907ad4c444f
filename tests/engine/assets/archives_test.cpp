#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "engine/files/temporary_folder.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"
#include "engine/node/template_path.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>

namespace {
struct Note {
    std::string text;
    void Members(MemberList& m) { m("text", text); }
};

struct Pinboard : Component {
    void Members(MemberList& m) override { m("note", note); }
    TemplatePath note;
};

// Some files are both in content/ and in the archive, others only in one of them.
struct ArchiveTemplates : testing::Test {
    ArchiveTemplates() {
        static const bool registered = (RegisterComponent<Pinboard>("Pinboard"), true);
        (void)registered;
        Write("Note.json", "{ children: { Shipped: {} } }");
        Write("Frame.json", "{ children: { Wood: {} } }");
    }
    void Write(const std::string& name, const std::string& bytes) const {
        (void)FileSystem::WriteAllBytes(folder / name, bytes);
    }
    std::shared_ptr<IAssetBundle> Open(const std::string& colour) const {
        Write(colour + ".assetbundle",
              PackArchive({{"Views/Board.json",
                            "{ like: \"Frame\", Pinboard: { note: \"Note\" }, "
                            "children: { Pin: { like: \"Note\" } } }"},
                           {"Note.json", "{ children: { " + colour + ": {} } }"},
                           {"Text.json", "{ text: \"" + colour + "\" }"}}));
        return *OpenArchive(folder / (colour + ".assetbundle"));
    }

    const TemporaryFolder folder;
    const Templates templates{ReadFilesBelow(folder.path)};
    NodeTree tree;
};
}  // namespace

TEST_F(ArchiveTemplates, ResolveAssetsInTheirOwnArchiveFirst) {
    const auto red = Open("Red"), blue = Open("Blue");
    EXPECT_EQ(*red->FindAsset("board"), "Red.assetbundle/Views/Board");
    EXPECT_EQ(*red->FindAsset("views/board.asset"), "Red.assetbundle/Views/Board");
    EXPECT_EQ(red->FindAsset("oard"), nullptr);
    EXPECT_EQ(red->FindAssets("Views/").size(), 1u);
    for (const auto& [archive, colour] : {std::pair(red, "Red"), std::pair(blue, "Blue")}) {
        const Node& board = AssetLoader::GetNode(*archive, "Views/Board.prefab");
        Node& copy = tree.CurrentScene().Add(board.Copy());
        EXPECT_TRUE(copy.FindNode("Wood")) << "comes from content/";
        EXPECT_TRUE(copy.FindNode("Pin")->FindNode(colour));
        EXPECT_TRUE(copy.Find<Pinboard>()->note.Copy(copy)->FindNode(colour));
        EXPECT_EQ(Templates::Current().FindData<Note>(*archive->FindAsset("Text"))->text, colour);
    }
    EXPECT_TRUE(Templates::Current().Copy("Note", tree.CurrentScene())->FindNode("Shipped"));
}

TEST_F(ArchiveTemplates, StayOpenWhileTheirNodesExist) {
    auto red = Open("Red"), again = *OpenArchive(folder / "Red.assetbundle");
    const auto isOpen = [] { return Archive::FromPath("Red.assetbundle/Note") != nullptr; };
    Node& copy = tree.CurrentScene().Add(AssetLoader::GetNode(*red, "Board").Copy());
    red.reset();
    EXPECT_EQ(AssetLoader::GetNode(*again, "Board").name, "Board") << "handles are independent";
    again.reset();
    EXPECT_TRUE(copy.Find<Pinboard>()->note.Copy(copy)) << "the copy keeps its archive open";
    Node& pin = *copy.FindNode("Pin");
    pin.SetParent(tree.CurrentScene());
    copy.Destroy();
    tree.DeleteDestroyed();
    EXPECT_TRUE(isOpen()) << "one of its nodes still exists";
    pin.Destroy();
    tree.DeleteDestroyed();
    EXPECT_FALSE(isOpen());
}
