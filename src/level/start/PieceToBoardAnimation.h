// Animations for power pieces that fly onto the board from outside. The cell gets the real piece
// when they arrive.
#pragma once
#include "board/power/IPowerPieceUtility.h"
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/flights/BezierCurves.h"

class Particles;
struct IVisualGameboardFacade;

// ---------------------------------------------------------------- effects at the start and the end
struct PieceToBoardEffect : Component {
    virtual void PlayEffect() = 0;
};

class SimpleParticleEffect : public PieceToBoardEffect {
public:
    void Members(MemberList& m) override;
    void PlayEffect() override;

private:
    Ref<Particles> particles_;
};

// Creates particles that stay when the flying piece is gone, unless attachToPivot is set.
class SpawnParticleEffect : public PieceToBoardEffect {
public:
    void Members(MemberList& m) override;
    void PlayEffect() override;

private:
    TemplatePath particles_;
    Ref<Node> spawnAtPivot_;
    bool attachToPivot_ = false;
};

// ---------------------------------------------------------------- the flying piece
class PieceToBoardAnimation : public Component {
public:
    void Members(MemberList& m) override;

    void Initialize();
    void Scale(float progress) { Owner().scale = startScale_ * scaleCurve_(progress); }
    float EvaluatePosition(float progress) const { return movementCurve_.Eased(progress); }
    const Curve& MovementCurve() const { return movementCurve_; }
    float CalculateDurationFromLeft(Coord endPosition) const;
    float CalculateDurationFromRight(Coord endPosition) const;
    void PlayImpactEffect();

private:
    float baseDuration_ = 0, durationPerTile_ = 0;
    Curve scaleCurve_, movementCurve_;
    Ref<PieceToBoardEffect> startEffect_, impactEffect_;
    Ref<Node> flyingPiece_;
    Vector3 startScale_{1, 1, 1};
};

// ---------------------------------------------------------------- the flights
// A copy of the piece drops from above the screen.
class PreGameBoosterPlacementAnimation : public IPlacePowerPieceAnimation {
public:
    PreGameBoosterPlacementAnimation(IVisualGameboardFacade& visuals, Node& root,
                                     std::string pieceId)
        : visuals_(visuals), root_(root), pieceId_(std::move(pieceId)) {}
    Routine Animate(Coord endPosition) override;

private:
    IVisualGameboardFacade& visuals_;
    Ref<Node> root_;
    std::string pieceId_;
};

// The piece flies from the streak's delivery, in a high arc.
class WinStreakPlacementAnimation : public IPlacePowerPieceAnimation {
public:
    WinStreakPlacementAnimation(IVisualGameboardFacade& visuals, Node& root, Node& startPos,
                                std::string pieceId, float delay)
        : visuals_(visuals),
          root_(root),
          startPos_(startPos),
          pieceId_(std::move(pieceId)),
          delay_(delay) {}
    Routine Animate(Coord endPosition) override;

private:
    Routine Fly(Coord endPosition) const;

    IVisualGameboardFacade& visuals_;
    Ref<Node> root_, startPos_;
    std::string pieceId_;
    float delay_;  // seconds
};

// The piece flies from any place on the screen, in a low arc.
class AftermathBoosterPlacementAnimation : public IPlacePowerPieceAnimation {
public:
    AftermathBoosterPlacementAnimation(IVisualGameboardFacade& visuals, Node& root, Node& startPos)
        : visuals_(visuals), root_(root), startPos_(startPos) {}
    Routine Animate(Coord endPosition) override;

private:
    IVisualGameboardFacade& visuals_;
    Ref<Node> root_, startPos_;
};

struct InstantPlacementAnimation : IPlacePowerPieceAnimation {
    Routine Animate(Coord) override { co_return; }
};
