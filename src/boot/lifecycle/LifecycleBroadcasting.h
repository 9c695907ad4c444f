// Where components tell that they come and go, so that the modules' handlers can hand them their
// services.
#pragma once
#include "engine/node/component.h"

#include <memory>
#include <vector>

enum class LifecycleMoment { Awakened, Started, WillBeDestroyed, Enabled, Disabled };
inline constexpr int lifecycleMomentCount = 5;

class LifecycleBroadcasting {
public:
    // One of the handlers, for one moment. It gets what its cast makes of the component, if
    // anything.
    struct Receiver {
        void* (*cast)(Component& component);
        void (*receive)(void* handler, void* component);
        void* handler;  // none once it has gone
    };
    enum class Path { Component, Node };

    // Receivers are called in the order in which they came.
    static std::shared_ptr<Receiver> Subscribe(Path path, LifecycleMoment moment,
                                               Receiver receiver);

    static void NotifyComponent(LifecycleMoment moment, Component& component);
    // Of all components of the node: each receiver hears of all of them before the next one does.
    static void NotifyNode(LifecycleMoment moment, Node& node);

    static void ResetEvents();  // drops all receivers
};

// A component that announces itself. Who overrides one of these also calls it here.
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

// Announces all components of its node, for those that don't do it themselves.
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
