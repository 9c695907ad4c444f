// Who is doing something with a piece right now. At most one: a busy state, or an owner who has
// locked it. Everybody else leaves the piece alone.
#pragma once
#include "Coord.h"
#include "foundation/events/event.h"
#include "foundation/memory/make_recycled.h"

#include <string>
#include <typeinfo>

// Why a piece is busy, and how far that has come. What it names in Members is part of the board's
// hash.
struct IBusyState {
    virtual ~IBusyState() = default;
    virtual void Members(MemberList&) {}
};

// What a busy state may be besides: struct GravityBusyState final : IBusyState, IMovementBusyState.
// The piece is on its way between two cells.
struct IMovementBusyState {
    virtual ~IMovementBusyState() = default;
    virtual Coord ComingFrom() const = 0;
    virtual Coord Destination() const = 0;
    virtual float PositionNormalized() const = 0;  // 0 where it comes from, 1 on arrival
};

// Views draw such a piece at a depth and height of its own.
struct ICustomDepthSortBusyState {
    virtual ~ICustomDepthSortBusyState() = default;
    virtual float GetHeight() const = 0;
    virtual int GetDepthBoardLayer() const = 0;
};

// Clusters leave such a piece out.
struct IMatchClusterBlockingBusyState {
    virtual ~IMatchClusterBlockingBusyState() = default;
};

struct ILockOwner {
    virtual ~ILockOwner() = default;
};

class PieceBusyness {
public:
    Event<> BusyStateChanged;  // not told of locks
    Event<const ILockOwner&> BusyLockAquired, BusyLockReleased;

    bool IsBusy() const { return busyState_ || lockOwner_; }

    // Makes a state and keeps it: piece.Busyness().Set<DelayedDeath::BusyState>(). It is shared, so
    // who listens may read it after it has been cleared.
    template <class T, class... Arguments> std::shared_ptr<T> Set(Arguments&&... arguments) {
        return Set(MakeRecycled<T>(std::forward<Arguments>(arguments)...));
    }

    template <class T> std::shared_ptr<T> Set(std::shared_ptr<T> state) {  // of several pieces
        static_assert(std::is_final_v<T>, "What a state is must be seen from its type");
        Store(state, std::is_base_of_v<IMatchClusterBlockingBusyState, T>);
        return state;
    }

    // Fails when there is none, or another one.
    template <class T> void Clear() { Clear(Get<T>() != nullptr, typeid(T)); }

    const std::shared_ptr<IBusyState>& Get() const { return busyState_; }
    template <class T> T* Get() const { return dynamic_cast<T*>(busyState_.get()); }
    bool BlocksClusters() const { return blocksClusters_; }  // by such a state
    template <class T> bool IsBusyWithOtherThan() const { return busyState_ && !Get<T>(); }

    bool TryAcquireLock(const ILockOwner& owner);
    bool TryReleaseLock(const ILockOwner& owner);
    const ILockOwner* LockOwner() const { return lockOwner_; }

    std::string GetBusyReason() const;  // "BusyState:GravityBusyState", "Lock:PieceLocks" or empty

private:
    void Store(std::shared_ptr<IBusyState> state, bool blocksClusters);
    void Clear(bool isOne, const std::type_info& expected);

    std::shared_ptr<IBusyState> busyState_;
    const ILockOwner* lockOwner_ = nullptr;
    bool blocksClusters_ = false;
};
