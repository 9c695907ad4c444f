/*
 * Shows a number of biscuits and animates its changes. Animate stores the target and plays a clip,
 * the clip calls back into MidPulse, and MidPulse swaps the picture. When the clip is over,
 * Animate sets the number again and plays one more clip if nothing is left.
 */
#include "LevelRushLives.h"

#include "engine/motion/particles.h"

void LevelRushLives::Members(MemberList& m) {
    m("lives", lives_, "One node for each number of biscuits, from 1 on");
    m("animator", livesAnimator_);
    m("gain", gainLivesAnimation_,
      "Clip for a new biscuit. It must call \"MidPulse\" at its end, when the number changes");
    m("lose", loseLivesAnimation_, "Clip for a lost biscuit. It must call \"MidPulse\", too");
    m("settle", settleAnimation_, "Clip that follows either of them");
    m("depleted", depletedAnimation_, "Clip for when no biscuits are left");
    m("charge", chargeParticles_);
    m("deplete", depleteParticles_);
}

void LevelRushLives::Actions(ActionList& a) {
    a("MidPulse", [this] { MidPulse(); });
}

// The configuration may allow more biscuits than there are pictures.
void LevelRushLives::SetLives(int amount) {
    numberOfLives_ = amount;
    const int shown = std::min(amount, int(lives_.size()));
    // At most one node is active. With three pictures, an amount of 5 shows the third, and 0 shows
    // none.
    for (int i = 0; i < int(lives_.size()); ++i) lives_[std::size_t(i)]->SetActive(shown == i + 1);
}

void LevelRushLives::MidPulse() {
    if (livesAfterPulse_ < 0) return;
    (livesAfterPulse_ > numberOfLives_ ? chargeParticles_ : depleteParticles_)->Play();
    // Has to follow the comparison, because it overwrites numberOfLives_. A gain from 2 to 3 would
    // otherwise compare 3 with 3 and play the wrong particles.
    SetLives(livesAfterPulse_);
    livesAnimator_->Play(settleAnimation_);
}

// Skips the clip if the widget isn't on the screen.
Routine LevelRushLives::PlayClip(Ref<ClipPlayer> player, std::string clip) {
    if (!player || !player->Running()) co_return;
    player->Play(clip);
    while (player && player->Running() && player->IsPlaying()) co_yield NextStep;
}

Routine LevelRushLives::Animate(Ref<LevelRushLives> lives, int to) {
    lives->livesAfterPulse_ = to;
    const bool isGain = to > lives->numberOfLives_;
    co_yield PlayClip(lives->livesAnimator_,
                      isGain ? lives->gainLivesAnimation_ : lives->loseLivesAnimation_);
    if (!lives) co_return;
    // Sets the number even if the clip was skipped or ended before it called MidPulse.
    lives->SetLives(to);
    if (to < 1) co_yield PlayClip(lives->livesAnimator_, lives->depletedAnimation_);
}
