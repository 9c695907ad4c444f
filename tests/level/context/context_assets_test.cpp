/*
 * Checks how prefabs are chosen for a level's flow, type and difficulty, and when the list of them
 * can be had at all. The fixture packs a list and its prefabs into an archive in memory, which the
 * loader uses for both of its sources. Each numbered prefab carries its number in a component, so
 * a test can tell which one was created. Loading runs as routines that write into a result object,
 * while the plain Load returns just what is already cached.
 */
#include "cloud/assets/packed_assets.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "level/context/LevelPlayingContextAssets.h"

#include <gtest/gtest.h>

namespace {
// Prefabs without this component don't count when one is asked for as Ground, which is how "Plain"
// gets passed over.
struct Ground : Component {
    void Members(MemberList& m) override { m("value", value); }
    int value = 0;
};

struct ContextAssets : testing::Test {
    static void SetUpTestSuite() { RegisterComponent<Ground>("ContextGround"); }
    ContextAssets() {
        std::map<std::string, std::string> files{{"Plain.json", "{}"}};
        for (const char number : std::string("12345"))
            files[std::string("Ground") + number + ".json"] =
                std::string("{ ContextGround: { value: ") + number + " } }";
        // "Plain" stands before Ground1 with the same conditions, and Ground2 before Ground3, so
        // the order decides between equals. Ground5 has no conditions and fits where nothing
        // better does.
        files["grounds.json"] = R"({ assets: [
            { flow: "main", prefab: "Plain" },
            { flow: "main", prefab: "Ground1" },
            { flow: "main", type: "bonus", prefab: "Ground2" },
            { flow: "main", type: "bonus", prefab: "Ground3" },
            { flow: "main", type: "bonus", difficulty: "hard", prefab: "Ground4" },
            { prefab: "Ground5" },
        ] })";
        packed.Pack({"grounds"}, files);
    }
    PackedAssets packed;
    NodeTree tree;
    LevelPlayingContextAssetsLoader loader{packed, packed};
    const LevelPlayingContextAssetsBundle bundle{"grounds", "grounds"};
};
}  // namespace

TEST_F(ContextAssets, FitTheLevel) {
    const EnumeratorResult<const LevelPlayingContextPrefabs*> loaded;
    PackedAssets::Run({loader.Load(bundle, loaded)});
    ASSERT_TRUE(loaded.value);
    const auto& assets = *loaded.value;
    // No prefab has the value 0, so 0 stands for "nothing was created".
    const auto valueOf = [](const std::unique_ptr<Node>& node) {
        return node ? node->Find<Ground>()->value : 0;
    };
    // For a normal bonus level, Ground2 agrees in flow and type, but leaves the difficulty open:
    // good enough as the best match, not as a whole one. Ground4 is ruled out because it wants
    // "hard".
    const struct {
        const char *type, *difficulty;
        int best, whole;
    } cases[] = {{"bonus", "hard", 4, 4},
                 {"bonus", "normal", 2, 0},
                 {"bonus", "", 2, 2},
                 {"normal", "normal", 1, 0}};
    for (const auto& [type, difficulty, best, whole] : cases) {
        const LevelPlayingContext context("Main", type, difficulty);
        EXPECT_EQ(valueOf(assets.CreateInstanceAs<Ground>(context, true)), best);
        EXPECT_EQ(valueOf(assets.CreateInstanceAs<Ground>(context, false)), whole);
    }
    const LevelPlayingContext bonus("Main", "bonus", "normal");
    using enum LevelPlayingContextMatch;
    EXPECT_EQ(assets.GetBestPossibleMatchAs<Ground>(bonus), PartialTwoMatches);
    // These are Plain, Ground1, Ground2 and Ground3. The count isn't tied to a component, so it
    // includes Plain.
    EXPECT_EQ(assets.GetMatchCount(bonus, PartialOneMatch), 4);
    EXPECT_EQ(valueOf(assets.CreateInstanceFromIndexAs<Ground>(0, bonus, PartialOneMatch)), 1);
    // An index past the end gives the last match, here Ground3.
    EXPECT_EQ(valueOf(assets.CreateInstanceFromIndexAs<Ground>(9, bonus, PartialOneMatch)), 3);
    EXPECT_FALSE(assets.CreateInstanceFromIndexAs<Ground>(0, bonus, Full));
    EXPECT_EQ(valueOf(assets.CreateInstanceAs<Ground>(LevelPlayingContext("Festival"), true)), 5);
}

TEST_F(ContextAssets, AreOnlyAvailableAfterTheDownload) {
    const EnumeratorResult<bool> succeeded;
    packed.isOffline = true;
    PackedAssets::Run({loader.LoadAndCacheBundle(bundle, succeeded)});
    EXPECT_FALSE(succeeded);
    EXPECT_EQ(packed.downloads, 0);
    PackedAssets::Run({loader.StartDownload(bundle, succeeded)});
    EXPECT_FALSE(succeeded);
    packed.isOffline = false;
    EXPECT_TRUE(loader.IsReadyToBeLoaded(bundle));
    // Being ready means that loading may be tried; the list itself isn't there yet.
    EXPECT_FALSE(loader.Load(bundle));
    PackedAssets::Run({loader.LoadAndCacheBundle(bundle, succeeded)});
    EXPECT_TRUE(succeeded && loader.Load(bundle) && loader.IsLoaded(bundle));
    // The second name differs from the cached bundle's, but the archive is the same, so its list
    // is found.
    EXPECT_FALSE(loader.Load({"grounds", "others"}) == nullptr) << "one list for each archive";
    loader.RemoveLoadedBundle(bundle);
    EXPECT_FALSE(loader.IsLoaded(bundle) || loader.Load(bundle));
    // The result still holds true from the successful load, so the failure has to overwrite it.
    PackedAssets::Run({loader.StartDownload({"unknown", ""}, succeeded)});
    EXPECT_FALSE(succeeded);
}
