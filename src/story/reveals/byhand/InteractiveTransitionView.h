// What all views have in common in which the player changes something by hand: a line that says
// what to do, a hand that shows it to whoever waits, and a picture that lies over the place.
#pragma once
#include "IInteractiveTransitionView.h"
#include "PictureFrame.h"
#include "engine/draw/cameras/camera.h"
#include "story/customization/choosing/AnswerInHaste.h"
#include "ui/views/stack/GenericView.h"

#include <vector>

class InteractiveTransitionTutorialHandController;
class Text;

namespace InteractiveTransitionConstants {
inline constexpr float TutorialHandDelay = 0.5f;  // seconds without a deed
}

class InteractiveTransitionView : public GenericView,
                                  public IInteractiveTransitionView,
                                  public IAnsweredInHaste {
public:
    void Members(MemberList& m) override;

    void Init(InteractiveCustomizationTransitionType interaction,
              const std::string& tutorialText) override;
    void SetViewCamera(Camera& camera) override { viewCamera_ = camera; }
    Routine RemoveFlow() final;
    bool RequireAfterTexture() const override { return false; }
    bool BeforeTextureShouldBeDifferences() const override { return true; }

    bool AwaitsAnswer() const override { return isPlayed_; }
    void AnswerInHaste() override { isAnsweredInHaste_ = true; }

    // For whoever plays with it: how much is left, from 1 to 0, and where a finger gets on with it.
    // Those are parts of the picture.
    virtual float WorkLeft() const = 0;
    virtual std::vector<Vector2> NextStroke() = 0;
    PictureFrame& Frame() const { return *frame_; }
    bool TakesTouches() const;  // nothing lies above it

protected:
    virtual Routine Reveal() = 0;  // ends when all is revealed, or is ended before
    virtual void ShowHint() = 0;

    float TopOfText() const;  // a part of the picture's height; 0 without a text

    // In each frame in which nothing is done. What is shown already goes on.
    void CountIdleTime();
    void ForgetIdleTime() { idleTime_ = 0; }

    Ref<InteractiveTransitionTutorialHandController> tutorialHandController_;
    InteractiveCustomizationTransitionType interactionType_{};

private:
    Ref<Text> text_;
    Ref<Node> textBackground_;  // gone without a text
    Ref<PictureFrame> frame_;
    Ref<Camera> viewCamera_;
    float idleTime_ = 0;
    bool isPlayed_ = false, isAnsweredInHaste_ = false;
};
