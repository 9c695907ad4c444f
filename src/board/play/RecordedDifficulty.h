// Levels get easier with the attempts at them, so a replay needs what was in force then.
#pragma once

struct IDynamicDifficultyAdjustmentFacade;
struct LevelRecording;

// Before the board is built, to a facade that no other level uses: it keeps this data.
void UseRecordedDifficulty(const LevelRecording& recording,
                           IDynamicDifficultyAdjustmentFacade& difficulty);
