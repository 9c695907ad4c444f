// The animations with which parts of a view appear and disappear.
#pragma once
#include "BaseElementAnimation.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "engine/motion/figure.h"
#include "engine/node/node.h"
#include "foundation/values/curve.h"

// ---------------------------------------------------------------- fades
class AlphaAnimator : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;
    bool IsActive() const override { return graphics_->Owner().Active(); }
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void SetInstantIn() override { graphics_->colour.a = 1; }
    void SetInstantOut() override { graphics_->colour.a = 0; }

private:
    Ref<Graphic> graphics_;
    Curve fadeIn_, fadeOut_;  // these give the alpha itself, so fadeOut_ goes from 1 to 0
};

class CanvasGroupAlphaAnimator : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;
    bool IsActive() const override { return group_->Owner().Active(); }
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void SetInstantIn() override { group_->alpha = 1; }
    void SetInstantOut() override { group_->alpha = 0; }

private:
    Ref<CanvasGroup> group_;
    Curve fadeIn_, fadeOut_;  // these give the progress, so both go from 0 to 1
};

// ---------------------------------------------------------------- figures
class SkeldaElementAnimation : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;
    bool IsActive() const override { return skelda_->Owner().Active(); }
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void SetInstantIn() override {}
    void SetInstantOut() override {}

private:
    Ref<Figure> skelda_;
    std::string animationIn_, animationOut_;  // animations that the figure doesn't have are skipped
    // Seconds until the caller goes on, whatever length the animation has in the figure's file. If
    // that is longer, the figure's next animation cuts it short.
    float amountOfTimeToWaitForIn_ = 0, amountOfTimeToWaitForOut_ = 0;
};

// ---------------------------------------------------------------- movements
class BaseTransformAnimation : public BaseElementAnimation {
public:
    void Members(MemberList& m) override;
    bool IsActive() const override { return toAnimate_->Active(); }

protected:
    Ref<Node> toAnimate_;
    Curve curveIn_, curveOut_;
};

// Moves a node between two pivots, even if these are moving themselves.
class PivotAnimation : public BaseTransformAnimation {
public:
    void SetInstantIn() override { toAnimate_->SetWorldPosition(pivotIn_->WorldPosition()); }
    void SetInstantOut() override { toAnimate_->SetWorldPosition(pivotOut_->WorldPosition()); }

protected:
    Routine MoveStraight(Ref<Node> from, Ref<Node> to, Curve curve, float duration) const;

    Ref<Node> pivotIn_, pivotOut_;
};

// A PivotAnimation that can have a different duration in each direction.
class TwoWayAnimation : public PivotAnimation {
public:
    void Members(MemberList& m) override;

protected:
    float DurationIn() const { return overrideDurationIn_ > 0 ? overrideDurationIn_ : duration_; }
    float DurationOut() const {
        return overrideDurationOut_ > 0 ? overrideDurationOut_ : duration_;
    }

private:
    float overrideDurationIn_ = 0, overrideDurationOut_ = 0;
};

class SimplePositionAnimation : public TwoWayAnimation {
public:
    Routine AnimateIn() override;
    Routine AnimateOut() override;
};

// Comes in from one side and leaves to another.
class PreGameBoosterAnimation : public PivotAnimation {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;

private:
    Ref<Node> pivotFrom_;
};

// Moves a node on a curved path. The easing is applied twice: to the time, and again on the path.
class CurvedPositionAnimation : public TwoWayAnimation {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;

protected:
    struct Flight {
        Vector3 from, to;
        Curve curve;
        float duration;
        std::function<void(float)> onProgress = {};  // called with the eased progress
    };
    Routine Fly(Flight flight) const;

private:
    static Routine Fly(Ref<Node> node, Vector3 direction, float weight, Flight flight);

    Vector3 curveMidPointDirection_;
    float curveMidpointWeight_ = 0;  // how far the path bends, as a fraction of the distance
};

// Also scales a node. The flight can start or end where the moved node was at first.
class CurvedPositionWithScaleAnimation : public CurvedPositionAnimation {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void SetInstantIn() override;
    void SetInstantOut() override;

private:
    void KeepInitialValues();
    void LeaveParent();
    Vector3 PlaceIn() const;
    Vector3 PlaceOut() const;
    std::function<void(float)> ScaleBy(const Curve& curve) const;

    bool useStartPositionAsPivotIn_ = false, useStartPositionAsPivotOut_ = false;
    Ref<Node> reparentTo_;  // new parent during the flight and afterwards; null: the topmost canvas
    Ref<Node> toScale_;
    Curve scaleInCurve_, scaleOutCurve_;
    Vector3 initialScale_, initialPosition_;
    bool initialValuesSet_ = false;
};

class SimpleScaleAnimation : public BaseTransformAnimation {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    void SetInstantIn() override { toAnimate_->scale = scaleIn_; }
    void SetInstantOut() override { toAnimate_->scale = scaleOut_; }

private:
    Vector3 scaleIn_{1, 1, 1}, scaleOut_;
};
