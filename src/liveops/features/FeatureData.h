// One run of a live feature, as the calendar has it. Whoever holds one has a copy.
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
    int MaxDuration = 0;  // seconds that a player has from the own start on; below 1: no limit
    int MinDuration = 0;  // seconds that must be left when a player starts

    // What the feature's type makes of this run; see IFeatureManager::GetFeatureInstanceMetaData.
    // Null if this device hasn't got it. It isn't stored with the record.
    std::shared_ptr<const Json> MetaData;
    int MetaVersion = 0;

    void Members(MemberList& m);
    std::int64_t CorrectedEndUnixTime() const {  // without an end: never
        return HasEndDate() ? EndUnixTime : std::numeric_limits<std::int64_t>::max();
    }
    bool HasEndDate() const;  // there are several forms of "none"
    void SetEndUnixTime(std::int64_t timeStamp) { EndUnixTime = timeStamp; }
};
