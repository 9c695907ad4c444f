/*
 * Binds the nodes that a hint animates and controls the sparks around one cell. Setup chooses
 * which sides are on and places the cell's node without changing its depth, while SetFade changes
 * the emission rate of the four sides together.
 */
#include "VisualHint.h"

#include "engine/motion/particles.h"

void VisualHint::Members(MemberList& m) { m("hintPivot", hintPivot_); }

void HintOutlineParticles::Members(MemberList& m) {
    m("topParticles", topParticles_);
    m("bottomParticles", bottomParticles_);
    m("leftParticles", leftParticles_);
    m("rightParticles", rightParticles_);
}

void HintOutlineParticles::Setup(bool top, bool bottom, bool left, bool right, Vector2 position) {
    topParticles_->Owner().SetActive(top);
    bottomParticles_->Owner().SetActive(bottom);
    leftParticles_->Owner().SetActive(left);
    rightParticles_->Owner().SetActive(right);
    Owner().position = {position.x, position.y, Owner().position.z};
}

void HintOutlineParticles::SetFade(float percent) {
    for (const auto& side : {topParticles_, bottomParticles_, leftParticles_, rightParticles_})
        side->rate = percent;
}
