#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/UrlDatabases.h"
#include "cloud/downloads/packed_content.h"

#include <gtest/gtest.h>

// Databases of other versions contain these hashes.
TEST(AssetIdentifier, HashesNeverChange) {
    EXPECT_EQ(GetDeterministicHashCode(""), 757602046);
    EXPECT_EQ(GetDeterministicHashCode("abc"), -320589142);
    using Tags = std::vector<std::string>;
    const auto hash = [](Tags tags) {
        return AssetIdentifier{"abc", std::move(tags)}.GetHashCode();
    };
    EXPECT_EQ(hash({"x"}), 556696956);
    EXPECT_EQ(hash({"x", "y"}), hash({"y", "x"}));
    EXPECT_EQ(hash({"x", "x"}), hash({}));
}

TEST(AssetIdentifier, NamesFiles) {
    const auto name = [](AssetIdentifier id) { return id.GetFilenameId(); };
    EXPECT_EQ(name({"Episode 3", {"hd", "Android"}}), "Episode_3-Android-hd");
    EXPECT_EQ(name({"abc", {""}}), "abc-");
    EXPECT_EQ(name({"Zoë's café"}), "Zoë_s_café");
    EXPECT_EQ(name({std::string(150, 'a')}), std::string(150, 'a'));
    EXPECT_TRUE((AssetIdentifier{"a", {"b"}}.IsValid()));
    EXPECT_FALSE((AssetIdentifier{"a", {""}}.IsValid()));
    EXPECT_FALSE(AssetIdentifier{}.IsValid());
}

namespace {
const AssetIdentifier card{"card"}, lamp{"lamp"};

std::shared_ptr<AssetBundleUrlDatabase> Database(std::vector<AssetBundleDatabaseEntry> entries) {
    return std::make_shared<AssetBundleUrlDatabase>(
        AssetBundleUrlDatabaseAsset{std::move(entries)});
}
}  // namespace

TEST(UrlDatabases, ChooseBetweenRows) {
    const std::int32_t id = card.GetHashCode();
    EXPECT_EQ(Database({{id, "a"}, {id, "b"}})->GetEntry(card).Filename, "a");
    EXPECT_EQ(Database({{id, "a"}, {id, "b", true}, {id, "c", true}})->GetEntry(card).Filename,
              "b");
    for (const char* const wrong : {"", "../a", "a/b", ".a", "a?b", "a\nb"})
        EXPECT_FALSE(Database({{id, wrong}})->IdExists(card)) << wrong;
}

TEST(UrlDatabases, FetchedOnesComeBeforeTheShippedOne) {
    const std::int32_t id = card.GetHashCode();
    UrlDatabaseRegistry registry(Database({{id, "shipped"}}));
    int changes = 0;
    const Connection changed = registry.RegisteredUrlsChanged.Connect([&] { ++changes; });
    const auto first = Database({{id, "first"}}), second = Database({{id, "second"}});
    registry.RegisterDatabase(first);
    registry.RegisterDatabase(second);
    EXPECT_EQ(registry.GetEntry(card).Filename, "first");
    EXPECT_EQ(registry.Entries().at(0).Filename, "second") << "in lists, the last one wins";
    registry.UnregisterDatabase(first);
    registry.UnregisterDatabase(second);
    EXPECT_EQ(registry.GetEntry(card).Filename, "shipped");
    EXPECT_EQ(changes, 4);
    EXPECT_FALSE(registry.IdExists(lamp));
    EXPECT_THROW(registry.GetEntry(lamp), std::logic_error);
}

namespace {
// "card" has to be fetched, "lamp" ships.
struct Bundles : PackedContent, testing::Test {
    Bundles() {
        const std::string cardFile = Serve("Card", "{}"), lampFile = Serve("Lamp", "{}");
        Ship(lampFile);
        WriteRecord(AssetBundleUrlDatabaseAsset::path,
                    AssetBundleUrlDatabaseAsset{
                        {{card.GetHashCode(), cardFile}, {lamp.GetHashCode(), lampFile, true}}});
        WriteRecord(LocalBundlesDatabase::path, LocalBundlesDatabase{{lampFile}});
        archives.emplace(downloads.assetBundleDownloader, downloads.cache, cloud);
    }
    AssetBundleSystem downloads{analytics};
    const CloudUrlGetter cloud{{host, "tailor"}};
    std::optional<AutomaticAssetBundlesSystem> archives;
};
}  // namespace

TEST_F(Bundles, AreAskedForByName) {
    EXPECT_TRUE(archives->assetIdentifierUrlGetter.GetUrl(card).starts_with(address + "Card-"));
    EXPECT_TRUE(archives->assetIdentifierUrlGetter.GetUrl(lamp).starts_with("file:///"));
    EXPECT_FALSE(archives->existenceQuerier.IsAssetBundleCached(card));
    EXPECT_TRUE(archives->existenceQuerier.IsAssetBundleCached(lamp));
    EXPECT_THROW(archives->requestFactory.CreateRequest({"none"}), std::logic_error);

    SynchronousAssetBundleLoader& now = archives->synchronousAssetBundleLoader;
    EXPECT_TRUE(now.IsReadyToLoad(lamp));
    EXPECT_TRUE(now.Load(lamp));
    EXPECT_FALSE(now.IsReadyToLoad(card));
    EXPECT_FALSE(now.Load(card));
}

TEST_F(Bundles, AreDownloadedOnceForAllCallers) {
    auto& repository = archives->automaticAssetBundlesAccessRepository;
    IAssetBundleAccess& access = repository.Get(card);
    EXPECT_EQ(&repository.Get({"card", {"hd"}}), &access);
    EXPECT_EQ(repository.Get(lamp).GetProgress(), 1);
    EXPECT_EQ(access.GetProgress(), 0);
    EXPECT_THROW(access.LoadFromCache(), std::logic_error);
    EXPECT_FALSE(repository.Get({"none"}).IsAssetBundleDownloaded());

    std::vector<Routine> both;
    for (int i = 0; i < 2; ++i) both.push_back(access.Download());
    Finish(FiberHelper::RunParallel(std::move(both)));
    EXPECT_EQ(downloads.statsTracker.NumDownloadsStarted(), 1);
    EXPECT_TRUE(access.IsAssetBundleDownloaded());
    EXPECT_EQ(access.GetProgress(), 1);
    EXPECT_FALSE(access.IsAssetBundleLoadedIntoMemory());
    access.LoadFromCache();
    EXPECT_TRUE(access.Get());
    access.UnloadAssetBundle();
    EXPECT_FALSE(access.Get());
    EXPECT_TRUE(access.IsAssetBundleDownloaded());
}
