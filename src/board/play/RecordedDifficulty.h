// Restores the difficulty of a recorded game for its replay. Without this, the replay could differ,
// because levels get easier with each attempt.
#pragma once
#include <memory>

struct IDynamicDifficultyAdjustmentFacade;
struct LevelRecording;

// Use the result only for the board of this replay. Null if the recording has no such data.
std::shared_ptr<IDynamicDifficultyAdjustmentFacade> MakeRecordedDifficulty(
    const LevelRecording& recording);
