// Base class of nodes and components, the objects that a Ref can refer to. They may be destroyed
// while there are still references to them.
#pragma once
#include <cstdint>
#include <type_traits>
#include <typeinfo>

class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    std::uint64_t Number() const { return number_; }   // never reused
    bool IsDestroyed() const { return isDestroyed_; }  // destroyed; its memory stays for this frame

protected:
    void MarkAsDestroyed();  // from now on references test as null
    void Release();          // from now on references can't be used at all

private:
    template <class T> friend class Ref;
    friend class Copier;
    friend struct ObjectSlots;

    // References look up their target here. Slots are reused, with a new generation.
    struct Slot {
        Object* object;
        std::uint32_t living;            // generation of references that don't test as null
        std::uint32_t usableGeneration;  // generation of references that can still be used
    };
    static Slot emptySlot_;
    static Slot* slots_;
    [[noreturn]] static void ThrowNullReference(const std::type_info& wanted);

    std::uint64_t number_;
    Object* copy_ = nullptr;  // its copy, while it is being copied
    std::uint32_t slot_;
    bool isDestroyed_ = false;
};

// A reference to a node or component. It tests as null once its target is destroyed, but may be
// used until the end of that frame, so that late events and last steps do no harm. T may be an
// interface that components implement.
template <class T> class Ref {
public:
    Ref() = default;

    Ref(T* target) {
        const Object* object = nullptr;
        if constexpr (std::is_base_of_v<Object, T>)
            object = target;
        else
            object = dynamic_cast<const Object*>(target);
        if (!object || Object::slots_[object->slot_].object != object) return;
        target_ = target;
        slot_ = object->slot_;
        generation_ = Object::slots_[slot_].usableGeneration;
    }

    Ref(T& target) : Ref(&target) {}

    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other)
        : target_(other.target_), slot_(other.slot_), generation_(other.generation_) {}

    T* Get() const { return Object::slots_[slot_].living == generation_ ? target_ : nullptr; }
    explicit operator bool() const { return Get(); }

    // Also returns a destroyed target, as long as its memory exists.
    T* GetEvenIfDestroyed() const {
        return Object::slots_[slot_].usableGeneration == generation_ ? target_ : nullptr;
    }

    T& operator*() const {
        if (T* target = GetEvenIfDestroyed()) return *target;
        Object::ThrowNullReference(typeid(T));
    }

    T* operator->() const { return &**this; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    Object* Target() const { return Get() ? Object::slots_[slot_].object : nullptr; }

private:
    template <class U> friend class Ref;
    T* target_ = nullptr;
    std::uint32_t slot_ = 0, generation_ = 0;  // slot 0: no target
};
