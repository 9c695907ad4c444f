// Shows hints to a player who hesitates, one after another. The rules find the hints; this only
// decides when and how to show them.
#pragma once
#include "VisualHint.h"
#include "board/hints/IHintSystem.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/surfaces/TileMesh.h"
#include "engine/node/template_path.h"
#include "foundation/random/random.h"
#include "foundation/values/curve.h"

class VisualHintSystem : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

private:
    using GlowPieces = std::vector<Ref<VisualPiece>>;
    struct DelayRange {
        float min, max;  // seconds
        void Members(MemberList& m);
    };

    void Reset();
    void ShowNextHint(std::span<const Hint> found);
    void CleanUpHint();
    VisualPiece* FindVisualPiece(Coord coord) const;
    void BuildParticles(std::span<const Coord> formation);
    void SetParticlesFade(float amount);
    float PickDelay(DelayRange range) { return random_.RangeFloat(range.min, range.max); }

    Routine HintAnimation(Ref<Node> pivot, Hint hint, GlowPieces glowPieces);
    Routine Pulse(Ref<Node> pivot, Vector3 place, Vector3 scale, Hint hint);

    Curve translateCurve_;  // 0: in its own cell, 1: in the cell that it should move to
    Curve scaleCurve_, singlePieceScaleCurve_, glowCurve_, overlayBlend_,
        hintOutlineParticlesCurve_;
    DelayRange hintDelayRangeFirstHint_{1, 3}, hintDelayRangeCycleHints_{1, 2};
    float repeatHintAnimation_ = 3, delayBetweenAnimationRepeat_ = 2;
    Ref<TileMesh> tileMesh_;
    Colour meshOffColor_{0.6f, 0.6f, 0.6f, 0}, meshOnColor_;
    TemplatePath outlineParticles_;

    VisualBoard* visualBoard_ = nullptr;
    const IHintSystem* hintSystem_ = nullptr;
    double lastHintTime_ = 0;
    float hintDelay_ = 0;
    std::size_t currentHint_ = 0;
    bool isRevealing_ = false;
    std::vector<Ref<HintOutlineParticles>> particles_;
    SeededRandom random_{int(Number())};  // not the board's, so that hints don't change the game
    Connection revealStart_, revealComplete_;
    Fiber hintAnimationFiber_{FiberBucket::Manual};
};
