// Everything that can be done to a board from outside: how each action is recorded and replayed.
#pragma once
#include "LevelRecording.h"
#include "board/matching/IBoardInput.h"

class GameBoard;
class LevelRecorder;
struct IVisualsInputDataProvider;

// ---------------------------------------------------------------- stored data
// A recording with a number above a million is refused, unless MayBeLarge in LevelRecordingText.cpp
// allows it for a member of that name.

struct MakeMoveActionData final : LevelRecordingActionData {
    SwapInputInfo swapInput;
    void Members(MemberList& m) override { m("sw", swapInput); }
};

struct PlacePowerPieceActionData final : LevelRecordingActionData {
    std::string pieceId;
    Coord coord;

    void Members(MemberList& m) override {
        m("pc", pieceId);
        m("crd", coord);
    }
};

// Makes a piece wait for the power piece that will replace it, or releases it if none arrives.
struct HoldPieceActionData final : LevelRecordingActionData {
    Coord coord;
    bool isHeld = true;

    void Members(MemberList& m) override {
        m("crd", coord);
        m("h", isHeld);
    }
};

// Sets off the first power piece that can be hit.
struct DetonateActionData final : LevelRecordingActionData {
    void Members(MemberList&) override {}
};

struct UseBoosterActionData final : LevelRecordingActionData {
    std::string boosterType;
    Coord target;

    void Members(MemberList& m) override {
        m("bt", boosterType);
        m("p", target);
    }
};

struct DDAActionData final : LevelRecordingActionData {
    int levelAttempts = 0;
    std::string attemptsDataJson, goalDistanceDataJson;

    void Members(MemberList& m) override {
        m("la", levelAttempts);
        m("ad", attemptsDataJson);
        m("gd", goalDistanceDataJson);
    }
};

struct AddMovesActionData final : LevelRecordingActionData {
    int moves = 0;
    void Members(MemberList& m) override { m("n", moves); }
};

// Switches that are set from outside the board. They stay as they are until the next action of this
// kind.
struct InputGateActionData final : LevelRecordingActionData {
    bool isOpen = true;
    std::optional<std::vector<Coord>> allowedCells;  // none: the board decides
    std::optional<bool> hasHints;  // none: true; without hints, the board isn't shuffled either
    std::optional<bool> scrolls;   // none: true, if the board can scroll
    std::optional<bool> waterSpawningPaused;  // none: false, so water comes out of the taps

    void Members(MemberList& m) override {
        m("o", isOpen);
        m("m", allowedCells, Mark::LeaveOut);
        m("h", hasHints, Mark::LeaveOut);
        m("s", scrolls, Mark::LeaveOut);
        m("t", waterSpawningPaused, Mark::LeaveOut);
    }
    // Must compare all members, because a gate is only recorded if it differs from the last one.
    bool operator==(const InputGateActionData& other) const {
        return isOpen == other.isOpen && allowedCells == other.allowedCells &&
               hasHints == other.hasHints && scrolls == other.scrolls &&
               waterSpawningPaused == other.waterSpawningPaused;
    }
};

// Puts a finger on the board's puzzles, moves it or lifts it.
struct TouchPuzzleActionData final : LevelRecordingActionData {
    bool isDown = false;
    float x = 0, y = 0;  // in cells

    void Members(MemberList& m) override {
        m("d", isDown);
        m("x", x);
        m("y", y);
    }
};

// ---------------------------------------------------------------- recording and replaying
struct ILevelRecordingActionLogic {
    virtual ~ILevelRecordingActionLogic() = default;
    virtual const std::type_info& ActionType() const = 0;
    virtual void StartRecording(GameBoard& gameBoard, LevelRecorder& levelRecorder) = 0;
    virtual void StopRecording() = 0;

    // visuals may be null. No action uses it so far.
    virtual void PlayAction(const LevelRecordingActionData& actionData, GameBoard& board,
                            IVisualsInputDataProvider* visuals) = 0;
};

// Has a logic for each kind of action. Each LevelRecorder and each LevelRecordingPlayer has its own
// registry.
class LevelRecordingActionRegistry {
public:
    LevelRecordingActionRegistry();
    ~LevelRecordingActionRegistry();

    void StartRecording(GameBoard& gameBoard, LevelRecorder& levelRecorder);
    void StopRecording();
    void PlayAction(const LevelRecordingActionData& actionData, GameBoard& board,
                    IVisualsInputDataProvider* visuals);  // ignores actions without a logic

private:
    std::vector<std::unique_ptr<ILevelRecordingActionLogic>> logics_;
};

void RegisterLevelRecordings();  // the classes that may occur in recordings
