/*
 * Gives each object a numbered slot that references check before they use their target. A slot's
 * two generations start equal, as 1 and 1. MarkAsDestroyed makes living 2, so older references
 * test as null but still work; Release then makes usableGeneration 2 as well, which ends them and
 * starts the slot's next object at 2.
 */
#include "object.h"

#include "foundation/records/type_name.h"

#include <stdexcept>
#include <vector>

// Never deleted, because static objects may be destroyed later than any list.
struct ObjectSlots {
    std::vector<Object::Slot> all{Object::emptySlot_};
    std::vector<std::uint32_t> free;
    std::uint64_t lastNumber = 0;

    static ObjectSlots& Shared() {
        static auto* const slots = new ObjectSlots;
        return *slots;
    }
};

constinit Object::Slot Object::emptySlot_{nullptr, 1, 1};
// References with no target can be tested before any object exists, since their generation 0 never
// equals the 1 here.
constinit Object::Slot* Object::slots_ = &emptySlot_;

Object::Object() {
    ObjectSlots& slots = ObjectSlots::Shared();
    number_ = ++slots.lastNumber;
    if (slots.free.empty()) {
        slot_ = std::uint32_t(slots.all.size());
        slots.all.push_back({this, 1, 1});
        // Growing the vector may move the slots, so the pointer that references read through is
        // fetched again.
        slots_ = slots.all.data();
    } else {
        slot_ = slots.free.back();
        slots.free.pop_back();
        slots_[slot_].object = this;
    }
}

Object::~Object() {
    Release();
    ObjectSlots::Shared().free.push_back(slot_);
}

void Object::MarkAsDestroyed() {
    if (isDestroyed_) return;
    isDestroyed_ = true;
    ++slots_[slot_].living;
}

void Object::Release() {
    MarkAsDestroyed();
    Slot& slot = slots_[slot_];
    // The destructor calls Release again after an earlier call; the slot is empty by then.
    if (slot.object != this) return;
    slot.object = nullptr;
    slot.usableGeneration = slot.living;
}

void Object::ThrowNullReference(const std::type_info& wanted) {
    throw std::logic_error("A reference to " + NameOf(wanted) +
                           " was used after its target was destroyed, or was never set");
}
