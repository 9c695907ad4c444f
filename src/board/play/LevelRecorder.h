// Records what is done to one board, from its start until the game on it is decided. Moves that are
// granted later make it go on.
#pragma once
#include "LevelRecording.h"
#include "LevelRecordingActions.h"
#include "foundation/fibers/fiber.h"

class LevelRecordings;
struct IGoalsTracker;

class LevelRecorder {
public:
    LevelRecorder(LevelRecordings& recordings, std::shared_ptr<const LevelData> levelData,
                  std::string levelName, int movesAdjustment);
    LevelRecorder(const LevelRecorder&) = delete;
    ~LevelRecorder();

    void StartRecording(GameBoard& gameBoard);
    void StopRecording();  // a recording with any move in it becomes the last one
    bool IsRecording() const { return isRecording_; }

    void AddRecordingStep(std::unique_ptr<LevelRecordingActionData> actionData);
    const LevelRecording& Recording() const { return recording_; }
    std::string RecordingText() const;

private:
    static Routine StopWhenDecided(LevelRecorder* self);
    bool IsDecided() const;

    LevelRecordings& recordings_;
    LevelRecording recording_;
    LevelRecordingActionRegistry logics_;
    GameBoard* board_ = nullptr;  // from the first start on
    IGoalsTracker* goals_ = nullptr;
    bool isRecording_ = false;
    Connection movesGranted_;
    Fiber watch_;
};
