#include "SideButtonSamples.h"

#include "FeatureButtonAnimators.h"
#include "boot/configuration/IConfigGetter.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

void SampleSideButton::Members(MemberList& m) {
    m("icon", icon);
    m("icons", icons);
    m("badge", badge);
    m("way", way);
    m("bounce", bounce);
    m("tokens", tokens);
}

void SampleSideButton::Actions(ActionList& a) {
    a("CollectTokens", [this] {
        tokens->Animate(3);
        bounce->Animate();
    });
}

void SampleSideButton::ShowNewTokens(int count) const {
    badge->Set(std::to_string(count));
    badge->Owner().Parent()->SetActive(count > 0);
}

// ---------------------------------------------------------------- a sample
void SideButtonSample::Begin(int seconds, int newTokens) {
    if (!end_) end_ = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds);
    newTokens_ += newTokens;
    if (button_) button_->ShowNewTokens(newTokens_);
}

FeatureSideButtonInstance* SideButtonSample::CreateInstance(Node& parent) {
    Node* const node = Templates::Current().Copy("MainFlow/SampleSideButton", parent,
                                                 Json::Table({{"featureType", id_}}));
    button_ = node->Find<SampleSideButton>();
    if (const auto icon = button_->icons.find(id_); icon != button_->icons.end())
        button_->icon->picture = icon->second;
    button_->ShowNewTokens(newTokens_);
    if (column_ == Column::Right) button_->way->scale.x = -1;
    animators_.Register(*this);
    return &*button_;
}

void SideButtonSample::DestroyInstance(FeatureSideButtonInstance& instance) {
    animators_.Unregister(*this);
    instance.Owner().Destroy();
}

// If the player leaves before the end, the tokens are shown again the next time.
Routine SideButtonSample::PlayAnimations() {
    const Ref<SampleSideButton> button = button_;
    button->bounce->Animate();
    co_yield button->tokens->AnimateTokens(newTokens_);
    while (button && button->bounce->IsRunning()) co_yield NextStep;
    newTokens_ = 0;
    if (button) button->ShowNewTokens(0);
}

void SideButtonSample::StopAnimations() {
    if (button_) button_->bounce->Stop();
}

int SideButtonSample::GetSecondsLeft() const {
    return end_ ? std::max(0, int((*end_ - DateTime::UtcNow()).Seconds())) : 0;
}

// ---------------------------------------------------------------- commands
SideButtonCommands::SideButtonCommands(Commands& commands,
                                       IConfigGetter<FeatureSideButtonsPriorityConfig>& config,
                                       IFeatureSideButtonsRegistry& registry,
                                       FeatureSideButtonController& controller,
                                       IFeatureSideButtonAnimatorRegistry& animators,
                                       IFeatureTimerRegistry& timers)
    : commands_(commands),
      config_(config.Get()),
      registry_(registry),
      controller_(controller),
      animators_(animators),
      timers_(timers) {
    const auto listed = [this] {
        std::vector<std::string> ids;
        for (const FeatureSideButtonContainerConfig& container : config_->Containers)
            ids.insert(ids.end(), container.Priorities.begin(), container.Priorities.end());
        return ids;
    };
    commands.Add("SideButtons.Sample", "Shows a sample button for a feature, with new tokens",
                 {{"ID", listed}}, [this](std::string id) { AddSample(id); });
    commands.Add("SideButtons.Remove", "Removes a sample button", {{"ID", listed}},
                 [this](std::string id) { RemoveSample(id); });
    commands.Add(
        "SideButtons.Print",
        "Lists the buttons in each column, from top to bottom. Each new button gets a new number",
        [this] { Print(); });
}

void SideButtonCommands::AddSample(const std::string& id) {
    constexpr int seconds = 2 * 86400 + 5 * 3600, tokens = 3;
    const FeatureSideButtonContainerConfig* const container = config_->FindContainerOf(id);
    if (!container) return commands_.Fail(Format("No column lists \"{0}\"", id));
    using enum IFeatureSideButtonAnimator::Column;
    const auto [found, isNew] =
        samples_.try_emplace(id, id, container->Id == "Left" ? Left : Right, animators_);
    SideButtonSample& sample = found->second;
    if (isNew) {
        registry_.Register(sample);
        timers_.RegisterFeatureTimer(sample);
    }
    sample.Begin(seconds, tokens);
    controller_.RefreshActiveContainers();
}

void SideButtonCommands::RemoveSample(const std::string& id) {
    const auto found = samples_.find(id);
    if (found == samples_.end() || !found->second.CanBeShown())
        return commands_.Fail(Format("There is no sample \"{0}\"", id));
    found->second.End();
    controller_.RefreshActiveContainers();
}

void SideButtonCommands::Print() const {
    for (const auto& place : controller_.ActiveContainers()) {
        if (!place.container) continue;
        std::string line = place.container->CategoryId;
        for (const auto& button : place.buttons)
            line += Format(" {0}#{1}", button.factory->Id(), button.number);
        PrintLine(line);
    }
}
