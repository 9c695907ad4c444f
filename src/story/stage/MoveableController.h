#pragma once
#include "IMoveableController.h"
#include "Moveable.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"

#include <map>

// Contains the moveables of its stage that become active while it exists. If two share an id, the
// later one wins.
class MoveableController final : public IMoveableController, ComponentLifecycleHandler<Moveable> {
public:
    explicit MoveableController(const void* stage = nullptr)  // null: the place, see IStageGuest.h
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), stage_(stage) {}

    Moveable* TryGetMoveable(std::string_view id) override;
    void PlaceAtTransform(std::string_view id, const Node& transform,
                          const FollowedCoordinates& how) override;
    void FollowTransform(std::string_view id, Node& transform, const FollowedCoordinates& how,
                         float autoStop) override;
    void StopFollow(std::string_view id) override;
    void Reset(std::string_view id) override;
    Routine Move(std::string id, MoveableTarget way) override;
    Routine Turn(std::string id, ::Quaternion targetRotation, bool teleport,
                 bool isSkipping) override;
    void StopMove(std::string_view id) override;

private:
    template <class T> using ById = std::map<std::string, T, std::less<>>;

    void InitializeComponent(Moveable& component) override;
    void TeardownComponent(Moveable& component) override;
    std::shared_ptr<Fiber> AddMove(const std::string& id, Routine way);

    const void* const stage_;
    ById<Ref<Moveable>> moveables_;
    ById<Fiber> followFibers_;
    ById<std::vector<std::shared_ptr<Fiber>>> moveFibers_;
};
