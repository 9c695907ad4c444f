// Counts the archives downloaded since the start, not those from the cache. A shipped archive
// counts as downloaded when AssetBundleDownloader first opens it.
#pragma once
#include "foundation/events/event.h"

#include <cstdint>
#include <string>
#include <vector>

struct IDownloadStatsTracker {
    virtual ~IDownloadStatsTracker() = default;

    Event<const std::string&> OnDownloadStarted, OnDownloadFailed;  // with the address
    Event<const std::string&, std::int64_t> OnDownloadCompleted;    // with the address and bytes

    virtual std::int64_t TotalBytesDownloaded() const = 0;
    virtual int TotalDownloadsCompleted() const = 0;
    virtual int TotalFailedDownloads() const = 0;
    virtual int NumActiveDownloads() const = 0;
    virtual int NumDownloadsStarted() const = 0;
    // An address is in this list once for each of its running downloads.
    virtual const std::vector<std::string>& ActiveDownloads() const = 0;

    virtual void DownloadStarted(const std::string& url) = 0;
    virtual void DownloadCompleted(const std::string& url, std::int64_t bytesDownloaded) = 0;
    virtual void DownloadFailed(const std::string& url) = 0;
};

class DownloadStatsTracker final : public IDownloadStatsTracker {
public:
    std::int64_t TotalBytesDownloaded() const override { return bytes_; }
    int TotalDownloadsCompleted() const override { return completed_; }
    int TotalFailedDownloads() const override { return failed_; }
    int NumActiveDownloads() const override { return int(activeDownloads_.size()); }
    int NumDownloadsStarted() const override { return started_; }
    const std::vector<std::string>& ActiveDownloads() const override { return activeDownloads_; }

    void DownloadStarted(const std::string& url) override;
    void DownloadCompleted(const std::string& url, std::int64_t bytesDownloaded) override;
    void DownloadFailed(const std::string& url) override;

private:
    void Remove(const std::string& url);

    std::vector<std::string> activeDownloads_;
    int started_ = 0, completed_ = 0, failed_ = 0;
    std::int64_t bytes_ = 0;
};
