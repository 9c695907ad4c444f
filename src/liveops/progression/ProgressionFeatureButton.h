// The side button of a feature that opens at a level. Before that it stands there with a lock, says
// when it opens, and doesn't answer.
#pragma once
#include "IProgressionFeatureAssets.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

struct IProgressionFeatureActivator;

// Written in templates that like ui/LockedSideButton, which has all of its parts.
class ProgressionFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void SetPreviewState(bool isPreviewButton, int unlockAtLevel) const;
    // The lock opens before the player's eyes. Ended early, the button is open all the same.
    Routine Open() const;

    Event<> ButtonPressed;

private:
    Ref<Node> previewStateRoot_, normalStateRoot_;
    Ref<Text> previewUnlockText_;
    std::string previewUnlockTextString_ = "Unlock at level \n{0}";
    Ref<ClipPlayer> lock_;
    NamedCall lockOpens_;
};

// Shows on the button how the feature stands. A feature with more to tell there derives from it.
class ProgressionFeatureButtonController : public IFeatureSideButtonAnimator {
public:
    Event<> ButtonPressed;  // of an open one

    void Init(IProgressionFeatureActivator& activator);  // before there is a button
    void ButtonCreated(ProgressionFeatureButton& button);
    void ButtonDestroyed() { button_ = {}; }
    const Ref<ProgressionFeatureButton>& ButtonInstance() const { return button_; }  // may be none
    bool ShowsLock() const { return button_ && inPreviewState_; }

    Column GetColumn() const override { return Column::Right; }
    float GetVerticalPosition() const override;
    bool HasAnimationsToPlay() const override { return inPreviewState_ != IsLocked(); }
    Routine PlayAnimations() override;
    void StopAnimations() override;

protected:
    virtual void OnButtonInstanceCreated() {}

private:
    bool IsLocked() const;
    void ShowAsItIs();

    IProgressionFeatureActivator* activator_ = nullptr;
    Ref<ProgressionFeatureButton> button_;
    bool inPreviewState_ = false;  // as the player has last seen it
    Connection pressed_, activated_;
};

class ProgressionFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    ProgressionFeatureSideButtonFactory(std::string featureId, IProgressionFeatureAssets& assets,
                                        IProgressionFeatureActivator& activator,
                                        ProgressionFeatureButtonController& controller,
                                        IFeatureSideButtonAnimatorRegistry& animators);

    std::string Id() const override { return featureId_; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;
    // The one that announces a run makes way for that of the run, with its lock.
    bool IsOutdated(const FeatureSideButtonInstance&) const override {
        return assets_.PathOfFeatureButton() != madeFrom_;
    }

private:
    const std::string featureId_;
    IProgressionFeatureAssets& assets_;
    IProgressionFeatureActivator& activator_;
    ProgressionFeatureButtonController& controller_;
    IFeatureSideButtonAnimatorRegistry& animators_;
    std::string madeFrom_;
};
