#include "foundation/time/calendar_clock.h"
#include "packed_content.h"

#include <csignal>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <regex>
#include <sys/resource.h>
#include <sys/stat.h>

namespace {
struct Downloads : PackedContent, testing::Test {
    ~Downloads() override { CalendarOffset::Set({}); }

    DownloadResult Download(const std::string& url) {
        EnumeratorResult<DownloadResult> result;
        last = 0;
        Finish(system.assetBundleDownloader.DownloadAssetBundle(url, "card", result,
                                                                [this](float p) { last = p; }));
        return result.value;
    }
    // Without the parts that differ from run to run.
    std::string Events() {
        std::string text = analytics.Text();
        for (const char* const each :
             {"[0-9a-f]{8}-[0-9a-f-]{27}", "http://[^ ]*/", "-[0-9a-f]{32}"})
            text = std::regex_replace(text, std::regex(each), "");
        return text;
    }
    std::vector<std::string> FilesInCache() const {
        return FileSystem::EnumerateFiles(system.cache.Folder(), "*",
                                          FileSystem::PathMode::NameOnly,
                                          FileSystem::SearchOption::AllDirectories);
    }

    AssetBundleSystem system{analytics};
    float last = 0;
};
}  // namespace

TEST_F(Downloads, FillTheCacheAndAreCountedOnce) {
    const std::string name = Serve("Card", "{}"), url = address + name;
    AssetBundleDownloader& downloader = system.assetBundleDownloader;
    EXPECT_FALSE(downloader.IsAssetBundleCached(url));
    EXPECT_FALSE(downloader.IsAssetBundleCached(""));
    EXPECT_TRUE(Download(url).Success());
    EXPECT_EQ(last, 1);
    const std::string events = Events();
    EXPECT_TRUE(events.starts_with("assetBundleDownloadStarted ")) << events;
    EXPECT_NE(events.find("\nassetBundleDownloadCompleted "), events.npos) << events;
    const DownloadStatsTracker& stats = system.statsTracker;
    EXPECT_GT(stats.TotalBytesDownloaded(), 0);

    EXPECT_TRUE(Download(url).Success());
    EXPECT_EQ(last, 1);
    EXPECT_TRUE(downloader.LoadAssetBundle(url, "card").Success());
    EXPECT_TRUE(BundleCache().IsCached(name)) << "even after a restart";
    EXPECT_EQ(Events(), "");
    EXPECT_EQ(stats.NumDownloadsStarted(), 1);
    EXPECT_EQ(stats.TotalDownloadsCompleted(), 1);
    EXPECT_EQ(stats.NumActiveDownloads(), 0);
}

TEST_F(Downloads, SynchronousLoadsUseTheCache) {
    const std::string url = address + Serve("Card", "{}");
    const DownloadResult none = system.assetBundleDownloader.LoadAssetBundle(url, "card");
    EXPECT_EQ(none.error, "AssetBundle '" + url + "' failed to load, because it was not cached.");
    EXPECT_TRUE(Events().starts_with("assetBundleLoadFromCacheFailed "));
    EXPECT_TRUE(system.assetBundleDownloader.LoadAssetBundleFromCache(url, "")) << "fetches it";
    EXPECT_NE(Events().find("AssetBundleId=UnavailableId"), std::string::npos);
    EXPECT_TRUE(system.assetBundleDownloader.LoadAssetBundleFromCache(url, ""));
    EXPECT_EQ(Events(), "") << "it was cached";
    EXPECT_THROW(system.assetBundleDownloader.LoadAssetBundleFromCache(address + "none", ""),
                 std::runtime_error);
}

