// Levels get easier with the attempts at them, so a replay needs what was in force then.
#pragma once
#include <memory>

struct IDynamicDifficultyAdjustmentFacade;
struct LevelRecording;

// For the board of this replay alone. None when nothing was recorded of it.
std::shared_ptr<IDynamicDifficultyAdjustmentFacade> MakeRecordedDifficulty(
    const LevelRecording& recording);
