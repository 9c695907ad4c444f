/*
 * Restores the difficulty adjustment that a recording was made with. It takes the first step that
 * holds such data, makes a difficulty for its number of attempts, and replaces the difficulty's
 * data source with one that returns the recorded data.
 */
#include "RecordedDifficulty.h"

#include "LevelRecordingActions.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "board/spawning/SpawnData.h"

namespace {
// Data that is missing or can't be read is replaced by data that adjusts nothing.
template <class Data, class Interface>
std::shared_ptr<const Interface> ReadOrMock(const std::string& json) {
    // The replacement implements both interfaces, so one class serves for attempts and goal
    // distances alike.
    if (!json.empty())
        if (auto data = Data::Read(json)) return std::move(*data);
    return std::make_shared<MockedSpawnData>();
}

// Parses both texts once, when it's made. The getters then share the same objects with whoever
// asks.
struct LevelRecorderDDADataRetriver final : IDynamicDifficultyAdjustmentDataRetriverOverride {
    explicit LevelRecorderDDADataRetriver(const DDAActionData& data)
        : attempts(ReadOrMock<AttemptsSpawnData, IAttemptsSpawnData>(data.attemptsDataJson)),
          goalDistance(ReadOrMock<GoalDistanceSpawnData, IGoalDistanceSpawnData>(
              data.goalDistanceDataJson)) {}

    std::shared_ptr<const IAttemptsSpawnData> GetAttemptsSpawnData() const override {
        return attempts;
    }

    std::shared_ptr<const IGoalDistanceSpawnData> GetGoalDistanceSpawnData() const override {
        return goalDistance;
    }

    const std::shared_ptr<const IAttemptsSpawnData> attempts;
    const std::shared_ptr<const IGoalDistanceSpawnData> goalDistance;
};
}  // namespace

std::shared_ptr<IDynamicDifficultyAdjustmentFacade> MakeRecordedDifficulty(
    const LevelRecording& recording) {
    // Later steps with such data are ignored.
    for (const LevelRecordingStep& step : recording.steps) {
        const auto* const data = dynamic_cast<const DDAActionData*>(step.actionData.get());
        if (!data) continue;
        auto difficulty = MakeDifficulty(data->levelAttempts);
        difficulty->GetDataRetriever().Override(
            std::make_shared<LevelRecorderDDADataRetriver>(*data));
        return difficulty;
    }
    // Null tells the caller that the recording holds no difficulty data, which differs from data
    // that can't be read.
    return nullptr;
}
