// Replaces the steps of a session that need a player. These factories are asked before all others,
// but only take part while a script runs.
#pragma once
#include "ScriptedAttempt.h"
#include "level/session/LevelStepFactories.h"

// Whether the step takes part depends on the script alone: the context isn't looked at in
// SupportsContext and is only passed on to make_ by Create.
template <class Factory, class Step> class ScriptedFactory : public Factory {
public:
    using Make = std::function<std::unique_ptr<Step>(const LevelPlayingContext& context)>;
    ScriptedFactory(const std::optional<VisitScript>& script, Make make)
        : script_(script), make_(std::move(make)) {}

    bool SupportsContext(const LevelPlayingContext&) const override { return script_.has_value(); }
    std::unique_ptr<Step> Create(const LevelPlayingContext& context) override {
        return make_(context);
    }

private:
    // This is a reference to the optional itself, so setting or clearing the script changes the
    // next answer of SupportsContext. The optional must outlive the factory.
    const std::optional<VisitScript>& script_;
    const Make make_;
};

// The lists are held by reference, so they must exist for as long as this struct is used.
struct ScriptedStepLists {
    CompositeLevelAttemptFlowFactory& attemptFlows;
    CompositeLevelSessionConsumerFactory& consumers;
    CompositeLevelFlowPreAttemptFactory& preAttempts;
    CompositeLevelCompletedFlowFactory& completedFlows;
};

class ScriptedSteps {
public:
    ScriptedSteps(const ScriptedStepLists& lists, const ScriptedAttemptServices& services);
    ScriptedSteps(const ScriptedSteps&) = delete;

    // Declared before the factories, so it's constructed before them and destroyed after them.
    // Keep this order, because each factory holds a reference to an optional script.
    std::optional<VisitScript> script;

private:
    ScriptedFactory<ILevelAttemptFlowFactory, ILevelAttemptFlow> attemptFlows_;
    ScriptedFactory<ILevelSessionConsumerFactory, ILevelSessionConsumer> consumers_;
    ScriptedFactory<ILevelFlowPreAttemptFactory, ILevelFlowPreAttempt> preAttempts_;
    ScriptedFactory<ILevelCompletedFlowFactory, ICompletedLevelFlow> completedFlows_;
};
