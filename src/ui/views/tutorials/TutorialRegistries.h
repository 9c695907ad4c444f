// What modules can add to tutorials on views. Definitions and templates refer to these things by
// id.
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

// Doesn't own what is added to it.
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

// ---------------------------------------------------------------- taking part in a tutorial
struct ITutorialViewEventHandler {
    virtual ~ITutorialViewEventHandler() = default;
    virtual std::string_view Id() const = 0;
    // The view was on top when the tutorial started. It's null if it has been destroyed since then.
    virtual void OnTutorialStarted(IView* view) = 0;
    virtual void OnTutorialEnded(IView* view) = 0;
};
struct TutorialViewEventHandlerRegistry : TutorialRegistryById<ITutorialViewEventHandler> {
    TutorialViewEventHandlerRegistry() : TutorialRegistryById("TutorialViewEventHandlerRegistry") {}
};

// A part of a step's content that is only known while the game runs. Its provider fills it in.
struct ITutorialDataProviderElement {
    virtual ~ITutorialDataProviderElement() = default;
    virtual std::string_view GetID() const = 0;  // id of its provider
};
struct ITutorialDataProvider {
    virtual ~ITutorialDataProvider() = default;
    virtual std::string_view Id() const = 0;
    virtual void InitializeElement(ITutorialDataProviderElement& element) = 0;
};
struct TutorialDataProviderRegistry : TutorialRegistryById<ITutorialDataProvider> {
    TutorialDataProviderRegistry() : TutorialRegistryById("TutorialDataProviderRegistry") {}
};

// ---------------------------------------------------------------- saving which tutorials were seen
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
