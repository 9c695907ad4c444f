#include "AssetBundleDownloader.h"

#include "BundleCache.h"
#include "UrlGetters.h"
#include "engine/assets/asset_loader.h"
#include "engine/web/web_request.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/files/file_system.h"
#include "foundation/random/guid.h"
#include "foundation/text/format.h"
#include "foundation/threads/main_thread.h"

#include <filesystem>
#include <thread>

namespace {
std::string FileNameIn(const std::string& url) { return url.substr(url.rfind('/') + 1); }

// The path after "file://"; empty for other addresses.
std::string LocalPathIn(const std::string& url) {
    return url.starts_with(LocalUrlGetter::scheme) ? url.substr(LocalUrlGetter::scheme.size()) : "";
}

bool IsShipped(const std::string& url) {
    return LocalPathIn(url).starts_with(StreamingAssetsUrlGetter::Folder());
}

std::string DownloadErrorText(const std::string& url, const std::string& error) {
    return Format("Failed to download asset bundle. Url: {0}. Error: {1}", url, error);
}

// Blocks all other fibers. It always ends, because requests time out.
void RunBlocking(Routine routine) {
    Fiber fiber(std::move(routine), FiberBucket::Manual);
    while (!MainThread::shouldQuit && fiber.Step()) std::this_thread::yield();
}
}  // namespace

// Reports one download to analytics and the counters, including how it ended. Only the first
// outcome is reported.
class AssetBundleDownloader::Session {
public:
    Session(AssetBundleDownloader& owner, std::string url, std::string id)
        : owner_(owner), url_(std::move(url)), id_(std::move(id)) {
        owner_.reporter_.ReportAssetBundleDownloadStarted(url_, id_, sessionId_);
        owner_.downloadStatsTracker_.DownloadStarted(url_);
    }

    void Complete(std::int64_t bytes) {
        if (std::exchange(isOver_, true)) return;
        owner_.downloadStatsTracker_.DownloadCompleted(url_, bytes);
        owner_.reporter_.ReportAssetBundleDownloadCompleted(url_, id_, sessionId_, bytes);
    }

    void Fail(const std::string& reason) {
        if (std::exchange(isOver_, true)) return;
        error = reason;
        owner_.reporter_.ReportAssetBundleDownloadFailed(url_, id_, sessionId_, reason);
        owner_.downloadStatsTracker_.DownloadFailed(url_);
    }

    const std::string& Id() const { return id_; }

    std::string error;

private:
    AssetBundleDownloader& owner_;
    const std::string url_, id_, sessionId_ = NewGuid();
    bool isOver_ = false;
};

// ---------------------------------------------------------------- cached archives
bool AssetBundleDownloader::IsAssetBundleCached(const std::string& url) const {
    return !url.empty() &&
           (IsShipped(url) ? openedArchives_.contains(url) : cache_.IsCached(FileNameIn(url)));
}

std::shared_ptr<IAssetBundle> AssetBundleDownloader::Open(const std::string& url) {
    if (!IsShipped(url)) return cache_.Open(FileNameIn(url));
    return OpenArchive(LocalPathIn(url)).value_or(nullptr);
}

DownloadResult AssetBundleDownloader::LoadAssetBundle(const std::string& url,
                                                      const std::string& id) {
    const auto fail = [&](std::string message) {
        reporter_.ReportAssetBundleLoadFromCacheFailed(url, id, message);
        return DownloadResult{nullptr, std::move(message)};
    };
    if (!IsAssetBundleCached(url))
        return fail(Format("AssetBundle '{0}' failed to load, because it was not cached.", url));
    if (auto bundle = Open(url)) return {std::move(bundle), ""};
    reporter_.ReportAssetBundleLoadFromCacheFailed(url, id,
                                                   Format("Asset bundle is null. Url: {0}.", url));
    return fail("Failed to download asset bundle. AssetBundle was null.");
}

