// Shows the remaining attempts, as biscuits for the goose. Each lost level costs one.
#pragma once
#include "engine/motion/clip_player.h"
#include "ui/views/widgets/AnimatedWidget.h"

// A widget for the remaining lives, which can be set at once with SetLives or animated.
// StartAnimation runs the change on the widget's own fiber, while AnimateLives hands the routine
// to the caller to run. The target is -1 until the first animation, and MidPulse ignores calls
// until then.
class Particles;

class LevelRushLives : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void SetLives(int amount);
    int NumberOfLives() const { return numberOfLives_; }
    void StartAnimation(int to) { animationFiber_.Start(AnimateLives(to)); }
    Routine AnimateLives(int to) { return Animate(*this, to); }

private:
    static Routine Animate(Ref<LevelRushLives> lives, int to);
    static Routine PlayClip(Ref<ClipPlayer> player, std::string clip);
    void MidPulse();

    std::vector<Ref<Node>> lives_;
    Ref<ClipPlayer> livesAnimator_;
    std::string gainLivesAnimation_, loseLivesAnimation_, depletedAnimation_, settleAnimation_;
    Ref<Particles> chargeParticles_, depleteParticles_;
    int numberOfLives_ = 0, livesAfterPulse_ = -1;
};
