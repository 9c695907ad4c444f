// Animations that bring the board in and take it away, and that dim the background.
#pragma once
#include "GameboardView.h"
#include "foundation/values/curve.h"

class Image;

// Moves the board between two places. The curves give the part of the way that it has moved, which
// stays the same if the board is laid out again.
class GameboardMovement : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

    bool IsActive() const override { return pivot_->Active(); }
    Routine AnimateIn() override { return Move(*this, moveCurveIn_, duration_); }
    Routine AnimateOut() override { return Move(*this, moveCurveOut_, duration_); }
    void SetInstantIn() override { SetProgress(moveCurveIn_(1)); }
    void SetInstantOut() override { SetProgress(moveCurveOut_(1)); }

protected:
    virtual void ApplyProgress(float part) = 0;

    Ref<Node> pivot_;
    Ref<GameboardView> view_;

private:
    static Routine Move(Ref<GameboardMovement> movement, Curve curve, float duration);
    void SetProgress(float part);

    Curve moveCurveIn_, moveCurveOut_;
    std::optional<float> progress_;  // empty before the first movement
    Connection layoutChanged_;
};

// Moves the board from its own place to another node, and wide boards a little further.
class GameboardPosition : public GameboardMovement {
public:
    void Members(MemberList& m) override;

private:
    void ApplyProgress(float part) override;

    Ref<Node> moveToPivot_;
    std::optional<Vector3> startPosition_;  // relative to its parent
};

// Moves the board in from beyond the right edge.
class GameboardPositionFromAnchor : public GameboardMovement {
    void ApplyProgress(float part) override;
};

class GameboardScaler : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;

    bool IsActive() const override { return pivot_->Active(); }
    Routine AnimateIn() override { return Scale(*this, scaleCurveIn_, duration_); }
    Routine AnimateOut() override { return Scale(*this, scaleCurveOut_, scaleOutDuration_); }
    void SetInstantIn() override { SetScale(scaleCurveIn_(1)); }
    void SetInstantOut() override { SetScale(scaleCurveOut_(1)); }

private:
    static Routine Scale(Ref<GameboardScaler> scaler, Curve curve, float duration);
    void SetScale(float scale);

    float scaleOutDuration_ = 0;  // seconds
    Ref<Node> pivot_;
    Curve scaleCurveIn_, scaleCurveOut_;
    std::optional<Vector3> baseScale_;
};

class GameboardOverlay : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;

    bool IsActive() const override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void SetInstantIn() override;
    void SetInstantOut() override;

private:
    Ref<Image> overlay_;
    float minAlpha_ = 0, maxAlpha_ = 1;
    Curve curveIn_, curveOut_;
};
