// Tells analytics of downloads, and of archives in the cache that can't be read. What lies on this
// machine isn't downloaded: of "file:///…" only the latter is told.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

struct IAnalytics;

class DownloadReporter {
public:
    explicit DownloadReporter(IAnalytics& analytics) : analytics_(analytics) {}

    void ReportAssetBundleDownloadStarted(const std::string& url, std::string id,
                                          std::string downloadSessionId);
    void ReportAssetBundleDownloadCompleted(const std::string& url, std::string id,
                                            std::string downloadSessionId,
                                            std::int64_t bytesDownloaded);
    void ReportAssetBundleDownloadFailed(const std::string& url, std::string id,
                                         std::string downloadSessionId, std::string error);
    void ReportAssetBundleLoadFromCacheFailed(const std::string& url, std::string id,
                                              std::string message);

private:
    IAnalytics& analytics_;
};

// By its scheme, or, where that is an unusual one, by its host.
bool IsLocalFile(std::string_view url);
