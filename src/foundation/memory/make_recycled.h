// std::make_shared in recycled memory: const auto locks = MakeRecycled<PieceLocks>();
#pragma once
#include "recycled.h"

#include <memory>

template <class T, class... Arguments> std::shared_ptr<T> MakeRecycled(Arguments&&... arguments) {
    return std::allocate_shared<T>(RecycledAllocator<T>(), std::forward<Arguments>(arguments)...);
}
