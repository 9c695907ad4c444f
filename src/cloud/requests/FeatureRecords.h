// The calendar of live features.
#pragma once
#include "SharedRecords.h"
#include "foundation/records/json.h"

#include <map>

struct FeaturesGetParameters {
    std::optional<std::map<std::string, int>> AcceptedVersions;  // of "meta", for each type
    Json TargetingParameters;
    std::optional<std::vector<std::string>> Running;  // ids

    void Members(MemberList& m) {
        m("acceptedVersions", AcceptedVersions);
        m("targetingParameters", TargetingParameters);
        m("running", Running);
    }
};

struct FeatureDTO {
    std::string Id, Type, Name;
    std::int64_t StartAt = 0, EndAt = 0;  // seconds since 1970
    int MaxDuration = 0, MinDuration = 0;
    Json Meta;  // its format depends on the type
    int MetaVersion = 0;

    void Members(MemberList& m) {
        m("id", Id);
        m("type", Type);
        m("name", Name);
        m("startAt", StartAt);
        m("endAt", EndAt);
        m("maxDuration", MaxDuration);
        m("minDuration", MinDuration);
        m("meta", Meta);
        m("metaVersion", MetaVersion);
    }
};

// If all lists are missing, the answer can't be used; it isn't an empty calendar.
struct FeaturesGetResult {
    std::optional<std::vector<FeatureDTO>> Upcoming, Available, Unavailable, Unsupported;
    std::optional<::MetaData> MetaData;

    void Members(MemberList& m) {
        m("upcoming", Upcoming);
        m("available", Available);
        m("unavailable", Unavailable);
        m("unsupported", Unsupported);
        m("metaData", MetaData);
    }
};

// An older calendar in the same format.
struct ScheduledFeaturesGetParameters : FeaturesGetParameters {};
struct ScheduledFeatureDTO : FeatureDTO {};

struct ScheduledFeaturesGetResult {
    std::vector<ScheduledFeatureDTO> Upcoming, Available, Unavailable, Unsupported;
    std::optional<::MetaData> MetaData;

    void Members(MemberList& m) {
        m("upcoming", Upcoming);
        m("available", Available);
        m("unavailable", Unavailable);
        m("unsupported", Unsupported);
        m("metaData", MetaData);
    }
};
