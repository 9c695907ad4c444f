// The view of a board's puzzles, and the player's finger on them. The rules decide everything else.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualPiece.h"
#include "board/view/pieces/VisualInvalidInputs.h"

class GameBoardPhysicsPuzzle;
class PhysicsPuzzleSystem;
class PullThePinPhysicsPuzzle;
class RotatingPhysicsPuzzle;

// Passes the pointer on to the puzzles. If a press begins on a piece that can fall, the player
// wants to swap that piece, even if the finger then moves over a puzzle.
class VisualPuzzleTouch : public VisualSystem {
public:
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

private:
    bool BeginsOnPuzzle() const;
    Vector2 GetTouchTarget() const;

    VisualBoard* visualBoard_ = nullptr;
    PhysicsPuzzleSystem* puzzles_ = nullptr;
    bool wasPressed_ = false, isTouching_ = false;
    bool isTapped_ = false,   // since the last frame
        isProcessed_ = true;  // a tick has processed the latest press
    Connection tapped_, tickEnds_;
};

class VisualPhysicsPuzzle : public VisualComponent, public ICustomInvalidTapVisuals {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override;
    void VisualizeInvalidTap() override {}

private:
    GameBoardPhysicsPuzzle* FindPuzzle();
    void ShowRotation(const RotatingPhysicsPuzzle& drum);
    void ShowPins(const PullThePinPhysicsPuzzle& maze);

    Ref<Node> visualRotatable_;  // for a drum: turns with it
    // In the order of the puzzle's pins and in the same places, because the player touches those
    // and not these.
    std::vector<Ref<Node>> visualPins_;
    std::vector<Vector3> pinPlaces_;  // the pins' positions in the template
    SoundEffect turnSound_, pinSound_, solvedSound_;
    PhysicsPuzzleSystem* puzzles_ = nullptr;
    float angleOfLastSound_ = 0;  // in degrees
    int pulledPinCount_ = 0;
    bool wasComplete_ = false;
};
