/*
 * Checks how assets are fetched from packed archives, shared between users and found by class or
 * tag. PackedAssets stands in for the download side and counts downloads, which shows whether an
 * archive was fetched again or shared. The fixture itself acts as quality id getter and material
 * patcher, so tests pass it to the loader factory for both. Loading takes frames, so routines are
 * run through PackedAssets::Run before their results are read.
 */
#include "cloud/assets/AssetBundleGroups.h"
#include "cloud/assets/AssetBundlePrefabLoader.h"
#include "cloud/assets/AssetsByType.h"
#include "cloud/assets/CompositeAssetLoader.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "packed_assets.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"

#include <gtest/gtest.h>

namespace {
// Templates refer to this component by the name "Stamp", under which the fixture registers it.
struct Stamp : Component {
    void Members(MemberList& m) override { m("value", value); }
    int value = 0;
};

struct Values {
    int value = 0;
    void Members(MemberList& m) { m("value", value); }
};

struct LoadedAssets : testing::Test, IMeshRendererQualityIdGetter, IBundledShaderMaterialPatcher {
    LoadedAssets() {
        // The fixture is built anew for each test, but a static is initialized once, so the class
        // is registered a single time.
        static const bool registered = (RegisterComponent<Stamp>("Stamp"), true);
        (void)registered;
    }

    // This id is the suffix of the variants below, as in "Both-High".
    std::string GetId() const override { return "High"; }
    std::string GetId(TierType) const override { return ""; }
    Routine Initialize() override { co_return; }
    void AddShader(std::string, std::string, ShaderKind) override {}
    // The names are kept in the order of the calls, which shows which variant was loaded.
    void PatchMaterials(Node* root) override { patched += root->name + " "; }

    PackedAssets packed;
    NodeTree tree;
    std::string patched;
};
using TemplatesById = LoadedAssets;
using ArchiveGroups = LoadedAssets;
using AssetsOfTypes = LoadedAssets;
}  // namespace

TEST_F(TemplatesById, MatchTheDevicesTier) {
    const std::string one = "{ Stamp: { value: 1 } }", two = "{ Stamp: { value: 2 } }";
    packed.Pack({"Plain"}, {{"Plain.json", one}});
    packed.Pack({"Both"}, {{"Both.json", one}});
    // "Both" has a separate archive for the tier, and its value 2 must win over the plain 1.
    packed.Pack({"Both", {"High"}}, {{"Both-High.json", two}});
    // Here the archive has the plain id but holds just the file for the tier, which must be found
    // as well.
    packed.Pack({"Odd"}, {{"Odd-High.json", two}});
    // A hyphen in the id must not be taken for the start of a tier.
    packed.Pack({"two-words"}, {{"two-words.json", one}});
    packed.Pack({"Empty"}, {{"Other.json", one}});
    // "Newer" also holds a Seal, and then the load gives nothing, not even the Stamp.
    packed.Pack({"Newer"}, {{"Newer.json", "{ Stamp: { value: 1 }, Seal: {} }"}});
    PrefabLoaderFactory factory(packed, *this, packed, *this);
    const auto loader = factory.CreateLoader<Stamp>();
    const auto load = [&](const char* id) {
        const EnumeratorResult<Stamp*> result;
        PackedAssets::Run({loader->LoadPrefab(id, result)});
        // A failed load gives 0, which is why the packed values are 1 and 2.
        return result.value ? result.value->value : 0;
    };
    EXPECT_EQ(load("Plain"), 1);
    EXPECT_EQ(load("Both"), 2);
    EXPECT_EQ(load("Odd"), 2);
    EXPECT_EQ(load("two-words"), 1);
    EXPECT_EQ(patched, "Plain Both-High Odd-High two-words ");
    for (const char* const id : {"Empty", "Newer", "Unknown", ""}) EXPECT_EQ(load(id), 0) << id;
}

TEST_F(TemplatesById, AreFetchedOnceForAll) {
    packed.Pack({"Card"}, {{"Card.json", "{ Stamp: { value: 1 } }"}});
    PrefabLoaderFactory factory(packed, *this, packed, *this);
    const auto loader = factory.CreateLoader<Stamp>();
    const EnumeratorResult<Stamp*> first, second, third;
    packed.isOffline = true;
    PackedAssets::Run({loader->LoadPrefab("Card", first)});
    EXPECT_FALSE(first.value);
    packed.isOffline = false;
    {
        // The single step starts the download, and the end of the block destroys the fiber while
        // it still waits for its frame. Later loads must not wait for this one.
        Fiber ended(loader->LoadPrefab("Card", third), FiberBucket::Manual);
        ended.Step();
    }
    PackedAssets::Run({loader->LoadPrefab("Card", first), loader->LoadPrefab("Card", second)});
    EXPECT_TRUE(first.value && first.value == second.value);
    // One download failed offline, one was abandoned, and one served both loads that ran in
    // parallel.
    EXPECT_EQ(packed.downloads, 3);
}

