#include "PieceBusyness.h"

#include "board/definitions/ClassNumber.h"
#include "foundation/records/type_name.h"

#include <stdexcept>

template <class T> static std::string ShortNameOf(const T& object) {
    return ShortNameOf(typeid(object));
}

void PieceBusyness::Store(std::shared_ptr<IBusyState> state, bool blocksClusters) {
    if (IsBusy()) throw std::logic_error("Already busy with " + GetBusyReason());
    busyState_ = std::move(state);
    blocksClusters_ = blocksClusters;
    BusyStateChanged.Raise();
}

void PieceBusyness::Clear(bool isOne, const std::type_info& expected) {
    if (!busyState_) throw std::logic_error("Busy state already cleared");
    if (!isOne)
        throw std::logic_error("Cannot clear busy state " + NameOf(expected) +
                               " with current busy state " + ShortNameOf(*busyState_));
    const auto cleared = std::exchange(busyState_, nullptr);  // listeners may still read it
    blocksClusters_ = false;
    BusyStateChanged.Raise();
}

bool PieceBusyness::TryAcquireLock(const ILockOwner& owner) {
    if (IsBusy()) return false;
    lockOwner_ = &owner;
    BusyLockAquired.Raise(owner);
    return true;
}

bool PieceBusyness::TryReleaseLock(const ILockOwner& owner) {
    if (lockOwner_ != &owner) return false;
    lockOwner_ = nullptr;
    BusyLockReleased.Raise(owner);
    return true;
}

std::string PieceBusyness::GetBusyReason() const {
    if (busyState_) return "BusyState:" + ShortNameOf(*busyState_);
    return lockOwner_ ? "Lock:" + ShortNameOf(*lockOwner_) : "";
}
