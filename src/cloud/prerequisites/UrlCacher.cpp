#include "UrlCacher.h"

#include "UrlCachingEvents.h"
#include "analytics/events/IAnalytics.h"
#include "engine/draw/texture.h"
#include "engine/files/roots.h"
#include "engine/images/bitmap.h"
#include "engine/web/game_service.h"
#include "engine/web/web_request_factory.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/text/links.h"

#include <filesystem>
#include <stdexcept>

static constexpr LogCategory urlCaching{"UrlCaching"};
static constexpr std::size_t maxNameLength = 200;  // file systems allow 255
// Enough for pictures of 1024 by 1024 pixels, the largest that players can send to customer support
// (ImageSelector.h). Those of offers are smaller.
static constexpr std::size_t maxFileSize = 8 << 20;
static constexpr int maxPixels = 2048 * 2048;

// ---------------------------------------------------------------- addresses
std::string UrlInfo::GetFileExtension(const std::string& url) {
    const std::size_t dot = url.rfind('.'), slash = url.rfind('/');
    if (dot == url.npos || dot + 1 == url.size() || (slash != url.npos && dot < slash)) return "";
    return url.substr(dot);
}

// Addresses on this machine, or on the game's own service, need no encryption.
bool UrlInfo::IsValidUrl(const std::string& url) {
    return url.starts_with("https://") || GameService::IsServiceUrl(url) || IsOnThisMachine(url);
}

// ---------------------------------------------------------------- files
static std::string FolderOf(const std::string& domain) {
    if (domain.empty() || domain == "." || domain == ".." || domain.contains('/'))
        throw std::invalid_argument("\"" + domain + "\" can't be a domain of cached files");
    return fileRoots.cache + "/" + domain;
}

UrlCacher::UrlCacher(const std::string& domain, IAnalytics& analytics, IWebRequestFactory& web)
    : domain_(domain), cachePath_(FolderOf(domain)), analytics_(analytics), web_(web) {}

std::string UrlCacher::GetCachePath(const std::string& url) const {
    const std::string name = CreateMd5(url), ending = UrlInfo::GetFileExtension(url);
    return cachePath_ + "/" + name + (name.size() + ending.size() > maxNameLength ? "" : ending);
}

bool UrlCacher::IsCached(const std::string& url) const {
    return FileSystem::FileExists(GetCachePath(url));
}

void UrlCacher::Delete(const std::string& path) {
    if (std::filesystem::path(path).lexically_normal().parent_path() !=
        std::filesystem::path(cachePath_).lexically_normal())
        throw std::invalid_argument("\"" + path + "\" isn't a cached file of \"" + domain_ + "\"");
    if (const auto deleted = FileSystem::DeleteFile(path); !deleted)
        Log::Warning(urlCaching, "{0}", deleted.error());
}

std::vector<std::string> UrlCacher::GetAllCached() const {
    return FileSystem::EnumerateFiles(cachePath_, "*", FileSystem::PathMode::FullPath,
                                      FileSystem::SearchOption::TopDirectoryOnly);
}

std::shared_ptr<const Texture> UrlCacher::LoadTextureFromCache(const std::string& url) const {
    if (!IsCached(url)) return std::make_shared<const Texture>(Bitmap(1, 1));
    const std::string path = GetCachePath(url);
    const auto image = ReadImage(FileSystem::ReadAllBytes(path).value_or(""), maxPixels);
    if (!image) {
        Log::Error(urlCaching, "\"{0}\" can't be shown: {1}", url, image.error());
        std::ignore = FileSystem::DeleteFile(path);  // the next download may be undamaged
    }
    return std::make_shared<const Texture>(image.value_or(Bitmap(1, 1)));
}

// ---------------------------------------------------------------- fetching
Routine UrlCacher::Cache(std::string url, EnumeratorResult<bool> success) {
    success.value = IsCached(url);
    if (success.value) co_return;
    if (!UrlInfo::IsValidUrl(url)) {
        Log::Error(urlCaching, "URL not using HTTPS!");
        co_return ReportError(url, "IsValidUrl error", "URL not using HTTPS!");
    }
    analytics_.LogEvent(UrlCachingStartedEvent(url, domain_));
    const std::unique_ptr<IWebRequest> request =
        web_.CreateRequest({.url = url, .answerLimit = maxFileSize});
    while (!request->IsDone()) co_yield NextStep;
    success.value = StoreAnswer(url, request->Answer());
}

bool UrlCacher::StoreAnswer(const std::string& url, const WebAnswer& answer) {
    const std::string why = answer.IsSuccess() || !answer.error.empty()
                                ? answer.error
                                : Format("The server answered {0}", answer.status);
    if (!why.empty()) {
        Log::Error(urlCaching, "WWW Request error: {0}", why);
        ReportError(url, "WWW Request error", why);
    } else if (answer.body.empty()) {
        Log::Error(urlCaching, "File is null. Url= {0}", url);
        ReportError(url, "WWW Request error", "File is null");
    } else {
        return Write(url, answer.body);
    }
    return false;
}

bool UrlCacher::Write(const std::string& url, const std::string& bytes) {
    UrlCachingCompletedEvent completed(url, domain_);
    completed.CachedFileSize = int(bytes.size());
    analytics_.LogEvent(completed);
    analytics_.LogEvent(UrlCachingWriteAllBytesStartedEvent(url, domain_));
    const auto written = FileSystem::WriteAllBytes(GetCachePath(url), bytes);
    if (written) {
        analytics_.LogEvent(UrlCachingWriteAllBytesCompletedEvent(url, domain_));
    } else {
        Log::Error(urlCaching, "{0} can't be stored: {1}", url, written.error());
        ReportError(url, "WriteAllBytes error", "Failed to write file to disk", written.error());
    }
    return written.has_value();
}

void UrlCacher::ReportError(const std::string& url, const char* errorName, std::string errorMessage,
                            const std::string& exception) {
    UrlCachingErrorEvent error(url, domain_);
    error.errorName = errorName;
    error.errorMessage = std::move(errorMessage);
    if (!exception.empty()) error.exception = exception;
    analytics_.LogEvent(error);
}

std::unique_ptr<IUrlCacher> UrlCacherFactory::Create(const std::string& domain) {
    static WebRequestFactory web;
    return std::make_unique<UrlCacher>(domain, analytics_, web);
}

// ---------------------------------------------------------------- as a prerequisite
bool UrlCachingPrerequisiteResolver::IsResolved(const Prerequisite& prerequisite) const {
    const std::string& url = prerequisite.GetIdentifier();
    return !url.empty() && cacher->IsCached(url);
}

// The progress ends at 1 even if the download has failed.
Routine UrlCachingPrerequisiteResolver::Resolve(std::shared_ptr<const Prerequisite> prerequisite,
                                                std::function<void(float)> onProgress,
                                                EnumeratorResult<bool> result) {
    if (prerequisite->GetIdentifier().empty()) co_return;
    onProgress(0);
    co_yield cacher->Cache(prerequisite->GetIdentifier(), result);
    onProgress(1);
}