TEST_F(Downloads, InvalidFilesAreNotCached) {
    const std::string name = Serve("Card", "{}"), url = address + name, file = served + "/" + name;
    std::string bytes = *FileSystem::ReadAllBytes(file);
    const auto fails = [&](const char* why) {
        const DownloadResult result = Download(url);
        EXPECT_FALSE(result.Success()) << why;
        EXPECT_NE(result.error.find(name), std::string::npos) << result.error;
        EXPECT_FALSE(system.assetBundleDownloader.IsAssetBundleCached(url)) << why;
        EXPECT_EQ(FilesInCache(), std::vector<std::string>()) << why;
    };
    bytes.back() ^= 1;
    Write(file, bytes);
    fails("one bit is wrong");
    bytes.back() ^= 1;
    Write(file, bytes);

    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    const rlimit full{10, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    fails("the disk is full");
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    std::string notFound;
    const Connection heard = system.assetBundleDownloader.NotFound.Connect(
        [&](const std::string& id) { notFound += id; });
    illness = 503;
    fails("the service has an error");
    EXPECT_EQ(notFound, "");
    illness = 404;
    fails("the service has another version");
    EXPECT_EQ(notFound, "card");
    illness = 0;
    EXPECT_EQ(system.statsTracker.TotalFailedDownloads(), 4);
    EXPECT_TRUE(Download(url).Success());
}

TEST_F(Downloads, CancelledDownloadsCountAsFailed) {
    isBusy = true;
    const std::string url = address + Serve("Card", std::string(5000, ' '));
    {
        const EnumeratorResult<DownloadResult> result;
        Fiber fiber(system.assetBundleDownloader.DownloadAssetBundle(url, "", result, {}));
        EXPECT_EQ(system.statsTracker.ActiveDownloads(), std::vector<std::string>{url});
    }
    isBusy = false;
    EXPECT_EQ(system.statsTracker.NumActiveDownloads(), 0);
    EXPECT_EQ(system.statsTracker.TotalFailedDownloads(), 1);
    EXPECT_NE(Events().find("assetBundleDownloadFailed"), std::string::npos);
}

TEST_F(Downloads, DamagedFilesAreFetchedAgain) {
    const std::string name = Serve("Card", "{ a: 1 }"), url = address + name;
    ASSERT_TRUE(Download(url).Success());
    const std::string file = system.cache.Folder() + "/" + name;
    const std::string bytes = *FileSystem::ReadAllBytes(file);
    std::string otherSign = bytes;
    otherSign[bytes.size() - 8] = '?';  // its list is still correct
    for (const std::string& damaged : {bytes.substr(0, bytes.size() - 3), otherSign}) {
        Write(file, damaged);
        Write(file + ".new7", "what a killed process has left");
        BundleCache cache;
        EXPECT_TRUE(cache.IsCached(name));
        EXPECT_FALSE(cache.Open(name)) << damaged;
        EXPECT_FALSE(cache.IsCached(name));
        EXPECT_EQ(FilesInCache(), std::vector<std::string>());
        EXPECT_TRUE(Download(url).Success()) << "this cache still lists the file";
        EXPECT_EQ(*FileSystem::ReadAllBytes(file), bytes);
    }
}

TEST_F(Downloads, UnusedFilesAreDeletedAfter28Days) {
    const std::string name = Serve("Card", "{}");
    ASSERT_TRUE(Download(address + name).Success());
    for (const int days : {27, 29}) {
        const timespec then{std::time(nullptr) - days * 86400, 0}, asItIs{0, UTIME_OMIT};
        const timespec times[] = {then, asItIs};
        utimensat(AT_FDCWD, (system.cache.Folder() + "/" + name).c_str(), times, 0);
        EXPECT_EQ(BundleCache().IsCached(name), days < 28);
    }
    CalendarOffset::Set(TimeSpan::FromDays(40));
    system.cache.Delete(name);
    ASSERT_TRUE(Download(address + name).Success());
    EXPECT_TRUE(BundleCache().IsCached(name)) << "it was used on that day";
}

// If others can write to the folder, the cache may be a link to anything.
TEST_F(Downloads, CacheDeletesOnlyItsOwnFiles) {
    const std::string half = "Card.assetbundle.new7", photo = "photo.png";
    for (const std::string& name : {half, photo}) Write(system.cache.Folder() + "/" + name, "");
    EXPECT_FALSE(BundleCache().IsCached(photo));
    EXPECT_EQ(FilesInCache(), std::vector{photo});
}

TEST_F(Downloads, LocalFilesAreCountedButNotReported) {
    const std::string name = Serve("Card", "{}");
    EXPECT_TRUE(Download("file://" + served + "/" + name).Success());
    EXPECT_FALSE(Download("file://" + served + "/none").Success());
    EXPECT_EQ(system.statsTracker.NumDownloadsStarted(), 2);
    EXPECT_EQ(system.statsTracker.TotalFailedDownloads(), 1);
    EXPECT_EQ(Events(), "");

    for (const auto& [url, local] : std::map<std::string, bool>{{"HTTP://localhost/a", false},
                                                                {"File:///a", true},
                                                                {"jar:file://a!/b", true},
                                                                {"odd://127.0.0.1:80/a", true},
                                                                {"odd://archives/a", false},
                                                                {"no address", false}})
        EXPECT_EQ(IsLocalFile(url), local) << url;
}
