#include "listed_archives.h"

#include "cloud/downloads/packed_content.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/requests/Endpoints.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>

namespace {
// Registers for "Levels", and notes each version that is reported.
struct Listed : PackedContent, testing::Test {
    Listed() { Start(); }

    void Start() {
        listed.emplace(game, downloads.assetBundleDownloader);
        listed->Handler().RegisterForAutomaticDownload(
            "Levels", [this](const std::string& id) { heard += id + ":" + Served() + " "; });
    }
    // The version that is in use now.
    std::string Served() {
        const auto bundle = listed->Handler().GetAssetBundle("Levels");
        if (!bundle) return "none";
        return bundle->assetBundleInfo.filename.substr(0, 5);
    }
    std::string TakeLog() { return std::exchange(heard, ""); }
    std::string Url(const std::string& id) { return address + Serve(id, "{}"); }

    FakedService game;
    AssetBundleSystem downloads{analytics};
    std::optional<ListedArchives> listed;
    std::string heard;
};
}  // namespace

TEST_F(Listed, AreDownloadedForRegisteredListeners) {
    const std::string first = Url("First");
    listed->List({{"Levels", first}, {"Others", Url("Other")}});
    EXPECT_EQ(TakeLog(), "Levels:First ");
    EXPECT_EQ(downloads.statsTracker.NumDownloadsStarted(), 1);
    listed->Check();
    Start();
    listed->Check();
    EXPECT_EQ(TakeLog(), "") << "it was reported before the restart";
    EXPECT_EQ(Served(), "First");

    const std::string second = Url("Secon"), file = served + second.substr(second.rfind('/'));
    const std::string bytes = *FileSystem::ReadAllBytes(file);
    Write(file, "damaged");
    listed->List({{"Levels", second}});
    EXPECT_EQ(Served(), "First") << "until the new one is here";
    Write(file, bytes);
    listed->Check();
    EXPECT_EQ(TakeLog(), "Levels:Secon ");

    listed->Handler().Reject("Levels");
    listed->Check();
    EXPECT_EQ(TakeLog() + Served(), "none") << "a refused version isn't used, even if it's listed";
    listed->List({{"Levels", first}});
    EXPECT_EQ(TakeLog(), "Levels:First ") << "it is still cached";
    listed->List({{"Levels", ""}});
    EXPECT_EQ(Served(), "First") << "archives without an address are ignored";
    listed->List({});
    EXPECT_EQ(TakeLog(), "Levels:none ");
}

TEST_F(Listed, RequestSendsTheKnownVersion) {
    struct : NoSynchronizer {
        void RegisterCloudSynchronizable(ICloudSynchronizable& one, int) override { list = &one; }
        ICloudSynchronizable* list = nullptr;
    } synchronizer;
    const auto ask = [&](const AssetBundlesGetResult& answer, int code) {
        ManualAssetBundlesSystem system(synchronizer, game.requests,
                                        game.core.targetingParametersHandler,
                                        downloads.assetBundleDownloader, game.device);
        game.Answer(Endpoints::AssetBundlesGet, answer, code);
        const EnumeratorResult<std::any> news;
        RunToEnd(synchronizer.list->SynchronizeAny(news));
        if (news.value.has_value()) synchronizer.list->OnNewDataAny(news.value);
        return game.LastRequest(Endpoints::AssetBundlesGet).Version;
    };
    const AssetBundlesGetResult list{.Version = 7, .AssetBundles = {{{"Levels", {.URL = "a"}}}}};
    EXPECT_EQ(ask(list, -1), 0);
    EXPECT_EQ(ask(list, 1), 0);
    EXPECT_EQ(ask({.Version = 8}, 0), 0) << "without a list nothing is new";
    EXPECT_EQ(ask(list, 0), 0);
    EXPECT_EQ(ask(list, 1), 7);
    RecordedLog log;
    ask({.Version = 8, .AssetBundles = list.AssetBundles}, 0);
    EXPECT_TRUE(
        log.Take().contains("PersistedAvailableAssetBundlesVersion=7, latestVersion=8, "
                            "latestAvailableAssetBundles.count=1"));
}
