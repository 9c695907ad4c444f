// How often each event was logged on each day. Collectors compare this with the records they got.
#pragma once
#include "ApplicationData.h"
#include "foundation/records/members.h"

#include <map>
#include <optional>
#include <vector>

// Events with the same keys are counted together. ToKey returns the key for StoredEvents.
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

// The counts of one day and one version, which are sent together.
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
    std::vector<EventCountPackage> Packages;  // the next one to send comes first
    void Members(MemberList& m) { m("Packages", Packages); }
};

std::vector<EventCountPackage> CreatePackages(const StoredEvents& counts,
                                              const ApplicationData& data);

std::string DayOf(double unixTimestamp);
// True after 30 days, because older counts are no longer compared.
bool IsExpired(std::string_view day);
