#include "FeatureData.h"

#include "IFeatureTypeHandler.h"
#include "foundation/records/json_serializer.h"

void FeatureData::Members(MemberList& m) {
    m("id", Id);
    m("type", Type);
    m("startAt", StartUnixTime);
    m("endAt", EndUnixTime);
    m("maxDuration", MaxDuration);
    m("minDuration", MinDuration);
}

bool FeatureData::HasEndDate() const {
    return EndUnixTime > 0 && EndUnixTime != std::numeric_limits<int>::max() &&
           EndUnixTime != std::numeric_limits<std::int64_t>::max();
}

bool IFeatureTypeHandler::HoldsAnything(const ActivatedFeatureInstanceData& run,
                                        const IUserSettings&) const {
    const auto textOf = [](const FeatureCustomData& data) {
        return JsonSerializer::Encode(JsonSerializer::ObjectToHashtable(data));
    };
    return textOf(*run.customData.Live()) != textOf(*NewInstanceData(run.GetFeatureData()));
}

void FeatureTypeData::Members(MemberList& m) {
    m("fhpsb", customData.written);
    m("cdt", customData.className);
    m("afid", ActivatedFeatureInstanceDatas);
}

void FeatureTypeData::Open(const IFeatureTypeHandler& handler) {
    if (!customData.Live()) customData.Open(handler.TypeDataClass());
    for (const ActivatedFeature& instance : ActivatedFeatureInstanceDatas)
        if (!instance->customData.Live()) instance->customData.Open(handler.InstanceDataClass());
}

// ---------------------------------------------------------------- stored records
void StoredFeatureData::Open(const FeatureDataClass& dataClass) {
    if (live_) return;
    live_ = dataClass.make();
    className = dataClass.name;
    JsonSerializer::ApplyHashtableToObject(*live_, written);
}

void StoredFeatureData::Write() {
    if (live_) written = JsonSerializer::ObjectToHashtable(*live_);
}
