// The puzzles of a board as they are seen, and the finger on them. All that decides lies in the
// rules.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualPiece.h"
#include "board/view/pieces/VisualInvalidInputs.h"

class GameBoardPhysicsPuzzle;
class PhysicsPuzzleSystem;
class PullThePinPhysicsPuzzle;
class RotatingPhysicsPuzzle;

// Leads the pointer to the puzzles. Whoever begins on a piece wants to swap that, wherever he gets
// to.
class VisualPuzzleTouch : public VisualSystem {
public:
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

private:
    bool BeginsOnPuzzle() const;
    Vector2 MeantPlace() const;

    VisualBoard* visualBoard_ = nullptr;
    PhysicsPuzzleSystem* puzzles_ = nullptr;
    bool wasPressed_ = false, isTouching_ = false;
    bool isTapped_ = false, isHeard_ = true;  // since the last frame; by the rules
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
    void ShowTurn(const RotatingPhysicsPuzzle& drum);
    void ShowPins(const PullThePinPhysicsPuzzle& maze);

    Ref<Node> visualRotatable_;          // of a drum: turns with it
    std::vector<Ref<Node>> visualPins_;  // in the order of the template
    std::vector<Vector3> pinPlaces_;     // where they rest
    SoundEffect turnSound_, pinSound_, solvedSound_;
    PhysicsPuzzleSystem* puzzles_ = nullptr;
    float heardAngle_ = 0;  // when it was heard last
    int pulled_ = 0;
    bool wasComplete_ = false;
};
