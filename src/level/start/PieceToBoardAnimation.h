// What a power piece looks like on its way onto the board, from outside: it flies to its cell,
// which then gets the piece.
#pragma once
#include "board/power/IPowerPieceUtility.h"
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/flights/BezierCurves.h"

class Particles;
struct IVisualGameboardFacade;

// ---------------------------------------------------------------- at its start and its end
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

// Particles that stay when the piece has gone.
class SpawnParticleEffect : public PieceToBoardEffect {
public:
    void Members(MemberList& m) override;
    void PlayEffect() override;

private:
    TemplatePath particles_;
    Ref<Node> spawnAtPivot_;
    bool attachToPivot_ = false;
};

// ---------------------------------------------------------------- what flies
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
    Ref<Node> thrown_;
    Vector3 startScale_{1, 1, 1};
};

// ---------------------------------------------------------------- ways to the board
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

// Out of what the streak brings, in a high bow.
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

// In a low bow from some place of the screen.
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
