// What can be done to a board from outside: how each action is recorded, and how it's done again.
#pragma once
#include "LevelRecording.h"
#include "board/matching/IBoardInput.h"

class GameBoard;
class LevelRecorder;
struct IVisualsInputDataProvider;

// ---------------------------------------------------------------- as they are stored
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

// A piece waits for the power piece that will take its place, or goes on when none arrives.
struct HoldPieceActionData final : LevelRecordingActionData {
    Coord coord;
    bool isHeld = true;

    void Members(MemberList& m) override {
        m("crd", coord);
        m("h", isHeld);
    }
};

// The first power piece on the board is set off.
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

// What somebody who isn't part of the board lets the player do, and the board look for, from now
// on.
struct InputGateActionData final : LevelRecordingActionData {
    bool isOpen = true;
    std::optional<std::vector<Coord>> allowedCells;  // none: as the level has it
    std::optional<bool> hasHints;   // none: it has. Without them nothing is shuffled
    std::optional<bool> scrolls;    // none: it does, if it can
    std::optional<bool> holdsTaps;  // none: they run

    void Members(MemberList& m) override {
        m("o", isOpen);
        m("m", allowedCells, Mark::LeaveOut);
        m("h", hasHints, Mark::LeaveOut);
        m("s", scrolls, Mark::LeaveOut);
        m("t", holdsTaps, Mark::LeaveOut);
    }
    bool operator==(const InputGateActionData& other) const {
        return isOpen == other.isOpen && allowedCells == other.allowedCells &&
               hasHints == other.hasHints && scrolls == other.scrolls &&
               holdsTaps == other.holdsTaps;
    }
};

// Where a finger lies on the puzzles of the board from now on.
struct TouchPuzzleActionData final : LevelRecordingActionData {
    bool isDown = false;
    float x = 0, y = 0;  // in cells

    void Members(MemberList& m) override {
        m("d", isDown);
        m("x", x);
        m("y", y);
    }
};

// ---------------------------------------------------------------- what becomes of them
struct ILevelRecordingActionLogic {
    virtual ~ILevelRecordingActionLogic() = default;
    virtual const std::type_info& ActionType() const = 0;
    virtual void StartRecording(GameBoard& gameBoard, LevelRecorder& levelRecorder) = 0;
    virtual void StopRecording() = 0;

    // A view is told, so that it can show what happens anyway.
    virtual void PlayAction(const LevelRecordingActionData& actionData, GameBoard& board,
                            IVisualsInputDataProvider* visuals) = 0;
};

// One of each kind of action. Every recorder and player has its own.
class LevelRecordingActionRegistry {
public:
    LevelRecordingActionRegistry();
    ~LevelRecordingActionRegistry();

    void StartRecording(GameBoard& gameBoard, LevelRecorder& levelRecorder);
    void StopRecording();
    void PlayAction(const LevelRecordingActionData& actionData, GameBoard& board,
                    IVisualsInputDataProvider* visuals);  // nothing for one without a logic

private:
    std::vector<std::unique_ptr<ILevelRecordingActionLogic>> logics_;
};

void RegisterLevelRecordings();  // the classes that recordings may name
