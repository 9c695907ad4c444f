// Memory for things that are created and destroyed all the time: routines, listeners, the tasks of
// pieces, short-lived lists. Freed memory is reused for the next object of that size, so after a
// while such things take no more memory from the system.
#pragma once
#include <cstddef>
#include <vector>

namespace RecycledMemory {
void* Allocate(std::size_t bytes);  // at least 1 byte
void Free(void* place, std::size_t bytes) noexcept;
}  // namespace RecycledMemory

// Objects of derived classes are created in recycled memory.
struct Recycled {
    static void* operator new(std::size_t bytes) { return RecycledMemory::Allocate(bytes); }

    static void operator delete(void* place, std::size_t bytes) noexcept {
        RecycledMemory::Free(place, bytes);
    }
};

template <class T> struct RecycledAllocator {
    using value_type = T;

    RecycledAllocator() = default;
    template <class Other> RecycledAllocator(const RecycledAllocator<Other>&) noexcept {}

    T* allocate(std::size_t count) {
        return static_cast<T*>(RecycledMemory::Allocate(count * sizeof(T)));
    }

    void deallocate(T* place, std::size_t count) noexcept {
        RecycledMemory::Free(place, count * sizeof(T));
    }

    bool operator==(const RecycledAllocator&) const = default;
};

template <class T> using RecycledList = std::vector<T, RecycledAllocator<T>>;
