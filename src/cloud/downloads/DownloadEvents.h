// Analytics events for downloads. All events of one download have the same session id.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

struct DownloadEventBase : AnalyticsEvent {
    DownloadEventBase() = default;
    DownloadEventBase(std::string url, std::string id, std::string downloadSessionId)
        : AssetBundleUrl(std::move(url)),
          AssetBundleId(std::move(id)),
          AssetBundleDownloadSessionId(std::move(downloadSessionId)) {}
    RequiredParam<std::string> AssetBundleUrl, AssetBundleId, AssetBundleDownloadSessionId;
    void Members(MemberList& m) override;
};

struct AssetBundleDownloadStartedEvent : DownloadEventBase {
    using DownloadEventBase::DownloadEventBase;
    EventInfo Info() const override;
};

struct AssetBundleDownloadCompletedEvent : DownloadEventBase {
    using DownloadEventBase::DownloadEventBase;
    RequiredParam<int> BytesDownloaded;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct AssetBundleDownloadFailedEvent : DownloadEventBase {
    using DownloadEventBase::DownloadEventBase;
    RequiredParam<std::string> DownloadError;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct AssetBundleLoadFromCacheFailedEvent : DownloadEventBase {
    using DownloadEventBase::DownloadEventBase;
    RequiredParam<std::string> DownloadError;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddDownloadEvents(EventClasses& events);
