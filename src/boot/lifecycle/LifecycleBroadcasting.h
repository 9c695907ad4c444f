// Notifies the modules' handlers when components are created and destroyed, so that the handlers
// can pass services to them.
#pragma once
#include "engine/node/component.h"

#include <memory>
#include <vector>

enum class LifecycleMoment { Awakened, Started, WillBeDestroyed, Enabled, Disabled };
inline constexpr int lifecycleMomentCount = 5;

class LifecycleBroadcasting {
public:
    // A handler for one moment. It gets the result of cast, and isn't called if that is null.
    struct Receiver {
        void* (*cast)(Component& component);
        void (*receive)(void* handler, void* component);
        void* handler;  // null once it has been destroyed
    };
    // Component: it announces itself. Node: the LifecycleBroadcaster on its node announces it. A
    // handler listens to one of the two.
    enum class Path { Component, Node };

    // Receivers are called in the order in which they subscribed.
    static std::shared_ptr<Receiver> Subscribe(Path path, LifecycleMoment moment,
                                               Receiver receiver);

    static void NotifyComponent(LifecycleMoment moment, Component& component);
    // Notifies receivers of all components of the node. Each receiver gets all of them before the
    // next one is called.
    static void NotifyNode(LifecycleMoment moment, Node& node);

    static void ResetEvents();  // drops all receivers
};

// A component that announces itself. If you override one of these functions, also call the version
// here.
class ComponentLifecycleBroadcaster : public Component {
public:
    void OnCreated() override {
        LifecycleBroadcasting::NotifyComponent(LifecycleMoment::Awakened, *this);
    }
    void OnFirstRun() override {
        LifecycleBroadcasting::NotifyComponent(LifecycleMoment::Started, *this);
    }
    void OnDestroyed() override {
        LifecycleBroadcasting::NotifyComponent(LifecycleMoment::WillBeDestroyed, *this);
    }
    void OnEnabled() override {
        LifecycleBroadcasting::NotifyComponent(LifecycleMoment::Enabled, *this);
    }
    void OnDisabled() override {
        LifecycleBroadcasting::NotifyComponent(LifecycleMoment::Disabled, *this);
    }
};

// Announces all components of its node, for classes that don't announce themselves.
class LifecycleBroadcaster : public Component {
public:
    void OnCreated() override {
        LifecycleBroadcasting::NotifyNode(LifecycleMoment::Awakened, Owner());
    }
    void OnFirstRun() override {
        LifecycleBroadcasting::NotifyNode(LifecycleMoment::Started, Owner());
    }
    void OnDestroyed() override {
        LifecycleBroadcasting::NotifyNode(LifecycleMoment::WillBeDestroyed, Owner());
    }
    void OnEnabled() override {
        LifecycleBroadcasting::NotifyNode(LifecycleMoment::Enabled, Owner());
    }
    void OnDisabled() override {
        LifecycleBroadcasting::NotifyNode(LifecycleMoment::Disabled, Owner());
    }
};
