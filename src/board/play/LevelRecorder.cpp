/*
 * Turns what happens to a board into a list of steps, each stamped with the board's frame count,
 * and hands the text of a finished game to the program's store. StartRecording connects the action
 * logics, which call AddRecordingStep from the board's events, and starts a fiber that waits until
 * the game is decided and then calls StopRecording. Stopping ends only that fiber; the logics stay
 * connected. The store knows one current recorder, the latest constructed.
 */
#include "LevelRecorder.h"

#include "LevelRecordingText.h"
#include "LevelRecordings.h"
#include "board/game/GameBoard.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelBasicData.h"
#include "board/systems/IBoardStability.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"

#include <algorithm>

static constexpr LogCategory recordingsLog{"Recordings"};

LevelRecorder::LevelRecorder(LevelRecordings& recordings,
                             std::shared_ptr<const LevelData> levelData, std::string levelName,
                             int movesAdjustment)
    : recordings_(recordings) {
    // The cast is only needed because the member isn't const. The level is shared with its other
    // owners.
    recording_.levelData = std::const_pointer_cast<LevelData>(std::move(levelData));
    recording_.levelName = std::move(levelName);
    recording_.movesAdjustment = movesAdjustment;
    recording_.fixedTimeStep = frameClock.fixedStep;
    recording_.bundleVersion = recordings.ProgramVersion();
    recordings_.current_ = this;
}

LevelRecorder::~LevelRecorder() {
    StopRecording();
    // A newer recorder may have taken this place already, and it must stay current.
    if (recordings_.current_ == this) recordings_.current_ = nullptr;
}

void LevelRecorder::StartRecording(GameBoard& gameBoard) {
    // A logic returns early if the board lacks its system, so without this it could stay connected
    // to the previous board.
    logics_.StopRecording();
    board_ = &gameBoard;
    goals_ = gameBoard.GetSystem<IGoalsTracker>();
    recording_.seed = gameBoard.Seed();
    recording_.attemptSeed = gameBoard.AttemptSeed();
    // board_ must be set by now, because a logic may add a step right here, and AddRecordingStep
    // reads the frame count from it.
    logics_.StartRecording(gameBoard, *this);
    movesGranted_ =
        gameBoard.MovesTracker().MovesGranted.Connect([this](int) { ContinueRecording(); });
    ContinueRecording();
}

void LevelRecorder::ContinueRecording() {
    // The exchange starts the watch only if none is running, so granting moves in the middle of a
    // game changes nothing.
    if (!std::exchange(isRecording_, true)) watch_.Start(StopWhenDecided(this));
}

// Steps such as the difficulty data or an input gate can be recorded without the player doing
// anything, so they don't count.
bool LevelRecorder::HasMoves() const {
    return std::ranges::any_of(recording_.steps, [](const LevelRecordingStep& step) {
        const LevelRecordingActionData& action = *step.actionData;
        return typeid(action) == typeid(MakeMoveActionData) ||
               typeid(action) == typeid(UseBoosterActionData);
    });
}

void LevelRecorder::StopRecording() {
    isRecording_ = false;
    watch_.Terminate();
    const std::size_t steps = recording_.steps.size();
    // The text is only rebuilt if steps were added since the last stop. Stopped at 12 steps, a
    // second stop at 12 does nothing, but one at 15 stores the longer game.
    if (std::exchange(stepsWhenStopped_, steps) != steps && HasMoves())
        recordings_.lastRecording_ = RecordingText();
}

void LevelRecorder::AddRecordingStep(std::unique_ptr<LevelRecordingActionData> actionData) {
    recording_.steps.push_back({board_->FrameCount(), std::move(actionData)});
    recordings_.RecordingStepAdded.Raise();
}

std::string LevelRecorder::RecordingText() const {
    return LevelRecordingParser::ToText(recording_);
}

Routine LevelRecorder::StopWhenDecided(LevelRecorder* self) {
    while (!self->IsDecided()) co_yield NextStep;
    self->StopRecording();
}

// Goals don't end a bonus level.
bool LevelRecorder::IsDecided() const {
    // While the board is still moving, the results of the last move may not be counted yet, so
    // neither moves nor goals are looked at.
    if (!board_->Stability()->IsBoardStable()) return false;
    if (board_->MovesTracker().CurrentMoves() < 1) return true;
    const LevelType type = board_->LevelType();
    return type != LevelType::Bonus && type != LevelType::TimedBonus && goals_->CompletedAllGoals();
}

// ---------------------------------------------------------------- the program's recordings
std::string LevelRecordings::GetCurrentLevel() const {
    return current_ ? current_->Recording().levelName : "";
}

std::string LevelRecordings::GetCurrentRecording() const {
    return current_ ? current_->RecordingText() : lastRecording_;
}

// The reference is to the stored text itself, which changes when a recorder next stores a game.
const std::string& LevelRecordings::GetLastRecording(bool forceStopRecording) {
    if (forceStopRecording && current_) current_->StopRecording();
    return lastRecording_;
}

FileResult<> LevelRecordings::SaveFileAtDirectory(std::string_view data, const std::string& root,
                                                  std::string_view fileName) {
    const auto file = FileDirectory(root).GetFile(std::string(fileName) + ".txt");
    const FileResult<> saved = file ? file->WriteAllBytes(data) : std::unexpected(file.error());
    if (!saved) Log::Warning(recordingsLog, "Can't save a recording: {0}", saved.error());
    return saved;
}
