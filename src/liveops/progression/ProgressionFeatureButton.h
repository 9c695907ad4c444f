// The side button of a feature that opens at a level. As long as the feature is locked, the button
// shows that level, and does nothing when pressed.
#pragma once
#include "IProgressionFeatureAssets.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

struct IProgressionFeatureActivator;

// Used in templates that derive from ui/LockedSideButton (with "like"), which has all of its parts.
class ProgressionFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void SetPreviewState(bool isPreviewButton, int unlockAtLevel) const;
    // Plays the lock's animation. If that is cut short, the button is open anyway.
    Routine Open() const;

    Event<> ButtonPressed;

private:
    Ref<Node> previewStateRoot_, normalStateRoot_;
    Ref<Text> previewUnlockText_;
    std::string previewUnlockTextString_ = "Unlock at level \n{0}";
    Ref<ClipPlayer> lock_;
    NamedCall lockOpens_;
};

// Shows on the button whether the feature is open. To show more, derive a class from this.
class ProgressionFeatureButtonController : public IFeatureSideButtonAnimator {
public:
    Event<> ButtonPressed;  // only if the feature is open

    void Init(IProgressionFeatureActivator& activator);  // before the button is created
    void ButtonCreated(ProgressionFeatureButton& button);
    void ButtonDestroyed() { button_ = {}; }
    const Ref<ProgressionFeatureButton>& ButtonInstance() const { return button_; }  // may be null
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
    void UpdateButton();

    IProgressionFeatureActivator* activator_ = nullptr;
    Ref<ProgressionFeatureButton> button_;
    bool inPreviewState_ = false;  // what the player has last seen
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
    // A run with another theme gets a new button. If the old one showed the lock, the new one does
    // too.
    bool IsOutdated(const FeatureSideButtonInstance&) const override {
        return assets_.GetFeatureButtonPath() != buttonAssetPath_;
    }

private:
    const std::string featureId_;
    IProgressionFeatureAssets& assets_;
    IProgressionFeatureActivator& activator_;
    ProgressionFeatureButtonController& controller_;
    IFeatureSideButtonAnimatorRegistry& animators_;
    std::string buttonAssetPath_;
};
