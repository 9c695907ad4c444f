// Interfaces for a build that plays by itself. The game doesn't implement them, because its own
// tests use console commands.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

class Camera;

namespace AirTest {
struct IViewExposer {
    virtual ~IViewExposer() = default;
    virtual std::vector<Ref<::Node>> IterateTransforms() const = 0;  // the views' nodes
    virtual Ref<Camera> FindTopMostCamera() const = 0;
    virtual bool IsObjectDefaultViewObject(const ::Node& transform) const = 0;
    virtual bool IsViewBlockedByOtherView(const ::Node& view) const = 0;
};

struct IGameStateClearer {
    virtual ~IGameStateClearer() = default;
    virtual void ClearState() = 0;
};

struct IDumpNotifier {
    virtual ~IDumpNotifier() = default;
    Event<> OnWillDump;
};

struct Node {};

struct AirTestInitializationData {
    Ref<::Node> bootBase;
    const std::type_info& nodeType = typeid(Node);
};

struct KorvaneAirTestSystem {};
}  // namespace AirTest