// ---------------------------------------------------------------- fetching
Routine AssetBundleDownloader::DownloadAssetBundle(std::string url, std::string id,
                                                   EnumeratorResult<DownloadResult> result,
                                                   Progress onProgress) {
    result.value = {};
    if (IsAssetBundleCached(url)) result.value.assetBundle = Open(url);
    if (!result.value.assetBundle) {
        EnumeratorResult<std::string> error;
        co_yield Fetch(url, id, error, onProgress);
        if (!error.value.empty()) {
            result.value.error = DownloadErrorText(url, error.value);
            co_return;
        }
        result.value.assetBundle = Open(url);
        if (!result.value.assetBundle) {
            result.value.error =
                Format("Failed to download asset bundle. Url: {0}. AssetBundle is null!", url);
            co_return;
        }
    }
    if (onProgress) onProgress(1);
}

Routine AssetBundleDownloader::DownloadAssetBundleIntoCache(std::string url, std::string id,
                                                            EnumeratorResult<bool> success) {
    success.value = IsAssetBundleCached(url) && Open(url);
    if (success.value) co_return;
    EnumeratorResult<std::string> error;
    co_yield Fetch(url, id, error, {});
    success.value = error.value.empty();
}

std::shared_ptr<IAssetBundle> AssetBundleDownloader::LoadAssetBundleFromCache(
    const std::string& url, const std::string& id) {
    EnumeratorResult<std::string> error;
    if (!IsAssetBundleCached(url)) {
        RunBlocking(Fetch(url, id, error, {}));
    } else {
        if (auto bundle = Open(url)) return bundle;
        error.value = "The file is damaged";
        reporter_.ReportAssetBundleLoadFromCacheFailed(url, id, error.value);
    }
    if (!error.value.empty())
        throw std::runtime_error("Error loading asset bundle from cache. " + error.value);
    return Open(url);
}

Routine AssetBundleDownloader::Fetch(std::string url, std::string id,
                                     EnumeratorResult<std::string> error, Progress onProgress) {
    const auto session = std::make_shared<Session>(*this, url, std::move(id));
    co_yield OnExit([session] { session->Fail("It was cancelled"); });
    co_yield Transfer(std::move(url), session, std::move(onProgress));
    error.value = session->error;
}

Routine AssetBundleDownloader::Transfer(std::string url, std::shared_ptr<Session> session,
                                        Progress onProgress) {
    struct Work {
        std::string bytes, error;
    };
    const auto work = std::make_shared<Work>();
    const std::string name = FileNameIn(url), path = LocalPathIn(url);
    if (IsShipped(url)) {
        const auto opened = OpenArchive(path);
        if (!opened) co_return session->Fail(opened.error());
        std::error_code none;
        openedArchives_.insert(url);
        co_return session->Complete(std::int64_t(std::filesystem::file_size(path, none)));
    }
    if (path.empty()) {
        WebRequest request({.url = url, .answerLimit = archiveLimit});
        while (!request.IsDone()) {
            if (onProgress) onProgress(request.Progress());
            co_yield NextStep;
        }
        WebAnswer answer = request.TakeAnswer();
        if (answer.status == 404) NotFound.Raise(session->Id());
        if (!answer.IsSuccess())
            co_return session->Fail(answer.error.empty()
                                        ? Format("The server answered {0}", answer.status)
                                        : answer.error);
        work->bytes = std::move(answer.body);
    }
    co_yield ThreadEnumerator().Run([work, name, path, folder = cache_.Folder()] {
        if (!path.empty()) {
            auto read = FileSystem::ReadAllBytes(path);
            if (!read) return void(work->error = std::move(read.error()));
            work->bytes = std::move(*read);
        }
        work->error = BundleCache::Write(folder, name, work->bytes);
    });
    if (!work->error.empty()) co_return session->Fail(work->error);
    cache_.Add(name);
    session->Complete(std::int64_t(work->bytes.size()));
}
