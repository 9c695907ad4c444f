// Staged scenes, and what their actions do. So far a scene is a template below content/Cutscenes/
// that moves by itself; scripts come later.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

struct ActionData {
    virtual ~ActionData() = default;
};

struct CutsceneAsset {
    std::string id;
    std::vector<std::shared_ptr<const ActionData>> actions = {};

    template <class T> const T* GetFirstActionOfType() const {
        for (const auto& action : actions)
            if (auto* const found = dynamic_cast<const T*>(action.get())) return found;
        return nullptr;
    }
};

struct ICutsceneLoader {
    virtual ~ICutsceneLoader() = default;
    // The result stays empty, and the log has a line, when there is no such scene.
    virtual Routine LoadCutsceneAsset(std::string cutsceneId,
                                      EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) = 0;
};

struct CutsceneLoader : ICutsceneLoader {
    Routine LoadCutsceneAsset(std::string cutsceneId,
                              EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) override;
};

// Shows a scene inside a screen, from the moment when it may begin.
class CutsceneWidget : public Component {
public:
    void Show(const CutsceneAsset& cutscene);
};

// ---------------------------------------------------------------- actions
struct IActionLogic {
    virtual ~IActionLogic() = default;
    virtual std::type_index DataType() const = 0;
    virtual Routine PreloadAnyAssets(const ActionData& data) = 0;
    virtual Routine RunAny(const ActionData& data, bool isSkipping) = 0;
};

template <class T> struct ActionLogic : IActionLogic {
    virtual Routine PreloadAssets(const T&) { co_return; }  // before the scene begins
    virtual Routine Run(const T& data, bool isSkipping) = 0;

    std::type_index DataType() const final { return typeid(T); }
    Routine PreloadAnyAssets(const ActionData& data) final {
        return PreloadAssets(static_cast<const T&>(data));
    }
    Routine RunAny(const ActionData& data, bool isSkipping) final {
        return Run(static_cast<const T&>(data), isSkipping);
    }
};

struct IActionLogicRegistry {
    virtual ~IActionLogicRegistry() = default;
    virtual void Register(IActionLogic& actionLogic) = 0;
    virtual IActionLogic* Find(const ActionData& data) const = 0;  // none: nobody knows it
};

class ActionLogicRegistry : public IActionLogicRegistry {
public:
    void Register(IActionLogic& logic) override { logics_[logic.DataType()] = &logic; }
    IActionLogic* Find(const ActionData& data) const override {
        const auto found = logics_.find(typeid(data));
        return found == logics_.end() ? nullptr : found->second;
    }

private:
    std::map<std::type_index, IActionLogic*> logics_;
};
