// The base of all views in which the player changes something by hand: a line that says what to do,
// a hand that shows it to players who hesitate, and a picture over the place.
#pragma once
#include "IInteractiveTransitionView.h"
#include "PictureFrame.h"
#include "engine/draw/cameras/camera.h"
#include "story/customization/choosing/AnswerWithFirstOption.h"
#include "ui/views/stack/GenericView.h"

#include <vector>

class InteractiveTransitionTutorialHandController;
class Text;

namespace InteractiveTransitionConstants {
inline constexpr float TutorialHandDelay = 0.5f;  // seconds without any action
}

class InteractiveTransitionView : public GenericView,
                                  public IInteractiveTransitionView,
                                  public IAnswersWithFirstOption {
public:
    void Members(MemberList& m) override;

    void Init(InteractiveCustomizationTransitionType interaction,
              const std::string& tutorialText) override;
    void SetViewCamera(Camera& camera) override { viewCamera_ = camera; }
    Routine RemoveFlow() final;
    bool RequireAfterTexture() const override { return false; }
    bool BeforeTextureShouldBeDifferences() const override { return true; }

    bool AwaitsAnswer() const override { return isPlaying_; }
    void AnswerWithFirstOption() override { isRevealSkipped_ = true; }

    // For commands that do the player's part.
    virtual float WorkLeft() const = 0;             // from 1 to 0
    virtual std::vector<Vector2> NextStroke() = 0;  // of a finger, in fractions of the picture
    PictureFrame& Frame() const { return *frame_; }
    bool IsTouchable() const;  // false if something covers it

protected:
    virtual Routine Reveal() = 0;  // ends when everything is revealed; may be cut short
    virtual void ShowHint() = 0;

    float TopOfText() const;  // fraction of the picture's height; 0 if there is no text

    // Call this in each frame without any action. After a while it shows a hint, unless one is
    // still playing.
    void CountIdleTime();
    void ResetIdleTime() { idleTime_ = 0; }

    Ref<InteractiveTransitionTutorialHandController> tutorialHandController_;
    InteractiveCustomizationTransitionType interactionType_{};

private:
    Ref<Text> text_;
    Ref<Node> textBackground_;  // hidden if there is no text
    Ref<PictureFrame> frame_;
    Ref<Camera> viewCamera_;
    float idleTime_ = 0;
    bool isPlaying_ = false, isRevealSkipped_ = false;
};
