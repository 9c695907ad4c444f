#include "DownloadReporter.h"

#include "DownloadEvents.h"
#include "analytics/events/IAnalytics.h"

#include <algorithm>
#include <limits>

namespace {
std::string IdOrUnavailable(std::string id) { return id.empty() ? "UnavailableId" : std::move(id); }

template <std::size_t count> bool Has(const std::string_view (&all)[count], std::string_view one) {
    return std::ranges::find(all, one) != std::end(all);
}
}  // namespace

bool IsLocalFile(std::string_view url) {
    constexpr std::string_view remote[] = {"http", "https", "ftp"};
    constexpr std::string_view local[] = {"content", "assets-library", "file", "jar", "data"};
    constexpr std::string_view loopback[] = {"localhost", "127.0.0.1", "[::1]"};
    const std::size_t colon = url.find(':');
    if (colon == url.npos) return false;
    std::string scheme(url.substr(0, colon));
    std::ranges::transform(scheme, scheme.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    if (Has(remote, scheme)) return false;
    if (Has(local, scheme)) return true;
    std::string_view host = url.substr(colon + 1);
    if (!host.starts_with("//")) return false;
    host = host.substr(2, host.find('/', 2) - 2);
    const std::size_t port = host.rfind(':');
    return Has(loopback, host) || (port != host.npos && Has(loopback, host.substr(0, port)));
}

void DownloadReporter::ReportAssetBundleDownloadStarted(const std::string& url, std::string id,
                                                        std::string downloadSessionId) {
    if (IsLocalFile(url)) return;
    analytics_.LogEvent(AssetBundleDownloadStartedEvent(url, IdOrUnavailable(std::move(id)),
                                                        std::move(downloadSessionId)));
}

void DownloadReporter::ReportAssetBundleDownloadCompleted(const std::string& url, std::string id,
                                                          std::string downloadSessionId,
                                                          std::int64_t bytesDownloaded) {
    if (IsLocalFile(url)) return;
    AssetBundleDownloadCompletedEvent event(url, IdOrUnavailable(std::move(id)),
                                            std::move(downloadSessionId));
    event.BytesDownloaded =
        int(std::min<std::int64_t>(bytesDownloaded, std::numeric_limits<int>::max()));
    analytics_.LogEvent(event);
}

void DownloadReporter::ReportAssetBundleDownloadFailed(const std::string& url, std::string id,
                                                       std::string downloadSessionId,
                                                       std::string error) {
    if (IsLocalFile(url)) return;
    AssetBundleDownloadFailedEvent event(url, IdOrUnavailable(std::move(id)),
                                         std::move(downloadSessionId));
    event.DownloadError = std::move(error);
    analytics_.LogEvent(event);
}

void DownloadReporter::ReportAssetBundleLoadFromCacheFailed(const std::string& url, std::string id,
                                                            std::string message) {
    AssetBundleLoadFromCacheFailedEvent event(url, IdOrUnavailable(std::move(id)), "");
    event.DownloadError = std::move(message);
    analytics_.LogEvent(event);
}
