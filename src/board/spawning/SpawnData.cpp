#include "SpawnData.h"

#include "foundation/records/json_serializer.h"

#include <optional>

namespace {
struct StoredKey {
    float time = 0, value = 0, slopeIn = 0, slopeOut = 0;

    void Members(MemberList& m) {
        m("t", time);
        m("v", value);
        m("it", slopeIn);
        m("ot", slopeOut);
    }
};

struct StoredCurve {
    std::vector<StoredKey> keys;
    void Members(MemberList& m) { m("keyframes", keys); }

    static StoredCurve From(const Curve& curve) {
        StoredCurve stored;
        for (const CurveKey& key : curve.Keys())
            stored.keys.push_back({key.time, key.value, key.slopeIn, key.slopeOut});
        return stored;
    }

    Curve ToCurve() const {
        std::vector<CurveKey> all;
        for (const StoredKey& key : keys)
            all.push_back({key.time, key.value, key.slopeIn, key.slopeOut});
        return Curve(std::move(all));
    }
};

struct StoredSpawnData {
    std::string id;
    int startAfterAttempt = 0;
    std::optional<int> capAtAttempt;  // only by attempts
    StoredCurve weights, formations;

    void Members(MemberList& m) {
        m("id", id);
        m("sa", startAfterAttempt);
        m("ca", capAtAttempt, Mark::LeaveOut);
        m("wc", weights);
        m("af", formations);
    }
};

template <class Data> std::string Write(const Data& data, std::optional<int> capAtAttempt) {
    return JsonSerializer::Encode(
        StoredSpawnData{data.id, data.startAfterAttempt, capAtAttempt,
                        StoredCurve::From(data.weightMultiplierCurve),
                        StoredCurve::From(data.allowSpawningPieceIntoFormationCurve)});
}

template <class Data>
std::expected<std::unique_ptr<Data>, std::string> ReadSpawnData(std::string_view json) {
    const auto stored = JsonSerializer::Decode<StoredSpawnData>(json, JsonSerializer::Strict);
    if (!stored) return std::unexpected(stored.error());
    auto data = std::make_unique<Data>();
    data->id = stored->id;
    data->startAfterAttempt = stored->startAfterAttempt;
    data->weightMultiplierCurve = stored->weights.ToCurve();
    data->allowSpawningPieceIntoFormationCurve = stored->formations.ToCurve();
    if constexpr (requires { data->capAtAttempt; })
        data->capAtAttempt = stored->capAtAttempt.value_or(0);
    return data;
}
}  // namespace

std::string AttemptsSpawnData::ConvertToJson() const { return Write(*this, capAtAttempt); }
std::string GoalDistanceSpawnData::ConvertToJson() const { return Write(*this, {}); }

std::expected<std::unique_ptr<AttemptsSpawnData>, std::string> AttemptsSpawnData::Read(
    std::string_view json) {
    return ReadSpawnData<AttemptsSpawnData>(json);
}

std::expected<std::unique_ptr<GoalDistanceSpawnData>, std::string> GoalDistanceSpawnData::Read(
    std::string_view json) {
    return ReadSpawnData<GoalDistanceSpawnData>(json);
}
