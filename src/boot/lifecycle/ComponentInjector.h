// Passes services to all components that have an interface for it, when they're created:
//
//   struct IInjectLives { virtual void Inject(ILives& lives) = 0; };
//   c.AddClass<ComponentInjector<IInjectLives, ILives>, ILives>("LivesInjector");
#pragma once
#include "ComponentLifecycleHandler.h"

#include <tuple>

template <class Interface, class... Services> class ComponentInjector
    : ComponentLifecycleHandler<Interface> {
public:
    explicit ComponentInjector(Services&... services)
        : ComponentLifecycleHandler<Interface>(InitializationTiming::Creation),
          services_(services...) {}

private:
    void InitializeComponent(Interface& component) override {
        std::apply([&](Services&... services) { component.Inject(services...); }, services_);
    }
    const std::tuple<Services&...> services_;
};
