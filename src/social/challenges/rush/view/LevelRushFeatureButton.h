// The side button of the mail run: locked until it opens, then a ring that fills along each street,
// the biscuits that are left, and how many presents wait.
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
    // From what it shows to this. Of several changes only the most telling one moves.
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
    void ShowLock(bool isLocked) const;
    void ShowUnclaimed(int count) const;

    Ref<Node> open_, badge_;
    Ref<Text> badgeLabel_;
    Ref<LevelRushLives> lives_;
    Ref<RadialProgressBar> radialProgressBar_;
    Ref<ClipPlayer> lock_;
    NamedCall lockBreaks_;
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

// One for each button on the screen.
class LevelRushFeatureButtonController : public IFeatureSideButtonAnimator {
public:
    // While it is true, the buttons keep their locks: the player will see them break.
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

    const LevelRushButtonServices& s_;
    const bool& waitingToUnlock_;
    const Ref<LevelRushFeatureButton> button_;
    bool waitingToUpdate_ = false;
    std::vector<Connection> connections_;
    Fiber updateFiber_;
};

class LevelRushFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    explicit LevelRushFeatureSideButtonFactory(const LevelRushButtonServices& services);

    Event<> Pressed;  // of an open one

    std::string Id() const override { return "LevelRush"; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;

    // After the run has begun. Afterwards they are open, also when nobody has seen it.
    void Unlock() { unlocking_.Start(PlayUnlockAnimations()); }
    bool IsUnlocking() const { return !unlocking_.IsTerminated(); }

private:
    Routine PlayUnlockAnimations();

    const LevelRushButtonServices& s_;
    bool waitingToUnlock_ = false;
    std::vector<std::unique_ptr<LevelRushFeatureButtonController>> controllers_;
    const Connection willActivate_;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("lock of the mail run", [this] { return IsUnlocking(); });
    Fiber unlocking_;
};
