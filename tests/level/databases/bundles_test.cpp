/*
 * Checks which archive of levels is played: the shipped one, or a newer one from the service. The
 * fixture is that service itself. It writes real archives to a temporary folder, and tells the
 * system about new ones through the callback that the system registered. A new archive waits for
 * the sync event before it takes over, and what can't be read falls back to the shipped archive.
 * Levels are recognised by name, piece ids and seed.
 */
#include "board/level/LevelData.h"
#include "board/level/LevelDocuments.h"
#include "cloud/content/IManualAssetBundlesHandler.h"
#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/node/content_check.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "level/databases/LevelDatabaseBundles.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
// One database ships with the game, and the service may offer another one.
struct LevelArchives : testing::Test, IManualAssetBundlesHandler {
    LevelArchives() {
        RegisterLevelDocuments();
        fileRoots.content = folder.path;
        Write("shipped/Levels/main.assetbundle", Levels({"one", "two"}));
    }
    // The roots are global, so they must not go on pointing to this test's folder.
    ~LevelArchives() override { fileRoots = {}; }

    // Packs a database with these levels. Each one's seed is the first letter of its name. The
    // level "?" can't be read.
    static std::string Levels(const std::vector<std::string>& names) {
        // The number of levels doubles as the revision, so three fetched levels count as newer
        // than the two shipped ones.
        LevelAssetReferencesDatabase database{.revision = int(names.size())};
        std::map<std::string, std::string> files;
        for (const std::string& name : names) {
            auto& level = database.levels.levels.emplace_back("levels/" + name);
            // The name is stored as a piece id, which shows whose metadata a level returns.
            if (name != "?") level.metaData = {.pieceIdsInLevel = {name}};
            // The seed of "one" is 111, the code of its "o". The broken level has a text in place
            // of the number.
            files["levels/" + name + ".json"] =
                name == "?" ? R"({"s": "?"})" : Format(R"({"s": {0}})", int(name[0]));
        }
        files["LevelDatabase.json"] = JsonSerializer::Encode(database);
        return PackArchive(files);
    }
    std::string Write(const std::string& name, const std::string& bytes) const {
        (void)FileSystem::WriteAllBytes(folder / name, bytes);
        return folder / name;
    }
    void Fetch(const std::string& name, const std::string& bytes) {
        fetched = Write(name, bytes);
        // Before a system has registered, this just leaves the archive to be found as a cached
        // one.
        if (onReady) onReady("Main_New");
    }

    std::optional<ManualAssetBundle> GetAssetBundle(const std::string&) override {
        // An archive that can't be opened becomes a bundle without one, and the caller has to cope
        // with that.
        return ManualAssetBundle{OpenArchive(fetched).value_or(nullptr), {.filename = "fetched"}};
    }
    std::optional<AssetBundleInfo> GetCachedAssetBundleInfo(const std::string& id) const override {
        if (fetched.empty() || id != "Main_New") return {};
        return AssetBundleInfo{.filename = "fetched"};
    }
    void RegisterForAutomaticDownload(std::string,
                                      std::function<void(const std::string&)> ready) override {
        ++registrations;
        onReady = std::move(ready);
    }
    void CheckForDownloads() override {}

    const TemporaryFolder folder;
    const Templates templates{ReadFilesBelow(folder.path)};
    std::string fetched;
    std::function<void(const std::string&)> onReady;
    int registrations = 0;
    ILevelAssetDatabasesSync sync;
};
}  // namespace

