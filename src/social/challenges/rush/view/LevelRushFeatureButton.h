// The side button of the mail run. It's locked until the mail run opens. Then it shows a ring that
// fills along each street, the remaining biscuits, and the number of unclaimed presents.
#pragma once
#include "LevelRushAssetModel.h"
#include "engine/node/named_call.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/running_work.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "social/challenges/rush/LevelRushViewState.h"

class ClipPlayer;
class LevelRushLives;
class RadialProgressBar;
class Text;
struct IFeatureEvents;

class LevelRushFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeButtonPressed", [this] { OnPress.Raise(); });
    }

    void SetLocked();
    void PlayLocked() const;
    Routine PlayUnlockAnimation() const;
    void SetProgress(const ViewProgress& progress, int unclaimed);
    // Animates the change from what is shown to this progress. If several things have changed, not
    // all of them are animated: call SetProgress afterwards.
    Routine AnimateProgress(const ViewProgress& progress, int unclaimed);

    Event<> OnPress;

private:
    using Self = Ref<LevelRushFeatureButton>;
    static Routine PlayAnimationSequence(Self self, ViewProgress from, ViewProgress to,
                                         int unclaimed);
    static Routine TierResetSequence(Self self, ViewProgress to);
    static Routine TierCompletedSequence(Self self, ViewProgress to, int unclaimed);
    static Routine GainLives(Self self, int from, int to);
    Routine AnimateProgressBar(const ViewProgress& to) const;
    void SetLockVisible(bool isLocked) const;
    void ShowUnclaimedCount(int count) const;

    Ref<Node> unlockedPivot_, badge_;
    Ref<Text> badgeLabel_;
    Ref<LevelRushLives> lives_;
    Ref<RadialProgressBar> radialProgressBar_;
    Ref<ClipPlayer> lock_;
    NamedCall lockBreakSound_;
    ViewProgress previousProgress_;
};

struct LevelRushButtonServices {
    IFeatureEvents& features;
    LevelRushFeatureAssets& assets;
    ILevelRushActivator& activator;
    const ILevelRushProgression& progression;
    ILevelRushRewards& rewards;
    ILevelRushClientLevelResult& levelResult;
    const ILevelRushPreviewQuery& previewQuery;
    IFeatureSideButtonAnimatorRegistry& animators;
};

// Each button on the screen has its own controller.
class LevelRushFeatureButtonController : public IFeatureSideButtonAnimator {
public:
    // While waitingToUnlock is true, the button stays locked, so that the player can see the lock
    // break.
    LevelRushFeatureButtonController(LevelRushFeatureButton& button,
                                     const LevelRushButtonServices& services,
                                     const bool& waitingToUnlock, const Event<>& opens);

    Column GetColumn() const override { return Column::Right; }
    float GetVerticalPosition() const override;
    bool HasAnimationsToPlay() const override { return waitingToUpdate_; }
    Routine PlayAnimations() override;
    void StopAnimations() override;

    void UpdateStates();
    Routine PlayUnlockAnimation() const;
    const Ref<LevelRushFeatureButton>& Button() const { return button_; }

private:
    Routine FinishUpdate();

    const LevelRushButtonServices& services_;
    const bool& waitingToUnlock_;
    const Ref<LevelRushFeatureButton> button_;
    bool waitingToUpdate_ = false;
    std::vector<Connection> connections_;
    Fiber updateFiber_;
};

class LevelRushFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    explicit LevelRushFeatureSideButtonFactory(const LevelRushButtonServices& services);

    Event<> Pressed;  // only raised during a run

    std::string Id() const override { return "LevelRush"; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;

    // Call this after a run has started. The buttons are unlocked afterwards, even if nobody saw
    // the animation.
    void Unlock() { unlocking_.Start(PlayUnlockAnimations()); }
    bool IsUnlocking() const { return !unlocking_.IsTerminated(); }

private:
    Routine PlayUnlockAnimations();

    const LevelRushButtonServices& services_;
    bool waitingToUnlock_ = false;
    std::vector<std::unique_ptr<LevelRushFeatureButtonController>> controllers_;
    const Connection willActivate_;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("lock of the mail run", [this] { return IsUnlocking(); });
    Fiber unlocking_;
};
