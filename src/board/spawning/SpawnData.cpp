/*
 * Converts the two kinds of spawn data to JSON and back. Both go through StoredSpawnData, so they
 * share one format and differ only in the attempt cap. Reading fills a new object, or returns the
 * decoder's error text.
 */
#include "SpawnData.h"

#include "AnimationCurveJson.h"
#include "foundation/records/json_serializer.h"

#include <optional>

namespace {
struct StoredSpawnData {
    std::string id;
    int startAfterAttempt = 0;
    std::optional<int> capAtAttempt;  // only in AttemptsSpawnData
    JsonSerializableAnimationCurve weights, formations;

    // These short keys are the stored format. Changing one means that data written earlier no
    // longer matches.
    void Members(MemberList& m) {
        m("id", id);
        m("sa", startAfterAttempt);
        m("ca", capAtAttempt, Mark::LeaveOut);
        m("wc", weights);
        m("af", formations);
    }
};

template <class Data> std::string Write(const Data& data, std::optional<int> capAtAttempt) {
    return JsonSerializer::Encode(StoredSpawnData{data.id, data.startAfterAttempt, capAtAttempt,
                                                  data.weightMultiplierCurve,
                                                  data.allowSpawningPieceIntoFormationCurve});
}

template <class Data>
std::expected<std::unique_ptr<Data>, std::string> ReadSpawnData(std::string_view json) {
    const auto stored = JsonSerializer::Decode<StoredSpawnData>(json, JsonSerializer::Strict);
    // Strict decoding can fail, and then no object is created. The caller gets the error instead
    // of half-filled data.
    if (!stored) return std::unexpected(stored.error());
    auto data = std::make_unique<Data>();
    data->id = stored->id;
    data->startAfterAttempt = stored->startAfterAttempt;
    data->weightMultiplierCurve = stored->weights;
    data->allowSpawningPieceIntoFormationCurve = stored->formations;
    // GoalDistanceSpawnData has no such field, so this branch isn't compiled for it. For attempts
    // data, a missing cap becomes 0.
    if constexpr (requires { data->capAtAttempt; })
        data->capAtAttempt = stored->capAtAttempt.value_or(0);
    return data;
}
}  // namespace

std::string AttemptsSpawnData::ConvertToJson() const { return Write(*this, capAtAttempt); }
// The empty optional stands for the cap that this kind doesn't have.
std::string GoalDistanceSpawnData::ConvertToJson() const { return Write(*this, {}); }

std::expected<std::unique_ptr<AttemptsSpawnData>, std::string> AttemptsSpawnData::Read(
    std::string_view json) {
    return ReadSpawnData<AttemptsSpawnData>(json);
}

std::expected<std::unique_ptr<GoalDistanceSpawnData>, std::string> GoalDistanceSpawnData::Read(
    std::string_view json) {
    return ReadSpawnData<GoalDistanceSpawnData>(json);
}
