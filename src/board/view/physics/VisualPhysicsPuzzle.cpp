#include "VisualPhysicsPuzzle.h"

#include "board/game/GameBoard.h"
#include "board/gravity/Gravity.h"
#include "board/model/Directions.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/puzzles/PullThePinPhysicsPuzzle.h"
#include "board/puzzles/RotatingPhysicsPuzzle.h"
#include "foundation/values/quaternion.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- the finger
void VisualPuzzleTouch::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    puzzles_ = gameBoard.GetSystem<PhysicsPuzzleSystem>();
    SetEnabled(puzzles_ && puzzles_->HasAny());
    tapped_ = visualBoard.Tapped.Connect([this](Coord) { isTapped_ = true; });
    tickEnds_ = gameBoard.TickEnds.Connect([this] { isProcessed_ = true; });
}

bool VisualPuzzleTouch::BeginsOnPuzzle() const {
    const Piece* const piece = visualBoard_->GetGameBoard().Pieces().GetMainPieceAt(
        visualBoard_->InputToCoord(), CellsFilter::OnlyEnabledCells);
    return !piece || !piece->Has<Gravity>();
}

// A finger is thicker than a pin, so a press next to a pin counts as a press on it.
Vector2 VisualPuzzleTouch::GetTouchTarget() const {
    const Vector2 pressed = visualBoard_->InputToBoardPos();
    const auto* const puzzle =
        dynamic_cast<const PullThePinPhysicsPuzzle*>(puzzles_->TryFindPuzzle(NearestCell(pressed)));
    if (!puzzle) return pressed;
    Vector2 meant = pressed;
    float nearest = 0.35f;  // half a fingertip, in cells
    for (const PullThePinPin& pin : puzzle->Pins()) {
        const Vector2 place = pin.NearestPoint(pressed);
        const float distance = Length(place - pressed);
        if (pin.IsPulled() || distance > nearest) continue;
        nearest = distance;
        meant = place;
    }
    return meant;
}

// A tap may be over within a frame, or before the next tick. So it's kept until a tick has
// processed it.
void VisualPuzzleTouch::OnUpdate() {
    const bool isTapped = std::exchange(isTapped_, false) && !wasPressed_;
    const bool isPressed = isTapped || visualBoard_->IsPressed();
    if (!isPressed && !isProcessed_) return;
    isProcessed_ = !isPressed;
    if (isPressed && !std::exchange(wasPressed_, isPressed)) isTouching_ = BeginsOnPuzzle();
    wasPressed_ = isPressed;
    if (!isTouching_) return;
    isTouching_ = isPressed;
    puzzles_->finger.Set(isPressed ? std::optional(GetTouchTarget()) : std::nullopt);
}

// ---------------------------------------------------------------- moving parts
void VisualPhysicsPuzzle::Members(MemberList& m) {
    m("visualRotatable", visualRotatable_);
    m("visualPins", visualPins_);
    m("turnSound", turnSound_);
    m("pinSound", pinSound_);
    m("solvedSound", solvedSound_);
}

void VisualPhysicsPuzzle::OnInitialized() {
    puzzles_ = GetPiece().GameBoard().GetSystem<PhysicsPuzzleSystem>();
    for (const Ref<Node>& pin : visualPins_) pinPlaces_.push_back(pin->position);
}

GameBoardPhysicsPuzzle* VisualPhysicsPuzzle::FindPuzzle() {
    return HasPiece() && puzzles_ ? puzzles_->TryFindPuzzle(GetPiece()) : nullptr;
}

void VisualPhysicsPuzzle::OnUpdate() {
    GameBoardPhysicsPuzzle* const puzzle = FindPuzzle();
    if (!puzzle) return;
    if (const auto* const drum = dynamic_cast<const RotatingPhysicsPuzzle*>(puzzle))
        ShowRotation(*drum);
    if (const auto* const maze = dynamic_cast<const PullThePinPhysicsPuzzle*>(puzzle))
        ShowPins(*maze);
    const bool isComplete = GetPiece().GetState<PhysicsPuzzleState>()->puzzleComplete;
    if (isComplete && !std::exchange(wasComplete_, true))
        GetVisualBoard().SoundPlayer().Play(solvedSound_);
}

// The drum follows the finger directly, without waiting for a tick.
void VisualPhysicsPuzzle::ShowRotation(const RotatingPhysicsPuzzle& drum) {
    constexpr float degreesBetweenSounds = 30;
    const auto& finger = puzzles_->finger.Get();
    const float angle = finger ? drum.AngleFor(*finger) : drum.Angle();
    if (visualRotatable_) visualRotatable_->rotation = Quaternion::FromAngles({0, 0, angle});
    if (std::abs(angle - angleOfLastSound_) < degreesBetweenSounds) return;
    angleOfLastSound_ = angle;
    GetVisualBoard().SoundPlayer().Play(turnSound_);
}

void VisualPhysicsPuzzle::ShowPins(const PullThePinPhysicsPuzzle& maze) {
    const auto& pins = maze.Pins();
    for (std::size_t i = 0; i < std::min(pins.size(), visualPins_.size()); ++i)
        if (visualPins_[i])
            visualPins_[i]->position =
                pinPlaces_[i] + Vector3(pins[i].Position() - pins[i].StartPos());
    const int pulled = int(std::ranges::count_if(pins, &PullThePinPin::IsPulled));
    if (std::exchange(pulledPinCount_, pulled) < pulled)
        GetVisualBoard().SoundPlayer().Play(pinSound_);
}
