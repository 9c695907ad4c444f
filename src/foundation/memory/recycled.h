// Memory for what comes and goes all the time: routines, listeners, what pieces are busy with,
// lists that live for a moment. What has gone leaves its place to the next of its size, so a game
// that has run for a while asks the system for nothing more.
#pragma once
#include <cstddef>
#include <vector>

namespace RecycledMemory {
void* Take(std::size_t bytes);  // at least one
void Leave(void* place, std::size_t bytes) noexcept;
}  // namespace RecycledMemory

// A class that derives from it is made in such memory, and so is whatever derives from that.
struct Recycled {
    static void* operator new(std::size_t bytes) { return RecycledMemory::Take(bytes); }

    static void operator delete(void* place, std::size_t bytes) noexcept {
        RecycledMemory::Leave(place, bytes);
    }
};

template <class T> struct RecycledAllocator {
    using value_type = T;

    RecycledAllocator() = default;
    template <class Other> RecycledAllocator(const RecycledAllocator<Other>&) noexcept {}

    T* allocate(std::size_t count) {
        return static_cast<T*>(RecycledMemory::Take(count * sizeof(T)));
    }

    void deallocate(T* place, std::size_t count) noexcept {
        RecycledMemory::Leave(place, count * sizeof(T));
    }

    bool operator==(const RecycledAllocator&) const = default;
};

template <class T> using RecycledList = std::vector<T, RecycledAllocator<T>>;
