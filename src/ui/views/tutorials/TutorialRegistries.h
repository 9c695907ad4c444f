// What modules add to tutorials on views, for definitions and templates to name by their ids.
#pragma once
#include "ITutorialCondition.h"

#include <map>
#include <memory>
#include <stdexcept>
#include <string>

class Node;
struct IView;
struct TutorialPersistableState;
template <class T> struct IUserSettingsGetter;

// Whoever adds something keeps it.
template <class T> class TutorialRegistryById {
public:
    explicit TutorialRegistryById(const char* name) : name_(name) {}
    TutorialRegistryById(const TutorialRegistryById&) = delete;

    void Add(T& one) {
        const std::string id(one.Id());
        if (!all_.try_emplace(id, &one).second)
            throw std::logic_error(id + " already added to " + name_);
    }
    T* Find(std::string_view id) const {
        const auto found = all_.find(id);
        return found == all_.end() ? nullptr : found->second;
    }

private:
    const char* name_;
    std::map<std::string, T*, std::less<>> all_;
};

struct TutorialConditionRegistry : TutorialRegistryById<ITutorialCondition> {
    TutorialConditionRegistry() : TutorialRegistryById("TutorialConditionRegistry") {}
};

// ---------------------------------------------------------------- who takes part in a tutorial
struct ITutorialViewEventHandler {
    virtual ~ITutorialViewEventHandler() = default;
    virtual std::string_view Id() const = 0;
    virtual void OnTutorialStarted(IView* view) = 0;  // the top one at the start; it may have gone
    virtual void OnTutorialEnded(IView* view) = 0;
};
struct TutorialViewEventHandlerRegistry : TutorialRegistryById<ITutorialViewEventHandler> {
    TutorialViewEventHandlerRegistry() : TutorialRegistryById("TutorialViewEventHandlerRegistry") {}
};

// Fills parts of a step's content that are only known while the game runs.
struct ITutorialDataProviderElement {
    virtual ~ITutorialDataProviderElement() = default;
    virtual std::string_view GetID() const = 0;  // of its provider
};
struct ITutorialDataProvider {
    virtual ~ITutorialDataProvider() = default;
    virtual std::string_view Id() const = 0;
    virtual void InitializeElement(ITutorialDataProviderElement& element) = 0;
};
struct TutorialDataProviderRegistry : TutorialRegistryById<ITutorialDataProvider> {
    TutorialDataProviderRegistry() : TutorialRegistryById("TutorialDataProviderRegistry") {}
};

// ---------------------------------------------------------------- how tutorials are remembered
struct ITutorialPersistLogic {
    virtual ~ITutorialPersistLogic() = default;
    virtual bool HasCompletedTutorial() const = 0;
    virtual void AddCompletedTutorial() = 0;
    virtual void RemoveCompletedTutorial() = 0;
};
struct ITutorialModel {
    virtual ~ITutorialModel() = default;
    virtual std::string_view Id() const = 0;
    virtual std::unique_ptr<ITutorialPersistLogic> CreatePersistLogic(
        const IUserSettingsGetter<TutorialPersistableState>& state, std::string persistId) = 0;
    virtual void OnTutorialWillStart(TutorialViewEventHandlerRegistry&,
                                     TutorialDataProviderRegistry&) {}
};
struct TutorialModelRegistry : TutorialRegistryById<ITutorialModel> {
    TutorialModelRegistry() : TutorialRegistryById("TutorialModelRegistry") {}
};
