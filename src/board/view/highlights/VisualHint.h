// The part of a piece that a hint moves.
#pragma once
#include "board/view/board/VisualPiece.h"

class VisualHint : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override {}

    Node& HintPivot() const { return hintPivot_ ? *hintPivot_ : Owner(); }

private:
    Ref<Node> hintPivot_;
};

class Particles;
// Sparks along those sides of a cell that are on the edge of a formation.
class HintOutlineParticles : public Component {
public:
    void Members(MemberList& m) override;
    void Setup(bool top, bool bottom, bool left, bool right, Vector2 position);
    void SetFade(float percent);  // sparks per second

private:
    Ref<Particles> topParticles_, bottomParticles_, leftParticles_, rightParticles_;
};
