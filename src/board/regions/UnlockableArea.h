// A part of the board that stays closed until its own goal is reached. It then takes a moment to
// open.
#pragma once
#include "board/goals/IGoalsTracker.h"
#include "board/level/UnlockableAreasData.h"
#include "foundation/values/vector.h"

class MemberList;

class UnlockableArea {
public:
    // How long it takes to open, at least. In seconds, or half that while nothing is falling.
    static constexpr float minUnlockDuration = 0.75f;

    explicit UnlockableArea(const UnlockableAreaData& areaData) : areaData_(areaData) {}
    UnlockableArea(const UnlockableArea&) = delete;

    void Initialize(IGoalsTracker& goalsTracker);
    void Tick();

    const IGoalData& Goal() const { return *goal_; }  // not before the board starts
    IGoalData& Goal() { return *goal_; }
    bool GoalComplete() const { return goalComplete_; }
    float UnlockAnimation() const { return unlockAnimation_; }  // 0 while closed, 1 when it's open
    bool IsUnlocked() const { return goalComplete_ && unlockAnimation_ >= 1; }

    // ---------------------------------------------------------------- where it is, in cells
    int Left() const { return areaData_.left; }
    int Bottom() const { return areaData_.bottom; }
    int Right() const { return areaData_.right; }
    int Top() const { return areaData_.top; }
    bool Contains(Coord at) const { return areaData_.Contains(at); }
    Coord Size() const { return {Right() - Left() + 1, Top() - Bottom() + 1}; }
    Vector3 TopCenter() const { return {GetCentre().x, float(Top())}; }
    Vector2 GetCentre() const { return {float(Left() + Right()) / 2, float(Bottom() + Top()) / 2}; }
    Vector2 GetSize() const { return {float(Right() - Left()), float(Top() - Bottom())}; }

    void Members(MemberList& m);  // for the board's hash

private:
    void GoalDidCollectPiece(Piece& piece);
    void GoalOnGoalStateChanged();

    const UnlockableAreaData& areaData_;  // belongs to the level
    std::unique_ptr<IGoalData> goal_;
    bool goalComplete_ = false;
    float unlockDelay_ = 1;  // what is left of the pause before it starts to open
    float unlockAnimation_ = 0;
    Connection stateChanged_, pieceCollected_;
};