TEST_F(ArchiveGroups, ShareCommonArchives) {
    for (const char* const id : {"a", "b"})
        packed.Pack({id}, {{std::string(id) + ".json", "{ value: 3 }"}});
    packed.Pack({"view"}, {{"view.json", "{ Stamp: { value: 4 } }"}});
    AssetBundleGroupSystem system(packed, packed);
    const auto first = system.factory.Create("first"), second = system.factory.Create("second");
    // Adding "a" twice to one group must not fetch it twice.
    for (const char* const id : {"a", "b", "a"}) first->AddBundle(id);
    for (const char* const id : {"a", "view"}) second->AddBundle(id);
    const EnumeratorResult<bool> whole, other;
    PackedAssets::Run({first->DownloadAll(whole), second->DownloadAll(other)});
    EXPECT_TRUE(whole && other);
    // The archives are "a", "b" and "view". Both groups need "a" and share it, as the equal
    // pointers below show.
    EXPECT_EQ(packed.downloads, 3);
    EXPECT_EQ(first->TryGetBundleFromGuid("a"), second->TryGetBundleFromGuid("a"));

    system.repository.Add(first);
    EXPECT_THROW(system.repository.Add(first), std::runtime_error);
    // "b" belonged to this group alone and is unloaded. "a" is still needed by the second group,
    // which loads from it below.
    system.repository.RemoveAndUnload("first");
    EXPECT_FALSE(system.repository.HasGroup("first"));
    EXPECT_FALSE(first->TryGetBundleFromGuid("b"));
    EXPECT_FALSE(Archive::FromPath("b.assetbundle/b"));
    const EnumeratorResult<const Values*> values;
    const EnumeratorResult<const Stamp*> stamp;
    PackedAssets::Run({second->LoadAsset("a", values), second->LoadAsset("view", stamp)});
    // The 3 comes from plain data in "a" and the 4 from a component in "view", so the group loads
    // both kinds.
    EXPECT_EQ(values.value->value + stamp.value->value, 7);
}

TEST_F(ArchiveGroups, FailIfAnArchiveIsMissing) {
    // An archive without files still exists, so "a" is available and "lost" is the one that is
    // missing.
    packed.Pack({"a"}, {});
    AssetBundleGroupSystem system(packed, packed);
    const auto group = system.factory.Create("group");
    const EnumeratorResult<bool> succeeded;
    // A group without archives lacks nothing.
    EXPECT_TRUE(group->IsAllAvailable());
    for (const char* const id : {"lost", "a"}) group->AddBundle(id);
    EXPECT_FALSE(group->IsAllAvailable());
    PackedAssets::Run({group->DownloadAll(succeeded)});
    EXPECT_FALSE(succeeded);
    // Even "a" isn't fetched, since the group can't become complete.
    EXPECT_EQ(packed.downloads, 0);
}

TEST(CompositeAssetLoader, ReportsWhenAllAssetsAreLoaded) {
    struct Loader : IAssetsLoader {
        bool AreAssetsReady() const override { return isReady; }
        void LoadAssets(std::function<void(AssetsLoadState)> status) override { tell = status; }
        bool isReady = false;
        std::function<void(AssetsLoadState)> tell;
    } ready, first, second;
    // This loader is ready from the start and never reports, so the composite must not wait for
    // it.
    ready.isReady = true;
    std::string told;
    // Success is written as 1 and failure as 0, so "10" means one success and then one failure.
    const auto listen = [&](AssetsLoadState state) { told += std::to_string(int(state)); };
    CompositeAssetLoader all({&ready, &first, &second});
    all.LoadAssets(listen);
    first.tell(AssetsLoadState::LoadedAllAssets);
    EXPECT_EQ(told, "");
    second.tell(AssetsLoadState::LoadedAllAssets);
    EXPECT_EQ(told, "1");
    all.LoadAssets(listen);
    first.tell(AssetsLoadState::FailedLoading);
    // The failure is passed on at once, without waiting for the second loader, whose later success
    // then adds nothing.
    EXPECT_EQ(told, "10");
    second.tell(AssetsLoadState::LoadedAllAssets);
    EXPECT_EQ(told, "10");
    EXPECT_FALSE(all.AreAssetsReady());
    // With no loaders the listener isn't called at all, so the text stays as it was.
    CompositeAssetLoader({}).LoadAssets(listen);
    EXPECT_EQ(told, "10");
}

TEST_F(AssetsOfTypes, AreFoundByClassAndTag) {
    for (const auto& [name, value] : {std::pair("One", "1"), std::pair("Two", "2")})
        (void)FileSystem::WriteAllBytes(packed.folder / (std::string(name) + ".json"),
                                        std::string("{ Stamp: { value: ") + value + " } }");
    // The list names classes by this text, so it's taken from the type and not written out.
    const std::string type = NameOf(typeid(Stamp));
    (void)FileSystem::WriteAllBytes(
        packed.folder / "List.json",
        "{ assetsInfo: [{ returnType: \"" + type + "\", path: \"Two\", tag: \"wide\" }, " +
            "{ returnType: \"" + type + "\", path: \"One\" }, " + "{ returnType: \"" + type +
            "\", path: \"Lost\", tag: \"lost\" }] }");
    const auto& assets = *Templates::Current().FindData<AssetsByType>("List");
    Node& scene = tree.CurrentScene();
    // GetAsset gives the first entry of the class although it has a tag, while CreateAssetInstance
    // below gives the one without a tag.
    EXPECT_EQ(assets.GetAsset<Stamp>().value, 2);
    EXPECT_EQ(assets.CreateAssetInstance<Stamp>(scene).value, 1);
    EXPECT_EQ(assets.CreateAssetInstaceFromTag<Stamp>("wide", scene).value, 2);
    // Gives the message of the exception, or an empty text if none was thrown.
    const auto problem = [&](const std::string& tag) -> std::string {
        try {
            assets.CreateAssetInstaceFromTag<Stamp>(tag, scene);
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    };
    // No entry has the tag "low", whereas "lost" has an entry whose file doesn't exist. The
    // messages tell the two apart.
    EXPECT_EQ(problem("low"),
              "No asset info could be found for return type and tag: " + type + " | low");
    EXPECT_EQ(problem("lost"), "Could not load asset from path: Lost");
}
