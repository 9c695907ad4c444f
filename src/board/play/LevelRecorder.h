// Records what is done to a board. When the game is decided, or StopRecording is called, the
// recording becomes the program's last recording. Later actions are still added to it, and granting
// moves continues the game.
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
    void StopRecording();  // makes it the last recording, unless nothing was played
    bool IsRecording() const { return isRecording_; }

    void AddRecordingStep(std::unique_ptr<LevelRecordingActionData> actionData);
    const LevelRecording& Recording() const { return recording_; }
    std::string RecordingText() const;

private:
    static Routine StopWhenDecided(LevelRecorder* self);
    void ContinueRecording();
    bool IsDecided() const;
    bool HasMoves() const;

    LevelRecordings& recordings_;
    LevelRecording recording_;
    LevelRecordingActionRegistry logics_;
    GameBoard* board_ = nullptr;  // null before StartRecording
    IGoalsTracker* goals_ = nullptr;
    bool isRecording_ = false;
    std::size_t stepsWhenStopped_ = 0;  // the number of steps when it was last stopped
    Connection movesGranted_;
    Fiber watch_;
};
