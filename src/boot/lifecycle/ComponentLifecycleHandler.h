// Passes services to components of one class, or to all with an interface, when they're created:
//
//   struct ClockHandler : ComponentLifecycleHandler<LivesClock> {
//       explicit ClockHandler(ILives& lives)
//           : ComponentLifecycleHandler(InitializationTiming::Creation), lives(lives) {}
//       void InitializeComponent(LivesClock& clock) override { clock.Initialize(lives); }
//       ILives& lives;
//   };
//
// Modules create their handlers while they are built. A handler misses what happened before that:
// with the timing Creation, it doesn't initialize components that already exist.
#pragma once
#include "LifecycleBroadcasting.h"

enum class InitializationTiming { Creation, FirstRun, EnableDisable };

template <class T> class ComponentLifecycleHandler {
public:
    ComponentLifecycleHandler(const ComponentLifecycleHandler&) = delete;

protected:
    explicit ComponentLifecycleHandler(InitializationTiming timing) {
        using enum LifecycleMoment;
        // Classes derived from ComponentLifecycleBroadcaster announce their own creation. All other
        // components are announced by the LifecycleBroadcaster of their node.
        constexpr bool announcesItself = std::is_base_of_v<ComponentLifecycleBroadcaster, T> &&
                                         !std::is_same_v<ComponentLifecycleBroadcaster, T>;
        constexpr auto path = announcesItself ? LifecycleBroadcasting::Path::Component
                                              : LifecycleBroadcasting::Path::Node;
        const bool enabling = timing == InitializationTiming::EnableDisable;
        const LifecycleMoment begin = enabling                                   ? Enabled
                                      : timing == InitializationTiming::FirstRun ? Started
                                                                                 : Awakened;
        receivers_[0] = LifecycleBroadcasting::Subscribe(path, begin, {Cast, Initialize, this});
        receivers_[1] = LifecycleBroadcasting::Subscribe(
            path, enabling ? Disabled : WillBeDestroyed, {Cast, Teardown, this});
    }
    virtual ~ComponentLifecycleHandler() {
        for (const auto& receiver : receivers_) receiver->handler = nullptr;
    }

    virtual void InitializeComponent(T& component) = 0;
    virtual void TeardownComponent(T&) {}

private:
    static void* Cast(Component& component) { return As<T>(component); }
    static void Initialize(void* self, void* component) {
        static_cast<ComponentLifecycleHandler*>(self)->InitializeComponent(
            *static_cast<T*>(component));
    }
    static void Teardown(void* self, void* component) {
        static_cast<ComponentLifecycleHandler*>(self)->TeardownComponent(
            *static_cast<T*>(component));
    }

    std::shared_ptr<LifecycleBroadcasting::Receiver> receivers_[2];
};
