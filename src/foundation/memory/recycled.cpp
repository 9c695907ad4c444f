#include "recycled.h"

#include <bit>
#include <new>
#include <utility>

namespace {
// Sizes in bytes. They grow in steps of 16, then by doubling. Anything larger than the largest
// comes from the system each time.
constexpr std::size_t step = 16, largestStep = 1024, largest = 64 * 1024;
constexpr std::size_t steps = largestStep / step;
constexpr std::size_t blockBytes = 64 * 1024;  // small objects are cut from such blocks

constexpr std::size_t SizeClass(std::size_t bytes) {
    return bytes <= largestStep ? (bytes + step - 1) / step
                                : steps + std::size_t(std::bit_width((bytes - 1) / largestStep));
}

constexpr std::size_t BytesOf(std::size_t sizeNumber) {
    return sizeNumber <= steps ? sizeNumber * step : largestStep << (sizeNumber - steps);
}

struct Place {
    Place* next;
};

// Each thread has lists and a block of its own. Memory may be freed on another thread than it was
// taken on.
constinit thread_local Place* freeBlocks[SizeClass(largest) + 1] = {};  // free ones, by size
constinit thread_local std::byte* fresh = nullptr;                      // rest of the current block
constinit thread_local std::size_t freshBytes = 0;

// Not with the address sanitizer, which could no longer detect a use after free.
constexpr bool IsRecycled(std::size_t bytes) {
#if __has_feature(address_sanitizer)
    return false;
#endif
    return bytes <= largest;
}

void* TakeFresh(std::size_t bytes) {
    if (bytes > largestStep) return ::operator new(bytes);
    if (freshBytes < bytes) {
        fresh = static_cast<std::byte*>(::operator new(blockBytes));
        freshBytes = blockBytes;
    }
    freshBytes -= bytes;
    return std::exchange(fresh, fresh + bytes);
}
}  // namespace

void* RecycledMemory::Allocate(std::size_t bytes) {
    if (!IsRecycled(bytes)) return ::operator new(bytes);
    const std::size_t size = SizeClass(bytes);
    Place* const place = freeBlocks[size];
    if (!place) return TakeFresh(BytesOf(size));
    freeBlocks[size] = place->next;
    return place;
}

void RecycledMemory::Free(void* place, std::size_t bytes) noexcept {
    if (!IsRecycled(bytes)) return ::operator delete(place);
    if (!place) return;
    Place*& first = freeBlocks[SizeClass(bytes)];
    first = new (place) Place{first};
}
