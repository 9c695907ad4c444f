// Shimmerfest's side button. Shows the player's rank, the time left, and whether the prize for the
// first place can be claimed.
#pragma once
#include "MagicTournamentFlows.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/entrypoints/IFeatureTimer.h"

class ClipPlayer;
class FeatureButtonBounceAnimator;
class FeatureButtonFlyingTokensAnimator;

namespace tournaments {
class MagicTournamentFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeButtonPressed", [this] { ButtonPressed.Raise(); });
    }

    void OnUpdate() override { Updated.Raise(); }

    void ShowRank(int rank) const;
    void HideRank() const { rank_->SetActive(false); }
    void SetClaimableState() const;
    void SetDefaultState() const;
    Routine AnimateScore(int points) const;  // tokens fly in, and the button bounces
    void AnimateRank() const;                // does nothing if it's already pulsing

    Event<> ButtonPressed, Updated;

private:
    Ref<Node> rank_, timer_, claimLabel_;
    Ref<Text> rankValue_;
    Ref<FeatureButtonFlyingTokensAnimator> flyingTokensAnimator_;
    Ref<FeatureButtonBounceAnimator> bounceAnimator_;
    Ref<ClipPlayer> rankAnimator_;
};

// Shows the time left in the player's run, or for joining one.
class MagicTournamentTimer : public IFeatureTimer {
public:
    MagicTournamentTimer(const MagicTournamentSystem& system, const MagicTournamentRewards& rewards,
                         const MagicTournamentRepeatChecker& repeatChecker)
        : system_(system), rewards_(rewards), repeatChecker_(repeatChecker) {}
    std::string FeatureType() const override { return MagicTournamentFeatureName::KEBAB_NAME; }
    int GetSecondsLeft() const override;
    std::string CustomLabel() const override;

private:
    const MagicTournamentSystem& system_;
    const MagicTournamentRewards& rewards_;
    const MagicTournamentRepeatChecker& repeatChecker_;
};

struct MagicTournamentButtonServices {
    const MagicTournamentFlowServices& flows;
    MagicTournamentFlowLauncher& launcher;
    const MagicTournamentRewards& rewards;
    MagicTournamentViewAssets& assets;
    IFeatureSideButtonAnimatorRegistry& animators;
};

class MagicTournamentSideButton : public IFeatureSideButtonFactory,
                                  public IFeatureSideButtonAnimator {
public:
    explicit MagicTournamentSideButton(const MagicTournamentButtonServices& services);

    std::string Id() const override { return MagicTournamentFeatureName::PASCAL_NAME; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;

    Column GetColumn() const override { return Column::Left; }
    float GetVerticalPosition() const override {
        return button_ ? button_->Owner().WorldPosition().y : 0;
    }
    bool HasAnimationsToPlay() const override { return readyToPlayAnimations_; }
    Routine PlayAnimations() override;
    void StopAnimations() override { readyToPlayAnimations_ = false; }

private:
    void UpdateVisuals();
    void OnPressed();

    const MagicTournamentButtonServices services_;
    Ref<MagicTournamentFeatureButton> button_;
    bool readyToPlayAnimations_ = false;
    bool showsEnd_ = false;
    Connection pressed_, updated_;
    const Connection scoreUpdated_, refreshRequested_;
    Fiber fiber_;
};
}  // namespace tournaments
