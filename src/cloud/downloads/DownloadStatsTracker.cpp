#include "DownloadStatsTracker.h"

#include <algorithm>

void DownloadStatsTracker::DownloadStarted(const std::string& url) {
    activeDownloads_.push_back(url);
    ++started_;
    OnDownloadStarted.Raise(url);
}

void DownloadStatsTracker::DownloadCompleted(const std::string& url, std::int64_t bytesDownloaded) {
    Remove(url);
    ++completed_;
    bytes_ += bytesDownloaded;
    OnDownloadCompleted.Raise(url, bytesDownloaded);
}

void DownloadStatsTracker::DownloadFailed(const std::string& url) {
    Remove(url);
    ++failed_;
    OnDownloadFailed.Raise(url);
}

void DownloadStatsTracker::Remove(const std::string& url) {
    const auto found = std::ranges::find(activeDownloads_, url);
    if (found != activeDownloads_.end()) activeDownloads_.erase(found);
}
