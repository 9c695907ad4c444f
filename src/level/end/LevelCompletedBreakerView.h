// Shown over the board after a win until the celebration is over, which a tap can skip after a
// moment.
#pragma once
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber.h"
#include "story/media/SoundEffectTrigger.h"
#include "ui/views/stack/GenericView.h"

class LevelCompletedBreakerView : public GenericView {
public:
    static constexpr auto path = "LevelCompleted/LevelCompletedBreakerView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnDestroyed() override { logoFadeFiber_.Terminate(); }

    // False even while the button can be pressed, because the celebration also ends without a tap.
    bool AwaitsAnswer() const override { return false; }
    Routine PlayBreakerAnimation();
    // Merely reports the tap. The animation goes on until the code that runs it ends it.
    Event<> Skipped;

private:
    Routine PlaySkeldaCelebration() const;

    Ref<SoundEffectTrigger> jingleSoundFX_;
    Ref<Text> tapToContinue_;
    Ref<Image> darkOverlay_;
    Ref<Particles> celebrationParticles_;
    Ref<Figure> celebrationSkelda_;
    std::string skeldaAnimationName_;
    // The overlay takes fadeDuration_ to reach maxOverlayAlpha_ and the same time to go back to 0.
    // logoFadeInDuration_ is the wait before the text and the button.
    float fadeDuration_ = 0, logoFadeInDuration_ = 0, maxOverlayAlpha_ = 1;
    Ref<Button> skip_;
    Fiber logoFadeFiber_;
};
