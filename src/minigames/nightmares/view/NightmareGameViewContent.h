// The common start and end of all dreams, around the board. After a win, the player taps once to
// see the rescue, which looks different in each dream.
#pragma once
#include "VideoMatchLevelGameViewContent.h"
#include "engine/canvas/groups.h"
#include "engine/motion/scene_object_animation.h"
#include "level/session/ILevelAttemptViewController.h"
#include "ui/views/elements/IViewElements.h"

class NightmareGameViewContent : public VideoMatchLevelGameViewContent, public IPlayerPrompt {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;

    Routine AnimateBeginning(IViewElementsAnimator& gameViewAnimator,
                             IViewElementsAnimator& gameboardViewAnimator) override;
    Routine AnimateEnd(IViewElementsAnimator& gameViewAnimator,
                       IViewElementsAnimator& gameboardViewAnimator) override;
    bool IsPromptOpen() const override { return tapForWinActionButton_->ActiveSelf(); }

protected:
    virtual std::string_view BoardElement() const;  // animates the board in and out
    virtual Routine PrepareRescue();                // before the player is asked to tap
    virtual Routine PlayRescue();
    virtual Routine EndRescue();
    virtual Routine EndScene();  // after the rescue
    virtual Routine ShowFailure();

    Routine In(std::string_view elementId) const;
    Routine Out(std::string_view elementId) const;
    Routine Dim(float from, float to) const;

    float fadeAmount_ = 190 / 255.0f;  // how dark it is around a rescue

private:
    Routine Begin();
    Routine End();
    Routine Win();
    Routine WaitForTap();
    Routine Fail();
    Routine RunWhileViewExists(Routine routine) const;

    Ref<Node> tapForWinActionButton_, skipFilm_;
    Ref<CanvasGroup> partOfScene_;  // people in front of the board's background; may be null
    Ref<Graphic> fadeElement_;
    std::vector<Ref<SceneObjectAnimator>> rescueSounds_;
    float fadeDuration_ = 0.3f, delayAfterBoardAnimatesIn_ = 0;  // seconds
    bool tappedForWinAction_ = false;
    IViewElementsAnimator *gameView_ = nullptr, *boardView_ = nullptr;
};
