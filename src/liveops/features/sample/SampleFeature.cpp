/*
 * Implements the sample's parts around one shared activation. The activator counts a visit in the
 * state of the active run, the handler merges that state between devices, and the timer reads the
 * activation for its label. SampleFeature owns these parts and registers them.
 */
#include "SampleFeature.h"

#include "foundation/text/format.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"

void SampleState::Members(MemberList& m) {
    // Without this call, the fields of the base class would be left out.
    FeatureInstanceCustomData::Members(m);
    m("visits", visits);
}

// Both devices began with the same number, so adding them up would count that twice.
void SampleHandler::MergeFeatureInstanceStates(SampleState& toMerge, const SampleState& current,
                                               const SampleState& cloud) const {
    // If both began with 4 and now have 6 and 5, the result is 6, not 11.
    toMerge.visits = std::max(current.visits, cloud.visits);
}

std::optional<FeatureNotificationSettings> SampleHandler::GetFeatureNotificationSettings() const {
    return FeatureNotificationSettings{.NotificationsEnabled = true, .NotificationTimes = {1800}};
}

std::string SampleHandler::GetNotificationText(TimeSpan beforeTheEnd,
                                               const ActivatedFeatureInstanceData&) const {
    return Format(L::Get("Only {0} left!"),
                  TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(beforeTheEnd));
}

void SampleActivation::CountVisit() {
    const auto state = GetFeatureInstanceData<SampleState>();
    // Without the state of a run there is nothing to count or save.
    if (!state) return;
    ++state->visits;
    featureManager.Save();
}

void SampleActivator::Run() {
    // The base class goes first, so the visit is counted in whatever run is active afterwards.
    FeatureActivator::Run();
    activation_.CountVisit();
}

std::string SampleTimer::CustomLabel() const {
    return activation_.HasActiveFeature() ? L::Get("Time's up!") : "–";
}

SampleFeature::SampleFeature(IFeatureManager& features, IFeatureActivatorRegistry& activators,
                             IFeatureTimerRegistry& timers)
    : activation_(features, handler_) {
    // The header declares handler_ before activation_, which takes it in its constructor. Keep
    // that order.
    features.RegisterFeatureHandler(handler_);
    activators.Register(activator_);
    timers.RegisterFeatureTimer(timer_);
}
