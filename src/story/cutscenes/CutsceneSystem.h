// Everything that scenes share, and the factory that creates them.
#pragma once
#include "CoreActions.h"
#include "Cutscene.h"
#include "CutsceneLoading.h"
#include "ICutsceneDependencyHandler.h"
#include "ICutsceneEvents.h"
#include "ISkipController.h"
#include "story/actions/ConditionLogic.h"

// Finds logics by the exact class of their data.
template <class Interface, class Logic, class Data> class LogicRegistry : public Interface {
public:
    // A second logic for the same data class replaces the first. Only the address is kept, so the
    // logic must exist as long as it can be looked up.
    void Register(Logic& logic) override { logicByData_[logic.DataType()] = &logic; }
    // typeid looks at the object itself, not at the type of the reference. A class derived from a
    // registered one therefore isn't found and gives null, unless it has a logic of its own.
    Logic* GetLogic(const Data& data) const override {
        const auto found = logicByData_.find(typeid(data));
        return found == logicByData_.end() ? nullptr : found->second;
    }

private:
    std::map<std::type_index, Logic*> logicByData_;
};
using ActionLogicRegistry = LogicRegistry<IActionLogicRegistry, IActionLogic, ActionData>;
using ConditionLogicRegistry =
    LogicRegistry<IConditionLogicRegistry, IConditionLogic, ConditionData>;

class SkipController final : public ISkipController {
public:
    bool SkipEnabled() const override { return skipEnabled_; }
    void SetSkipEnabled(bool enabled) override;
    void RequestSkip() override;

private:
    // Requests have no effect until someone enables skipping.
    bool skipEnabled_ = false;
};

class CutsceneDependencyHandlerRegistry final : public ICutsceneDependencyHandlerRegistry {
public:
    void RegisterDependencyHandler(ICutsceneDependencyHandler& dependencyHandler) override;
    Routine ResolveDependencies(std::shared_ptr<const CutsceneData> cutscene) override;

private:
    // In the order of registration. The registry doesn't own the handlers.
    std::vector<ICutsceneDependencyHandler*> handlers_;
};

class CutsceneFactory final : public ICutsceneFactory {
public:
    CutsceneFactory(ICutsceneLoader& cutsceneLoader, const CutsceneServices& services)
        : cutsceneLoader_(cutsceneLoader), services_(services) {}
    Routine CreateFromId(std::string cutsceneId, EnumeratorResult<CutsceneResult> result) override;
    // Call these two for scenes that aren't in an archive.
    CutsceneResult Create(CutsceneAsset& asset) const;
    // Can't fail, as the document is already parsed. Each call gives a new scene with its own
    // progress, while the document is shared.
    std::shared_ptr<Cutscene> Create(std::shared_ptr<const CutsceneData> document) const;

private:
    ICutsceneLoader& cutsceneLoader_;
    // A copy, but its members are references, so the services themselves must outlive the factory
    // and its scenes.
    const CutsceneServices services_;
};

// Must stay where it is in memory, because the factory refers to the other members. They are
// declared before it, so they are constructed first and destroyed after it.
struct CutsceneSystem {
    explicit CutsceneSystem(ICutsceneLoader& sequenceLoader);

    ActionLogicRegistry logicRegistry;
    ConditionLogicRegistry conditionLogicRegistry;
    SkipController skipController;
    CacheCutsceneLoader cutsceneCacherRegistry;
    ICutsceneEvents events;
    CutsceneDependencyHandlerRegistry cutsceneDependencyHandlerRegistry;
    CutsceneFactory factory;

private:
    // logicRegistry points to these two.
    WaitActionLogic waitActionLogic_;
    StopSkipActionLogic stopSkipActionLogic_;
};
