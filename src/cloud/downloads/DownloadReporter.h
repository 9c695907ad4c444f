// Reports downloads to analytics, and archives in the cache that can't be read. Files on this
// machine ("file:///…") aren't downloads, so only unreadable archives are reported for them.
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

// Depends on the scheme, or on the host if the scheme is unknown.
bool IsLocalFile(std::string_view url);
