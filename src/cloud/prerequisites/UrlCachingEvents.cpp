#include "UrlCachingEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

void UrlCachingEvent::Members(MemberList& m) {
    m("Url", Url, "The address of the file");
    m("Domain", Domain, "The cache that keeps the file");
}

void UrlCachingCompletedEvent::Members(MemberList& m) {
    m("CachedFileSize", CachedFileSize, "The size of the file in bytes");
    UrlCachingEvent::Members(m);
}

void UrlCachingErrorEvent::Members(MemberList& m) {
    m("errorName", errorName, "What failed");
    m("errorMessage", errorMessage, "Why");
    m("exception", exception, "The error from the disk");
    UrlCachingEvent::Members(m);
}

EventInfo UrlCachingStartedEvent::Info() const {
    return {.name = "urlCachingStarted", .description = "A file is about to be fetched."};
}
EventInfo UrlCachingCompletedEvent::Info() const {
    return {.name = "urlCachingCompleted", .description = "A file was fetched."};
}
EventInfo UrlCachingWriteAllBytesStartedEvent::Info() const {
    return {.name = "urlCachingWriteAllBytesStarted",
            .description = "A fetched file is about to be written."};
}
EventInfo UrlCachingWriteAllBytesCompletedEvent::Info() const {
    return {.name = "urlCachingWriteAllBytesCompleted",
            .description = "A fetched file was written."};
}
EventInfo UrlCachingErrorEvent::Info() const {
    return {.name = "urlCachingError", .description = "A file couldn't be fetched or written."};
}

void AddUrlCachingEvents(EventClasses& events) {
    events.Add<UrlCachingStartedEvent>();
    events.Add<UrlCachingCompletedEvent>();
    events.Add<UrlCachingWriteAllBytesStartedEvent>();
    events.Add<UrlCachingWriteAllBytesCompletedEvent>();
    events.Add<UrlCachingErrorEvent>();
}
