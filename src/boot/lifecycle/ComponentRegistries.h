// Handlers that also keep a list of the enabled components of their class, for owners that need to
// call them later. The lists are returned as copies, because components may come and go while you
// iterate over them.
#pragma once
#include "ComponentLifecycleHandler.h"
#include "foundation/collections/contains.h"

// A base class for handlers. If you override InitializeComponent, call this one first.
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
    virtual std::vector<T*> Components() const = 0;  // only those of exactly this class
};

// For owners that have a registry as a member. They are notified of all components, including those
// of derived classes.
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
