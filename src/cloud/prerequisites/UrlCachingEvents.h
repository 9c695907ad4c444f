// Analytics events for files that are cached by their address.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

struct UrlCachingEvent : AnalyticsEvent {
    UrlCachingEvent() = default;
    UrlCachingEvent(std::string url, std::string domain)
        : Url(std::move(url)), Domain(std::move(domain)) {}
    RequiredParam<std::string> Url, Domain;
    void Members(MemberList& m) override;
};

struct UrlCachingStartedEvent : UrlCachingEvent {
    using UrlCachingEvent::UrlCachingEvent;
    EventInfo Info() const override;
};

struct UrlCachingCompletedEvent : UrlCachingEvent {
    using UrlCachingEvent::UrlCachingEvent;
    RequiredParam<int> CachedFileSize;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct UrlCachingWriteAllBytesStartedEvent : UrlCachingEvent {
    using UrlCachingEvent::UrlCachingEvent;
    EventInfo Info() const override;
};

struct UrlCachingWriteAllBytesCompletedEvent : UrlCachingEvent {
    using UrlCachingEvent::UrlCachingEvent;
    EventInfo Info() const override;
};

struct UrlCachingErrorEvent : UrlCachingEvent {
    using UrlCachingEvent::UrlCachingEvent;
    RequiredParam<std::string> errorName, errorMessage;
    OptionalParam<std::string> exception;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddUrlCachingEvents(EventClasses& events);
