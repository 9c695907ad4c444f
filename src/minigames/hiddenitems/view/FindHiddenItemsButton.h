// The side button of the attic. Shows the next chest, a mark if there are enough brooms for the
// whole board, and brooms that fly in after a win.
#pragma once
#include "FindHiddenItemsFlows.h"
#include "engine/node/node.h"
#include "level/session/IConsequence.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/entrypoints/IFeatureTimer.h"

class FeatureButtonFlyingTokensAnimator;
class Image;
class Text;
struct IFlowStack;
struct IUserSettings;
struct Picture;

class FindHiddenItemsFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeButtonPressed", [this] { OnPress.Raise(); });
    }

    void SetProgress(const IFindHiddenItemsProgression& progression) const;
    void SetCanClearTierNotification(bool state) const { redNotification_->SetActive(state); }
    Routine AnimateScore(int count) const;

    Event<> OnPress;

private:
    Ref<Image> chestImage_;
    Ref<Node> redNotification_;
    std::vector<const Picture*> chestSprites_;
    Ref<FeatureButtonFlyingTokensAnimator> flyingTokensAnimator_;
};

struct FindHiddenItemsButtonServices {
    const FindHiddenItemsFlowServices& flows;
    IFindHiddenItemsActivator& activator;
    IFindHiddenItemsLevelRewardGiver& levelRewardGiver;
    IFlowStack& flowStack;
    IFeatureSideButtonAnimatorRegistry& animators;
    IUserSettings& userSettings;
};

// Each button on the screen has its own controller.
class FindHiddenItemsFeatureButtonController : public IFeatureSideButtonAnimator {
public:
    FindHiddenItemsFeatureButtonController(FindHiddenItemsFeatureButton& button,
                                           const FindHiddenItemsButtonServices& services);

    Column GetColumn() const override { return Column::Right; }
    float GetVerticalPosition() const override;
    bool HasAnimationsToPlay() const override;
    Routine PlayAnimations() override;
    void StopAnimations() override { UpdateStates(); }
    const Ref<FindHiddenItemsFeatureButton>& Button() const { return button_; }

private:
    void UpdateStates() const;
    void OnButtonPress() const;

    const FindHiddenItemsButtonServices& services_;
    const Ref<FindHiddenItemsFeatureButton> button_;
    std::vector<Connection> connections_;
};

class FindHiddenItemsFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    explicit FindHiddenItemsFeatureSideButtonFactory(const FindHiddenItemsButtonServices& services)
        : services_(services) {}

    std::string Id() const override { return "FindHiddenItems"; }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;

private:
    const FindHiddenItemsButtonServices& services_;
    std::vector<std::unique_ptr<FindHiddenItemsFeatureButtonController>> controllers_;
};

class FindHiddenItemsClientTime : public IFeatureTimer {
public:
    explicit FindHiddenItemsClientTime(const IFindHiddenItemsActivator& activator)
        : activator_(activator) {}
    std::string FeatureType() const override;
    int GetSecondsLeft() const override { return activator_.GetSecondsLeft(); }
    std::string CustomLabel() const override;

private:
    const IFindHiddenItemsActivator& activator_;
};

// ---------------------------------------------------------------- before giving up a level
class HiddenItemsConsequenceToken : public Component {
public:
    void Members(MemberList& m) override;
    void SetScore(int score) const;

private:
    Ref<Text> amountLabel_;
};

// Shows how many brooms the player would miss out on.
class HiddenItemsConsequence : public IConsequence {
public:
    HiddenItemsConsequence(FindHiddenItemsFeatureAssets& assets,
                           const IFindHiddenItemsActivator& activator,
                           const IFindHiddenItemsProgression& progression,
                           const IFindHiddenItemsLevelRewardGiver& levelRewardGiver,
                           IConsequenceRegistry& registry);
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    FindHiddenItemsFeatureAssets& assets_;
    const IFindHiddenItemsActivator& activator_;
    const IFindHiddenItemsProgression& progression_;
    const IFindHiddenItemsLevelRewardGiver& levelRewardGiver_;
};
