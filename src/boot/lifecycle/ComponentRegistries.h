// Handlers that also know which components of their class are switched on, for owners that have to
// tell them something later. Both lists are copies: components may come and go while one walks over
// them.
#pragma once
#include "ComponentLifecycleHandler.h"
#include "foundation/collections/contains.h"

// For handlers to derive from. Who overrides InitializeComponent calls it here first.
template <class T> class ComponentLifecycleHandlerWithRegistry
    : public ComponentLifecycleHandler<T> {
protected:
    ComponentLifecycleHandlerWithRegistry()
        : ComponentLifecycleHandler<T>(InitializationTiming::EnableDisable) {}

    void InitializeComponent(T& component) override {
        if (!Contains(registry_, &component)) registry_.push_back(&component);
    }
    void TeardownComponent(T& component) override { std::erase(registry_, &component); }

    std::vector<T*> Components() const { return registry_; }

private:
    std::vector<T*> registry_;
};

template <class T> struct IComponentLifecycleHandlerListener {
    virtual ~IComponentLifecycleHandlerListener() = default;
    virtual void OnInitializeComponent(T& component) = 0;
    virtual void OnTeardownComponent(T& component) = 0;
};

template <class T> struct IComponentLifecycleHandlerRegistry {
    virtual ~IComponentLifecycleHandlerRegistry() = default;
    virtual std::vector<T*> Components() const = 0;  // of exactly this class
};

// For owners that have one as a member. They hear of all components, also of derived classes.
template <class T> class ComponentLifecycleHandlerRegistry
    : public IComponentLifecycleHandlerRegistry<T>,
      ComponentLifecycleHandlerWithRegistry<T> {
public:
    explicit ComponentLifecycleHandlerRegistry(IComponentLifecycleHandlerListener<T>& listener)
        : listener_(listener) {}

    std::vector<T*> Components() const override {
        return ComponentLifecycleHandlerWithRegistry<T>::Components();
    }

private:
    void InitializeComponent(T& component) override {
        if (typeid(component) == typeid(T))
            ComponentLifecycleHandlerWithRegistry<T>::InitializeComponent(component);
        listener_.OnInitializeComponent(component);
    }
    void TeardownComponent(T& component) override {
        ComponentLifecycleHandlerWithRegistry<T>::TeardownComponent(component);
        listener_.OnTeardownComponent(component);
    }

    IComponentLifecycleHandlerListener<T>& listener_;
};
