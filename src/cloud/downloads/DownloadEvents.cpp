#include "DownloadEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"
#include "foundation/time/date.h"

void DownloadEventBase::Members(MemberList& m) {
    m("AssetBundleUrl", AssetBundleUrl, "This is the URL for downloading the asset bundle.");
    m("AssetBundleId", AssetBundleId,
      "This is an external Id received from the server. It is used for analytics purposes.");
    m("AssetBundleDownloadSessionId", AssetBundleDownloadSessionId,
      "This is an identifier that is unique to an asset bundle download session. The identifier "
      "will be created when an asset bundle download begins and will be send with any "
      "corresponding event such as 'assetBundleDownloadStarted', 'assetBundleDownloadCompleted' "
      "and 'assetBundleDownloadFailed'");
}

void AssetBundleDownloadCompletedEvent::Members(MemberList& m) {
    m("BytesDownloaded", BytesDownloaded, "The amount of bytes that was downloaded");
    DownloadEventBase::Members(m);
}

void AssetBundleDownloadFailedEvent::Members(MemberList& m) {
    m("DownloadError", DownloadError, "This contains detailed information about the fail reason");
    DownloadEventBase::Members(m);
}

void AssetBundleLoadFromCacheFailedEvent::Members(MemberList& m) {
    m("DownloadError", DownloadError, "This contains detailed information about the fail reason.");
    DownloadEventBase::Members(m);
}

EventInfo AssetBundleDownloadStartedEvent::Info() const {
    return {
        .name = "assetBundleDownloadStarted",
        .description = "This event is sent when an asset bundle is about to start downloading."};
}

EventInfo AssetBundleDownloadCompletedEvent::Info() const {
    return {
        .name = "assetBundleDownloadCompleted",
        .description = "This event is sent when an asset bundle has been successfully downloaded."};
}

EventInfo AssetBundleDownloadFailedEvent::Info() const {
    return {.name = "assetBundleDownloadFailed",
            .description = "This event is sent when an asset bundle failed to be downloaded."};
}

EventInfo AssetBundleLoadFromCacheFailedEvent::Info() const {
    return {.name = "assetBundleLoadFromCacheFailed",
            .description =
                "It is a requirement that the asset bundle is cached (on disk) when trying to load "
                "it. This event is sent when an asset bundle could not be loaded from cache.  It "
                "can happen in 3 ways: 1: If the asset bundle is not cached when trying to load "
                "it. 2: If the asset bundle is cached but loading gives an error. 3: If the asset "
                "bundle is cached, and no error occurs, but the asset bundled loaded is null. "};
}

void AddDownloadEvents(EventClasses& events) {
    events.Add<AssetBundleDownloadStartedEvent>();
    events.Add<AssetBundleDownloadCompletedEvent>();
    events.Add<AssetBundleDownloadFailedEvent>();
    events.Add<AssetBundleLoadFromCacheFailedEvent>();
}
