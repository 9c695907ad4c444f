// The season's side button: a ring that shows the progress towards the next stage, and the number
// of rewards that can be claimed.
#pragma once
#include "SeasonPassPlacements.h"
#include "foundation/values/curve.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

#include <map>

class FeatureButtonBounceAnimator;
class FeatureButtonFlyingTokensAnimator;
class RadialProgressBar;
class Text;
struct AssetSyncEvents;

struct SeasonPassProgressData {
    float CurrentProgress = 0, TotalProgress = 0;
    // 1 if no points are needed.
    float Part() const {
        return TotalProgress > 0 ? std::clamp(CurrentProgress / TotalProgress, 0.0f, 1.0f) : 1;
    }
};

struct SeasonPassFeatureButtonAnimationData {
    int PointsGiven = 0, ClaimableRewards = 0, StagesUnlocked = 0;
    SeasonPassProgressData NewProgress;
};

class SeasonPassFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("OnPressed", [this] { Pressed.Raise(); });
    }
    void UpdateClaimableRewards(int claimableRewards) const;
    void UpdateProgress(const SeasonPassProgressData& data) const;
    Routine AnimateProgress(SeasonPassFeatureButtonAnimationData animationData) const;

    Event<> Pressed;

private:
    using Self = Ref<const SeasonPassFeatureButton>;
    static Routine Fill(Self self, float from, float to);
    static Routine FillStages(Self self, int stagesUnlocked, float target);
    static Routine PopBadge(Self self, int claimableRewards);
    Routine ScaleBadge(float from, float to, float duration) const;

    Ref<Node> unclaimedRewardsBadge_;
    Ref<Text> unclaimedRewardsText_;
    Ref<RadialProgressBar> radialProgressBar_;
    Ref<FeatureButtonFlyingTokensAnimator> flyAnimator_;
    Ref<FeatureButtonBounceAnimator> bounceAnimator_;
    Curve fillAnimationCurve_, badgeScaleAnimationCurve_;
    float fillAnimationDuration_ = 0, badgeScaleAnimationDuration_ = 0;
};

// Shows the track, or the end if the season's time is up. It runs on the flow stack, so it goes on
// if the button is replaced.
class SeasonPassButtonFlow : public IFlow {
public:
    SeasonPassButtonFlow(const SeasonPassFlowServices& services, SeasonPassEndFlow& end)
        : services_(services), end_(end) {}
    Routine Run() override;

private:
    const SeasonPassFlowServices& services_;
    SeasonPassEndFlow& end_;
};

struct SeasonPassButtonServices {
    const SeasonPassFlowServices& flows;
    SeasonPassEndFlow& end;
    IFlowStack& flowStack;
    IFeatureSideButtonAnimatorRegistry& animators;
};

class SeasonPassFeatureButtonController : public IFeatureSideButtonAnimator {
public:
    SeasonPassFeatureButtonController(const SeasonPassButtonServices& services,
                                      SeasonPassFeatureButton& button);
    ~SeasonPassFeatureButtonController() override { services_.animators.Unregister(*this); }

    Column GetColumn() const override { return Column::Left; }
    float GetVerticalPosition() const override;
    bool HasAnimationsToPlay() const override { return waitingToUpdate_; }
    Routine PlayAnimations() override;
    void StopAnimations() override { UpdateVisuals(); }

    // True if a new button would have another theme.
    bool IsOutdated() const;

private:
    void UpdateVisuals();
    void OnButtonPressed() const;
    SeasonPassProgressData Progress() const;
    int CountClaimable() const;

    const SeasonPassButtonServices& services_;
    const Ref<SeasonPassFeatureButton> button_;
    const std::string theme_;
    bool waitingToUpdate_ = false;
    int latestStage_ = 0, latestPoints_ = 0;  // what the player has last seen
    std::vector<Connection> connections_;
};

class SeasonPassFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    explicit SeasonPassFeatureSideButtonFactory(const SeasonPassButtonServices& services)
        : services_(services) {}
    std::string Id() const override { return "SeasonPass2"; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;
    bool IsOutdated(const FeatureSideButtonInstance& instance) const override;

private:
    const SeasonPassButtonServices services_;
    std::map<const FeatureSideButtonInstance*, std::unique_ptr<SeasonPassFeatureButtonController>>
        controllers_;
};
