// Records what is done to one board. When the game on it is decided, or somebody asks, it becomes
// the last recording. What is done later still belongs to it, and moves that are granted make the
// game go on.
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
    void StopRecording();  // nothing becomes of a recording without a move
    bool IsRecording() const { return isRecording_; }

    void AddRecordingStep(std::unique_ptr<LevelRecordingActionData> actionData);
    const LevelRecording& Recording() const { return recording_; }
    std::string RecordingText() const;

private:
    static Routine StopWhenDecided(LevelRecorder* self);
    void GoOn();
    bool IsDecided() const;
    bool IsPlayed() const;

    LevelRecordings& recordings_;
    LevelRecording recording_;
    LevelRecordingActionRegistry logics_;
    GameBoard* board_ = nullptr;  // from the start on
    IGoalsTracker* goals_ = nullptr;
    bool isRecording_ = false;
    std::size_t stepsInLast_ = 0;  // as many as the last recording has of this one
    Connection movesGranted_;
    Fiber watch_;
};
