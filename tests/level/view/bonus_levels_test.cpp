/*
 * Checks that a bonus level gets its frame and its background from a packed archive. The fixture
 * packs two templates with a list that gives their type, and writes a database file that names the
 * bundle and the list. The test creates the BonusLevelsSystem on the shared factories first, and
 * then Make asks those factories for a level's content.
 */
#include "LevelViewTest.h"
#include "cloud/assets/packed_assets.h"
#include "level/context/LevelPlayingContextAssets.h"
#include "level/view/BonusLevels.h"
#include "level/view/GameViewContentFactories.h"

namespace {
struct BonusLevels : LevelViewTest {
    BonusLevels() {
        packed.Pack({"bonus"},
                    {{"Frame.json", R"({ MainGameViewContent: { root: "." } })"},
                     {"Ground.json", R"({ MainGameViewContentBackground: { root: "." } })"},
                     {"list.json", R"({ assets: [
                                    { type: "bonus", prefab: "Frame" },
                                    { type: "bonus", prefab: "Ground" },
                                ] })"}});
        (void)FileSystem::WriteAllBytes(
            packed.folder /
                (std::string(BonusLevelsAssetLoader::PATH_TO_DATABASE_BUNDLE) + ".json"),
            R"({ bundleId: "bonus", databaseReference: "list" })");
    }
    // Creates a level's content, and returns its two nodes.
    std::pair<Node*, Node*> Make() {
        EnumeratorResult<std::shared_ptr<IGameViewContentAssets>> assets;
        // The type is written in mixed case on purpose: it must still match "bonus" in the list.
        // The whole word has to match, though, so "TimedBonus" is refused below.
        Fiber fiber(factories.CreateAssets(LevelPlayingContext("Main", "bOnUs", "Hard"), assets));
        // Loading the archive can take several frames. The limit keeps a load that never ends from
        // hanging the test.
        for (int i = 0; i < 20 && !fiber.IsTerminated(); ++i) Frame();
        const auto node = [](const auto& content) {
            // The content is known only by its interface, so a cast leads to its node. An empty
            // reference gives null.
            const auto* const component = dynamic_cast<const Component*>(content.Get());
            return component ? &component->Owner() : nullptr;
        };
        // Two null pointers, which the test's ASSERT_TRUE catches before it reads the names.
        if (!assets.value) return {};
        return {node(assets.value->GetGameViewContent()),
                node(assets.value->GetGameViewBackgroundContent())};
    }

    // Comes before contexts, which is constructed from it.
    PackedAssets packed;
    LevelPlayingContextAssetsLoader contexts{packed, packed};
    GameViewContentFactories factories;
};
}  // namespace

TEST_F(BonusLevels, UseTheContentOfTheirArchive) {
    BonusLevelsAssetLoader loader(contexts);
    const BonusLevelsSystem system(factories, loader);
    const auto [frame, ground] = Make();
    ASSERT_TRUE(frame && ground);
    EXPECT_EQ(frame->name + " " + ground->name, "Frame Ground");
    // The second level gets new nodes, but the archive isn't downloaded again.
    EXPECT_NE(Make().first, frame) << "each level has its own";
    EXPECT_LE(packed.downloads, 1);

    const BonusLevelsGameViewContentFactory factory(loader);
    for (const char* const other : {"TimedBonus", "Normal", ""})
        EXPECT_FALSE(factory.IsContentReadyToBeLoaded(LevelPlayingContext("Main", other)));
}
