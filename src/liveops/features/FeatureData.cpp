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

bool IFeatureTypeHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                      const IUserSettings&) const {
    const auto textOf = [](const FeatureCustomData& data) {
        return JsonSerializer::Encode(JsonSerializer::ObjectToHashtable(data));
    };
    return textOf(*run.customData.Data()) != textOf(*NewInstanceData(run.GetFeatureData()));
}

void FeatureTypeData::Members(MemberList& m) {
    m("fhpsb", customData.storedValues);
    m("cdt", customData.className);
    m("afid", ActivatedFeatureInstanceDatas);
}

void FeatureTypeData::Open(const IFeatureTypeHandler& handler) {
    if (!customData.Data()) customData.Open(handler.TypeDataClass());
    for (const ActivatedFeature& instance : ActivatedFeatureInstanceDatas)
        if (!instance->customData.Data()) instance->customData.Open(handler.InstanceDataClass());
}

// ---------------------------------------------------------------- stored records
void StoredFeatureData::Open(const FeatureDataClass& dataClass) {
    if (data_) return;
    data_ = dataClass.make();
    className = dataClass.name;
    JsonSerializer::ApplyHashtableToObject(*data_, storedValues);
}

void StoredFeatureData::Write() {
    if (data_) storedValues = JsonSerializer::ObjectToHashtable(*data_);
}
