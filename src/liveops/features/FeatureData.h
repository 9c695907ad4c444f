// One run of a live feature, as it is in the calendar. Changing a copy doesn't change the calendar.
#pragma once
#include <cstdint>
#include <limits>
#include <memory>
#include <string>

class Json;
class MemberList;

struct FeatureData {
    std::string Id, Type;
    std::int64_t StartUnixTime = 0, EndUnixTime = 0;  // seconds since 1970
    int MaxDuration = 0;  // seconds that each player has, from their own start; below 1: no limit
    int MinDuration = 0;  // seconds that must be left when a player starts

    // The settings for this run, whose format depends on the type; see
    // IFeatureManager::GetFeatureInstanceMetaData. Null if this device doesn't have them. They
    // aren't stored with this record.
    std::shared_ptr<const Json> MetaData;
    int MetaVersion = 0;

    void Members(MemberList& m);
    std::int64_t CorrectedEndUnixTime() const {  // the largest number if it never ends
        return HasEndDate() ? EndUnixTime : std::numeric_limits<std::int64_t>::max();
    }
    bool HasEndDate() const;  // several values mean "no end"
    void SetEndUnixTime(std::int64_t timeStamp) { EndUnixTime = timeStamp; }
};