TEST_F(LevelArchives, ShipUntilNewerOnesTakeOver) {
    LevelAssetDatabasesSystem system(sync, *this);
    system.databaseInfos.Register(MainLevelDatabaseInfo());
    // The system registers the main database when it's built, so registering it again must not ask
    // for a second download.
    EXPECT_EQ(registrations, 1);
    EXPECT_THROW(system.databaseGetter.Get("other"), std::runtime_error);
    ILevelAssetDatabase& main = system.databaseGetter.Get("main");
    EXPECT_EQ(main.NumAvailable(), 2);
    EXPECT_EQ(main.GetAssetBundleName(), "");
    // Levels are handles that look up their asset when it's loaded. The third is beyond the two
    // shipped levels and stays empty until a longer database arrives.
    const auto first = main.Get(0, ""), second = main.Get(1, "gentle"), third = main.Get(2, "");
    EXPECT_EQ(second->TrackId(), "");
    const auto one = first->LoadAsset();
    EXPECT_TRUE(one->LevelData());
    EXPECT_FALSE(third->LoadAsset());

    Fetch("new.assetbundle", Levels({"three", "four", "five"}));
    // An unknown id must not disturb the archive that is waiting.
    onReady("Unknown");
    EXPECT_EQ(main.NumAvailable(), 2) << "not before it's allowed to";
    std::string heard;
    const Connection hears =
        system.bundleLoader.ReceivedNewBundle.Connect([&](const std::string& id) { heard += id; });
    sync.Sync.Raise();
    // The second event finds nothing new, so "main" is heard once.
    sync.Sync.Raise();
    EXPECT_EQ(heard, "main");
    EXPECT_EQ(main.GetRevision(), 3);
    EXPECT_EQ(main.GetAssetBundleName(), "fetched");
    // This asset was loaded before the change and stays the same object. The second level hadn't
    // been loaded, so it now comes from the new archive.
    EXPECT_EQ(first->LoadAsset(), one);
    EXPECT_EQ(second->LoadAsset()->Name(), "four");
    EXPECT_TRUE(second->LoadAsset()->LevelData());
    EXPECT_EQ(third->LoadAsset()->Name(), "five");
}

TEST_F(LevelArchives, BrokenArchivesAreReplacedByTheShippedOne) {
    // In turn: no database inside, a database that can't be parsed, one without levels, and a file
    // without any bytes. The last falls back silently; the others log one line each.
    for (const std::string& bytes :
         {PackArchive({{"levels/a.json", "{}"}}), PackArchive({{"LevelDatabase.json", "{"}}),
          Levels({}), std::string()}) {
        // The callback belongs to the system of the round before, which is gone, and Fetch would
        // call it.
        onReady = nullptr;
        Fetch("broken.assetbundle", bytes);
        // Comes before the system, so that messages from building it are recorded too.
        RecordedLog log;
        LevelAssetDatabasesSystem system(sync, *this);
        EXPECT_EQ(system.databaseGetter.Get("main").NumAvailable(), 2);
        const std::string told = log.Take();
        EXPECT_EQ(std::ranges::count(told, '\n'), bytes.empty() ? 0 : 1) << told;
    }
}

TEST_F(LevelArchives, BrokenLevelsAreReplacedByShippedOnes) {
    Fetch("new.assetbundle", Levels({"?", "new", "?", "?"}));
    RecordedLog log;
    LevelAssetDatabasesSystem system(sync, *this);
    const ILevelAssetDatabase& main = system.databaseGetter.Get("main");
    // Only two levels ship. The second one replaces all broken levels after it.
    const char* const played[] = {"one", "new", "two", "two"};
    for (int i = 0; i < 4; ++i) {
        const auto level = main.Get(i, "");
        // The metadata must come from the same level as the data, or the piece ids wouldn't fit
        // what is played.
        EXPECT_EQ(level->MetaData()->pieceIdsInLevel, std::vector<std::string>{played[i]});
        const auto data = level->LoadAsset()->LevelData();
        ASSERT_TRUE(data) << i;
        EXPECT_EQ(data->seed, played[i][0]);
    }
    const std::string told = log.Take();
    // One line for each broken level, although its metadata and its data are both asked for.
    EXPECT_EQ(std::ranges::count(told, '\n'), 3) << told;
}

TEST_F(LevelArchives, BrokenShippedArchiveIsAnError) {
    Write("shipped/Levels/main.assetbundle", "");
    LevelAssetDatabasesSystem system(sync, *this);
    EXPECT_TRUE(system.bundleLoader.HasBundle("main"));
    // Nothing is left to fall back to. The error comes when the database is used, not when the
    // system is built.
    EXPECT_THROW(system.databaseGetter.Get("main").NumAvailable(), std::runtime_error);
}
