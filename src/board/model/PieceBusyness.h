// Marks a piece while something is being done with it, so that everything else leaves it alone. A
// busy piece has either a busy state, or an owner that has locked it.
#pragma once
#include "Coord.h"
#include "foundation/events/event.h"
#include "foundation/memory/make_recycled.h"

#include <string>
#include <typeinfo>

// The reason why a piece is busy, with its progress. The members are part of the board's hash.
struct IBusyState {
    virtual ~IBusyState() = default;
    virtual void Members(MemberList&) {}
};

// Busy states can also implement the interfaces below, for example
// struct GravityBusyState final : IBusyState, IMovementBusyState.

// The piece is on its way between two cells.
struct IMovementBusyState {
    virtual ~IMovementBusyState() = default;
    virtual Coord ComingFrom() const = 0;
    virtual Coord Destination() const = 0;
    virtual float PositionNormalized() const = 0;  // 0 at the start, 1 on arrival
};

// Views draw the piece at a depth and height of its own.
struct ICustomDepthSortBusyState {
    virtual ~ICustomDepthSortBusyState() = default;
    virtual float GetHeight() const = 0;
    virtual int GetDepthBoardLayer() const = 0;
};

// Keeps the piece out of clusters. After you clear such a state, call piece.SetCell(piece.Cell()),
// because the matching system only searches again when a piece has moved, changed or appeared.
struct IMatchClusterBlockingBusyState {
    virtual ~IMatchClusterBlockingBusyState() = default;
};

struct ILockOwner {
    virtual ~ILockOwner() = default;
};

class PieceBusyness {
public:
    Event<> BusyStateChanged;  // not raised for locks
    Event<const ILockOwner&> BusyLockAquired, BusyLockReleased;

    bool IsBusy() const { return busyState_ || lockOwner_; }

    // Creates and sets a state: piece.Busyness().Set<DelayedDeath::BusyState>(). It's shared, so
    // listeners can still read it after it has been cleared.
    template <class T, class... Arguments> std::shared_ptr<T> Set(Arguments&&... arguments) {
        return Set(MakeRecycled<T>(std::forward<Arguments>(arguments)...));
    }

    // Several pieces can share a state.
    template <class T> std::shared_ptr<T> Set(std::shared_ptr<T> state) {
        static_assert(std::is_final_v<T>,
                      "A busy state must be final, so that its type shows all its interfaces");
        Store(state, std::is_base_of_v<IMatchClusterBlockingBusyState, T>);
        return state;
    }

    // Throws if there is no busy state, or one of another type.
    template <class T> void Clear() { Clear(Get<T>() != nullptr, typeid(T)); }

    const std::shared_ptr<IBusyState>& Get() const { return busyState_; }
    template <class T> T* Get() const { return dynamic_cast<T*>(busyState_.get()); }
    bool BlocksClusters() const { return blocksClusters_; }  // see IMatchClusterBlockingBusyState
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
