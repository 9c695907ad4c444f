// How often each event was logged on each day. Collectors compare it with the records that came.
#pragma once
#include "ApplicationData.h"
#include "foundation/records/members.h"

#include <map>
#include <optional>
#include <vector>

// What is counted together. As a text it is one key of the stored counts.
struct EventStorageKeys {
    std::string EventSchemaHash, EventName;
    int VersionCode = 0;
    std::string VersionName;
    std::string Date;  // by UTC: "2026-01-05"

    std::string ToKey() const;
    static std::optional<EventStorageKeys> FromKey(std::string_view key);
};

struct EventCount {
    std::string EventSchemaHash, EventName;
    int Count = 0;

    void Members(MemberList& m) {
        m("eventSchemaHash", EventSchemaHash);
        m("eventName", EventName);
        m("eventCount", Count);
    }
};

// What is sent at once: the counts of one day and one version.
struct EventCountPackage {
    std::string UserId, PackageId, EventDate, VersionName;
    int VersionCode = 0;
    std::string Platform;
    std::vector<EventCount> EventCounts = {};

    void Members(MemberList& m) {
        m("userId", UserId);
        m("packageId", PackageId);
        m("eventDate", EventDate);
        m("versionName", VersionName);
        m("versionCode", VersionCode);
        m("platform", Platform);
        m("eventCounts", EventCounts);
    }
};

struct StoredEvents {
    std::map<std::string, int> Events;
    void Members(MemberList& m) { m("Events", Events); }
};

struct StoredPackages {
    std::vector<EventCountPackage> Packages;  // the next to be sent first
    void Members(MemberList& m) { m("Packages", Packages); }
};

std::vector<EventCountPackage> CreatePackages(const StoredEvents& counts,
                                              const ApplicationData& data);

std::string DayOf(double unixTimestamp);
// Nobody compares what is older than 30 days.
bool IsExpired(std::string_view day);
