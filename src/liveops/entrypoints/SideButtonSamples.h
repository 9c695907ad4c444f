// Sample buttons that use the ids of real features, to try out the columns of the main screen.
#pragma once
#include "FeatureSideButtons.h"
#include "IFeatureSideButtonAnimator.h"
#include "IFeatureTimer.h"
#include "foundation/time/date.h"

#include <map>

class Commands;
class FeatureButtonBounceAnimator;
class FeatureButtonFlyingTokensAnimator;
class Image;
class Text;
struct Picture;

struct SampleSideButton : FeatureSideButtonInstance {
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void ShowNewTokens(int count) const;  // 0 hides the badge

    Ref<Image> icon;
    std::map<std::string, const Picture*> icons;  // by feature
    Ref<Text> badge;
    Ref<Node> way;  // the tokens' path into the button, from the right
    Ref<FeatureButtonBounceAnimator> bounce;
    Ref<FeatureButtonFlyingTokensAnimator> tokens;
};

class SideButtonSample : public IFeatureSideButtonFactory,
                         public IFeatureSideButtonAnimator,
                         public IFeatureTimer {
public:
    SideButtonSample(std::string id, Column column, IFeatureSideButtonAnimatorRegistry& animators)
        : id_(std::move(id)), column_(column), animators_(animators) {}

    // Adds new tokens. Also starts the countdown, unless the sample is already active.
    void Begin(int seconds, int newTokens);
    void End() { end_ = {}; }

    std::string Id() const override { return id_; }
    bool CanBeShown() const override { return end_.has_value(); }
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;

    Column GetColumn() const override { return column_; }
    float GetVerticalPosition() const override { return button_->Owner().WorldPosition().y; }
    bool HasAnimationsToPlay() const override { return newTokens_ > 0; }
    Routine PlayAnimations() override;
    void StopAnimations() override;

    std::string FeatureType() const override { return id_; }
    int GetSecondsLeft() const override;
    std::string CustomLabel() const override { return {}; }

private:
    const std::string id_;
    const Column column_;
    IFeatureSideButtonAnimatorRegistry& animators_;
    Ref<SampleSideButton> button_;
    int newTokens_ = 0;
    std::optional<DateTime> end_;
};

class SideButtonCommands {
public:
    SideButtonCommands(Commands& commands, IConfigGetter<FeatureSideButtonsPriorityConfig>& config,
                       IFeatureSideButtonsRegistry& registry,
                       FeatureSideButtonController& controller,
                       IFeatureSideButtonAnimatorRegistry& animators,
                       IFeatureTimerRegistry& timers);

private:
    void AddSample(const std::string& id);
    void RemoveSample(const std::string& id);
    void Print() const;

    Commands& commands_;
    const std::shared_ptr<const FeatureSideButtonsPriorityConfig> config_;
    IFeatureSideButtonsRegistry& registry_;
    FeatureSideButtonController& controller_;
    IFeatureSideButtonAnimatorRegistry& animators_;
    IFeatureTimerRegistry& timers_;

    std::map<std::string, SideButtonSample> samples_;
};
