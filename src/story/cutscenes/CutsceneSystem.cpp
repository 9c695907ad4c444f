/*
 * Implements the services that scenes share, and creates the scenes. CreateFromId has the loader
 * fetch an asset, Create takes the parsed document from it, and the last overload builds a
 * Cutscene with the common services. A failure on this path comes back as a result without a
 * scene, with its kind and a message.
 */
#include "CutsceneSystem.h"

#include "CutsceneAsset.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/log/log.h"

#include <algorithm>

constexpr LogCategory factoryLog{"cutscenes"};

// ---------------------------------------------------------------- skip
void SkipController::SetSkipEnabled(bool enabled) {
    // The new value is stored before the event is raised, so listeners already read it. Setting
    // the same value again raises nothing.
    if (std::exchange(skipEnabled_, enabled) != enabled) OnSkipEnabledChanged.Raise();
}

// A request made while skipping is disabled is dropped, not kept for later.
void SkipController::RequestSkip() {
    if (skipEnabled_) OnSkip.Raise();
}

// ---------------------------------------------------------------- dependencies
void CutsceneDependencyHandlerRegistry::RegisterDependencyHandler(
    ICutsceneDependencyHandler& dependencyHandler) {
    // A handler that registers twice is kept once; otherwise it would prepare each scene twice.
    if (!std::ranges::count(handlers_, &dependencyHandler)) handlers_.push_back(&dependencyHandler);
}

Routine CutsceneDependencyHandlerRegistry::ResolveDependencies(
    std::shared_ptr<const CutsceneData> cutscene) {
    if (handlers_.empty()) co_return;
    std::vector<Routine> preparations;
    for (ICutsceneDependencyHandler* const handler : handlers_)
        preparations.push_back(handler->PrepareDependencies(cutscene));
    // The handlers work side by side, so a slow one doesn't hold up the start of the others.
    co_yield FiberHelper::RunParallel(std::move(preparations));
}

// ---------------------------------------------------------------- factory
Routine CutsceneFactory::CreateFromId(std::string cutsceneId,
                                      EnumeratorResult<CutsceneResult> result) {
    LiveProfilerHooks::BeginSample("LoadCutScene", cutsceneId, "", "");
    // Closes the sample however the routine ends, also if it's stopped while the asset loads.
    co_yield OnExit([] { LiveProfilerHooks::EndSample("LoadCutScene", ""); });
    EnumeratorResult<CutsceneAssetResult> loaded;
    co_yield cutsceneLoader_.LoadCutsceneAsset(cutsceneId, loaded);
    const auto& [asset, failure, problem] = loaded.value;
    if (asset)
        result.value = Create(*asset);
    else if (failure == CutsceneFailure::NoSuchScene)
        result.value = {nullptr, failure, "No cutscene with id " + cutsceneId + " found."};
    else
        result.value = {nullptr, failure, problem};
    // This tests the scene, not the asset, because an asset that was loaded can still have text
    // that doesn't parse. Scenes made directly by Create don't pass here and have no Id.
    if (result.value.scene)
        result.value.scene->Id = cutsceneId;
    else
        Log::Error(factoryLog, "{0}", result.value.problem);
}

// Scenes created from the same asset share its document until the asset is reloaded or changed.
CutsceneResult CutsceneFactory::Create(CutsceneAsset& asset) const {
    auto document = asset.Data();
    if (!document) return {nullptr, CutsceneFailure::CouldNotBeLoaded, std::move(document.error())};
    return {Create(std::move(*document))};
}

std::shared_ptr<Cutscene> CutsceneFactory::Create(
    std::shared_ptr<const CutsceneData> document) const {
    return std::make_shared<Cutscene>(std::move(document), services_);
}

CutsceneSystem::CutsceneSystem(ICutsceneLoader& sequenceLoader)
    : cutsceneCacherRegistry(sequenceLoader),
      factory(cutsceneCacherRegistry, {logicRegistry, conditionLogicRegistry, skipController,
                                       events, cutsceneDependencyHandlerRegistry}) {
    // Members are constructed before this body runs, so the two logics exist here although they
    // are declared after the registry.
    logicRegistry.Register(waitActionLogic_);
    logicRegistry.Register(stopSkipActionLogic_);
}
