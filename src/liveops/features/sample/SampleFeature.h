// A minimal live feature: it only counts how often the player returns to the main screen while it's
// on. Copy this folder to make a new feature. docs/live-features.md explains how.
#pragma once
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/FeatureHandlerInterfaces.h"
#include "liveops/features/IFeatureActivatorRegistry.h"

// The settings of each run in the calendar.
struct SampleMetaData {
    std::string colour;
    void Members(MemberList& m) { m("colour", colour); }
};

// What the player has done in a run.
struct SampleState : FeatureInstanceCustomData {
    int visits = 0;
    void Members(MemberList& m) override;
};

struct SampleHandler : FeatureTypeHandler<SampleState, SampleMetaData>, IFeatureNotifications {
    static constexpr auto type = "sample";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 1; }
    void MergeFeatureInstanceStates(SampleState& toMerge, const SampleState& current,
                                    const SampleState& cloud) const override;
    std::optional<FeatureNotificationSettings> GetFeatureNotificationSettings() const override;
    std::string GetNotificationText(TimeSpan beforeTheEnd,
                                    const ActivatedFeatureInstanceData& instance) const override;
};

// Decides whether a run may begin. Only asked if the calendar has a run that can begin now.
class SampleActivation : public FeatureActivationBase<SampleMetaData> {
public:
    using FeatureActivationBase::FeatureActivationBase;
    void CountVisit();

private:
    bool ShouldActivateFeatureInternal(const SampleMetaData& metaData) const override {
        return !metaData.colour.empty();
    }
};

// Runs each time the player returns to the main screen.
class SampleActivator : public FeatureActivator {
public:
    explicit SampleActivator(SampleActivation& activation)
        : FeatureActivator(activation), activation_(activation) {}
    void Run() override;

private:
    SampleActivation& activation_;
};

// The countdown for labels with this feature's type.
class SampleTimer : public IFeatureTimer {
public:
    explicit SampleTimer(const IFeatureActivation& activation) : activation_(activation) {}
    std::string FeatureType() const override { return SampleHandler::type; }
    int GetSecondsLeft() const override { return std::max(0, activation_.GetSecondsLeft()); }
    std::string CustomLabel() const override;

private:
    const IFeatureActivation& activation_;
};

class SampleFeature {
public:
    SampleFeature(IFeatureManager& features, IFeatureActivatorRegistry& activators,
                  IFeatureTimerRegistry& timers);

private:
    SampleHandler handler_;
    SampleActivation activation_;
    SampleActivator activator_{activation_};
    SampleTimer timer_{activation_};
};
